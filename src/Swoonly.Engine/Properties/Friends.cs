using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Swoonly.Engine.Tests")]
[assembly: InternalsVisibleTo("Swoonly.Game.Tests")]
[assembly: InternalsVisibleTo("Swoonly.Benchmarks")]
