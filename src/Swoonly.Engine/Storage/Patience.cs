namespace Swoonly.Engine;

/// <summary>Virus scanners and backups hold a file for a moment. What fails for their sake is tried again.</summary>
static class Patience
{
    public const int Few = 3;

    /// <summary>For a thread that nobody waits for. On a slow computer a scanner keeps a new file for a second or two.</summary>
    public const int Many = 20;

    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    /// <summary>What a disk may answer. Windows calls a file that somebody holds a forbidden one.</summary>
    public static bool IsDiskError(Exception e) => e is IOException or UnauthorizedAccessException;

    public static void Try(Action action, int tries = Few) => Try(() =>
    {
        action();
        return true;
    }, tries);

    public static T Try<T>(Func<T> action, int tries = Few)
    {
        for (var left = tries - 1; ; left--)
            try
            {
                return action();
            }
            // Another try finds no missing file either.
            catch (Exception e) when (left > 0 && IsDiskError(e) && e is not (FileNotFoundException or DirectoryNotFoundException))
            {
                Host.Current.Sleep(Pause);
            }
    }
}
