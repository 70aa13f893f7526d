using System.Diagnostics;
using System.Reflection;
using Swoonly.Benchmarks;

// "dotnet run -c Release --project benchmarks -- [name …]" prints one line a figure. A name may be the beginning of several.
const string Once = "--once";

var figures = (from type in Assembly.GetExecutingAssembly().GetTypes()
               from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
               let benchmark = method.GetCustomAttribute<BenchmarkAttribute>()
               where benchmark != null
               orderby benchmark.Name
               select (Benchmark: benchmark, Measure: method.CreateDelegate<Func<double>>())).ToArray();
if (args is [Once, var only])
{
    Console.WriteLine(figures.Single(f => f.Benchmark.Name == only).Measure().ToString(CultureInfo.InvariantCulture));
    return 0;
}

var asked = figures.Where(f => args.Length == 0 || args.Any(a => f.Benchmark.Name.StartsWith(a, StringComparison.OrdinalIgnoreCase))).ToArray();
if (asked.Length == 0)
{
    Console.Error.WriteLine($"No figure is called \"{string.Join(" ", args)}\".");
    return 2;
}

Console.WriteLine($"{"name",-30}{"value",12}{"limit",12}  unit");
var tooMuch = 0;
foreach (var (benchmark, method) in asked)
{
    double value;
    try
    {
        value = Value(benchmark, method);
    }
    catch (Exception e)
    {
        tooMuch++;
        Console.WriteLine($"{benchmark.Name,-30}could not be measured: {e.Message}");
        continue;
    }
    var isFine = value <= benchmark.Limit;
    if (!isFine) tooMuch++;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{benchmark.Name,-30}{value,12:0.###}{benchmark.Limit,12:0.###}  {benchmark.Unit,-10} {(isFine ? "ok" : "TOO MUCH")}"));
}
return tooMuch == 0 ? 0 : 1;

static double Value(BenchmarkAttribute benchmark, Func<double> method)
{
    var measure = benchmark.Cold ? () => InNewProcess(benchmark) : method;
    if (benchmark is { Runs: > 1, Cold: false }) measure();
    return Timing.Middle([.. Enumerable.Range(0, benchmark.Runs).Select(_ => measure())]);
}

static double InNewProcess(BenchmarkAttribute benchmark)
{
    var start = new ProcessStartInfo("dotnet", [typeof(BenchmarkAttribute).Assembly.Location, Once, benchmark.Name]) { RedirectStandardOutput = true };
    if (benchmark.CompilesOnce) start.Environment["DOTNET_TieredCompilation"] = "0";
    using var process = Process.Start(start)!;
    var answer = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    return double.Parse(answer, CultureInfo.InvariantCulture);
}
