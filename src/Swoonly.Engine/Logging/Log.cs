namespace Swoonly.Engine;

public enum LogLevel { Info, Warning, Error }
public readonly record struct LogLine(DateTime At, LogLevel Level, string Text);
public static class Log
{
    static readonly List<LogLine> Lines = [];
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);
    public static void Exception(Exception e, string? where = null) => Write(LogLevel.Error, $"{where}: {e}");
    public static IReadOnlyList<LogLine> Recent { get { lock (Lines) return Lines.ToArray(); } }
    public static string CallStack() => Environment.StackTrace;
    public static bool KeepCrashReports { get; set; } = true;
    static void Write(LogLevel level, string text) { lock (Lines) Lines.Add(new(DateTime.UtcNow, level, text)); Console.WriteLine($"{level}: {text}"); }
}
