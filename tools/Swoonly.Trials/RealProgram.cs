using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Swoonly.Trials;

/// <summary>The program that players start, in a process of its own and off screen.</summary>
static partial class RealProgram
{
    const int Terminate = 15;

    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    static readonly string Built = Path.Combine(Checkout.Root, "src", "Swoonly.Desktop", "bin", "Release", "net10.0", "Swoonly.dll");

    public static bool IsBuilt => File.Exists(Built);

    public static Process Start(string saves, double seconds) => Start(Built, "--saves", saves, "--seconds", seconds.ToString(CultureInfo.InvariantCulture));

    static Process Start(params string[] line)
    {
        var start = new ProcessStartInfo("dotnet", line) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        return Process.Start(start)!;
    }

    /// <summary>Runs to its own end.</summary>
    public static (int Code, string Said) Run(string saves, double seconds)
    {
        using var program = Start(saves, seconds);
        var errors = program.StandardError.ReadToEndAsync();
        var said = program.StandardOutput.ReadToEnd() + errors.Result;
        program.WaitForExit();
        return (program.ExitCode, said);
    }

    /// <summary>Somebody clicks twice on the icon: one of the two leaves at once, and the other when its time is over.</summary>
    /// <returns>Whether both have ended.</returns>
    public static bool StartTwice(string saves, double seconds)
    {
        Process[] both = [Start(saves, seconds), Start(saves, seconds)];
        var haveEnded = Array.TrueForAll(both, static p => p.WaitForExit(Patience));
        foreach (var program in both)
        {
            program.Kill();
            program.Dispose();
        }
        return haveEnded;
    }

    /// <summary>Ends it in the middle of writing: at the chosen change of a file in the folder, and a moment later.</summary>
    /// <param name="saves">The folder.</param>
    /// <param name="chance">Chooses.</param>
    /// <param name="buys">Somebody buys something every few frames.</param>
    public static void KillWhileSaving(string saves, Random chance, bool buys)
    {
        using var program = buys ? Start(typeof(Shopper).Assembly.Location, Shopper.Word, saves) : Start(saves, 60);
        using var isBuying = new ManualResetEventSlim(!buys);
        program.OutputDataReceived += (_, line) =>
        {
            if (line.Data == Shopper.Word) isBuying.Set();
        };
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginOutputReadLine();
        program.BeginErrorReadLine();
        isBuying.Wait(Patience);

        var left = chance.Next(1, 30);
        var moment = TimeSpan.FromMicroseconds(chance.Next(3000));
        using var isDue = new ManualResetEventSlim();
        using var watch = new FileSystemWatcher(saves) { IncludeSubdirectories = true, NotifyFilter = NotifyFilters.FileName | NotifyFilters.LastWrite };
        void Count(string? name)
        {
            if (name?.Contains("logs", StringComparison.Ordinal) == false && Interlocked.Decrement(ref left) == 0) isDue.Set();
        }
        watch.Created += (_, e) => Count(e.Name);
        watch.Changed += (_, e) => Count(e.Name);
        watch.Renamed += (_, e) => Count(e.Name);
        watch.EnableRaisingEvents = true;

        // Somebody who logs out makes it save once more.
        if (!isDue.Wait(TimeSpan.FromSeconds(chance.Next(4, 12))) && !OperatingSystem.IsWindows())
        {
            _ = Signal(program.Id, Terminate);
            isDue.Wait(TimeSpan.FromMilliseconds(chance.Next(300)));
        }
        for (var begun = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begun) < moment;) Thread.SpinWait(20);
        program.Kill();
        program.WaitForExit();
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Signal(int process, int signal);
}
