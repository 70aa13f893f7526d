using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Swoonly.Engine.Tests")]
[assembly: InternalsVisibleTo("Swoonly.Benchmarks")]
