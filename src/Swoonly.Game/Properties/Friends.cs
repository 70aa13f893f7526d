using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Swoonly.Game.Tests")]
[assembly: InternalsVisibleTo("Swoonly.Local")]
[assembly: InternalsVisibleTo("Swoonly.Benchmarks")]
[assembly: InternalsVisibleTo("Swoonly.Pacing")]
[assembly: InternalsVisibleTo("Swoonly.Trials")]
