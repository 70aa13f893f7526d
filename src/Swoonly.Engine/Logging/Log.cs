namespace Swoonly.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(DateTime At, LogLevel Level, string Text);

/// <summary>Texts are written as they are, from any thread. Logging never throws, and an exception is an entry, not a crash.</summary>
public static class Log
{
    static LogBook Book => Host.Current.Book;

    public static void Info(string text) => Book.Write(LogLevel.Info, text);
    public static void Warning(string text) => Book.Write(LogLevel.Warning, text);
    public static void Error(string text) => Book.Write(LogLevel.Error, text);

    public static void Exception(Exception e, string? where = null) =>
        Book.Write(LogLevel.Error, where == null ? e.ToString() : $"{where}: {e}");

    /// <summary>The last 200 lines.</summary>
    public static IReadOnlyList<LogLine> Recent => Book.Recent;

    /// <summary>Whether an exception that ends the program is kept with the last lines. The player may switch it off.</summary>
    public static bool KeepCrashReports { get => Book.KeepsCrashReports; set => Book.KeepsCrashReports = value; }
}
