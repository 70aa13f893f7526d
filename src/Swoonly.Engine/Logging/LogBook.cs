using System.Globalization;
using Serilog;
using Serilog.Core;
using Serilog.Events;

namespace Swoonly.Engine;

/// <summary>One host's log: the console, a file a day, and the last lines in memory.</summary>
sealed class LogBook : IDisposable
{
    const int Kept = 200;
    const int DaysKept = 7;
    static readonly TimeSpan RepeatAfter = TimeSpan.FromSeconds(10);

    readonly Lock gate = new();
    readonly Queue<LogLine> recent = new();
    readonly Dictionary<string, DateTime> lastWritten = [];
    readonly Logger? output;
    readonly string folder;
    readonly TimeProvider time;

    public LogBook(HostOptions options)
    {
        time = options.Time;
        folder = options.Saves.Length == 0 ? "" : Path.Combine(options.Saves, "logs");
        if (!options.Logs) return;
        const string line = "{Timestamp:HH:mm:ss.fff} {Level:u4} {Message:lj}{NewLine}";
        var setup = new LoggerConfiguration().WriteTo.Console(outputTemplate: line, formatProvider: CultureInfo.InvariantCulture);
        if (folder.Length > 0)
            setup.WriteTo.File(Path.Combine(folder, "swoonly-.log"), outputTemplate: line, rollingInterval: RollingInterval.Day, retainedFileCountLimit: DaysKept, formatProvider: CultureInfo.InvariantCulture);
        output = setup.CreateLogger();
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
    }

    public bool KeepsCrashReports { get; set; } = true;

    /// <summary>Hears every line; the test host fails a test on an unexpected error.</summary>
    public Action<LogLine>? Listener { get; set; }

    public IReadOnlyList<LogLine> Recent
    {
        get
        {
            lock (gate) return recent.ToArray();
        }
    }

    public void Write(LogLevel level, string text)
    {
        var line = new LogLine(time.GetUtcNow().UtcDateTime, level, text);
        lock (gate)
        {
            // What goes wrong in a frame goes wrong in every frame: once in ten seconds is enough to see it.
            if (level != LogLevel.Info && lastWritten.TryGetValue(text, out var before) && line.At - before < RepeatAfter && line.At >= before) return;
            if (lastWritten.Count > 1000) lastWritten.Clear();
            lastWritten[text] = line.At;
            recent.Enqueue(line);
            if (recent.Count > Kept) recent.Dequeue();
        }
        Listener?.Invoke(line);
        output?.Write(SerilogLevel(level), "{Text:l}", text);
    }

    /// <summary>An exception ends the program: keeps it with what led to it.</summary>
    void WriteCrash(object sender, UnhandledExceptionEventArgs crash)
    {
        Write(LogLevel.Error, $"the program ends: {crash.ExceptionObject}");
        CloseOutput();
        if (!KeepsCrashReports || folder.Length == 0) return;
        var lines = Recent.Select(static l => $"{l.At:O} {l.Level} {l.Text}");
        TryOnDisk(() =>
        {
            Directory.CreateDirectory(folder);
            File.WriteAllLines(Path.Combine(folder, $"crash-{time.GetUtcNow():yyyyMMdd-HHmmss}.txt"), lines);
        });
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        CloseOutput();
    }

    void CloseOutput() => TryOnDisk(() => output?.Dispose());

    /// <summary>A full disk takes no last lines. That is no reason to end in a crash.</summary>
    static void TryOnDisk(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            Console.Error.WriteLine($"The log is not complete: {e.Message}");
        }
    }

    static LogEventLevel SerilogLevel(LogLevel level) => level switch
    {
        LogLevel.Error => LogEventLevel.Error,
        LogLevel.Warning => LogEventLevel.Warning,
        _ => LogEventLevel.Information,
    };
}
