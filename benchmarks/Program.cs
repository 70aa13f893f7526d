using System.Reflection;
using Swoonly.Benchmarks;

// "dotnet run -c Release --project benchmarks -- [name …]" prints one line a figure. A name may be the beginning of several.
if (args is [WindowBenchmarks.FirstFrameOnly])
{
    WindowBenchmarks.PrintFirstFrame();
    return 0;
}

var figures = (from type in Assembly.GetExecutingAssembly().GetTypes()
               from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
               let benchmark = method.GetCustomAttribute<BenchmarkAttribute>()
               where benchmark != null && (args.Length == 0 || args.Any(a => benchmark.Name.StartsWith(a, StringComparison.OrdinalIgnoreCase)))
               orderby benchmark.Name
               select (benchmark, method.CreateDelegate<Func<double>>())).ToArray();
if (figures.Length == 0)
{
    Console.Error.WriteLine($"No figure is called \"{string.Join(" ", args)}\".");
    return 2;
}

Console.WriteLine($"{"name",-30}{"value",12}{"limit",12}  unit");
var tooMuch = 0;
foreach (var (benchmark, measure) in figures)
{
    if (benchmark.Runs > 1) measure();
    var value = Enumerable.Range(0, benchmark.Runs).Select(_ => measure()).Order().ElementAt(benchmark.Runs / 2);
    var isFine = value <= benchmark.Limit;
    if (!isFine) tooMuch++;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{benchmark.Name,-30}{value,12:0.###}{benchmark.Limit,12:0.###}  {benchmark.Unit,-10} {(isFine ? "ok" : "TOO MUCH")}"));
}
return tooMuch == 0 ? 0 : 1;
