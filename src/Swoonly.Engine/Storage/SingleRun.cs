using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>
/// One running game per save folder, or two would overwrite each other's progress. A second start hands its link to the first and ends.
/// </summary>
public sealed partial class SingleRun : IDisposable
{
    const int LongestLink = 2000;

    readonly string folder;
    FileStream hold;
    readonly CancellationTokenSource closing = new();

    SingleRun(string folder, string pipe, Action<string> startedAgain)
    {
        this.folder = folder;
        hold = Hold(folder);
        _ = Listen(pipe, startedAgain);
    }

    /// <param name="folder">The save folder.</param>
    /// <param name="link">What this start was asked to open.</param>
    /// <param name="startedAgain">Told on another thread about every later start, with its link or nothing.</param>
    /// <returns>Null when the game already runs; it was brought the link.</returns>
    /// <exception cref="IOException">Nothing can be saved in this folder: the disk is full or broken.</exception>
    /// <exception cref="UnauthorizedAccessException">Nothing may be saved in this folder.</exception>
    public static SingleRun? TryStart(string folder, string? link, Action<string> startedAgain)
    {
        Directory.CreateDirectory(folder);
        var pipe = "swoonly-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16];
        try
        {
            return new SingleRun(folder, pipe, startedAgain);
        }
        catch (IOException e) when (IsHeld(e))
        {
            HandOver(pipe, link ?? "");
            return null;
        }
    }

    /// <summary>The folder was deleted and is there again: another start must still find this one.</summary>
    public void HoldAgain()
    {
        try
        {
            var gone = hold;
            hold = Hold(folder);
            gone.Dispose();
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            Log.Warning($"[SingleRun] {e.Message}");
        }
    }

    static FileStream Hold(string folder)
    {
        var file = Path.Combine(folder, "running");
        AtomicFile.Unprotect(file);
        return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    /// <summary>A full or read-only disk answers too, but with another number.</summary>
    static bool IsHeld(IOException e)
    {
        const int sharingViolation = unchecked((int)0x80070020);
        const int lockViolation = unchecked((int)0x80070021);
        const int wouldBlockOnLinux = 11;
        const int wouldBlockOnMac = 35;
        return OperatingSystem.IsWindows() ? e.HResult is sharingViolation or lockViolation : e.HResult == (OperatingSystem.IsMacOS() ? wouldBlockOnMac : wouldBlockOnLinux);
    }

    static void HandOver(string pipe, string link)
    {
        const int anybody = -1;
        // On Windows only what the player has just started may come to the front, or lend this right.
        if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(anybody);
        try
        {
            using var client = new NamedPipeClientStream(".", pipe, PipeDirection.Out, PipeOptions.CurrentUserOnly);
            client.Connect(1000);
            var text = Encoding.UTF8.GetBytes(link);
            client.Write(text.Length <= LongestLink ? text : []);
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException)
        {
            Log.Warning("[SingleRun] the game already runs, but it does not answer");
        }
    }

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AllowSetForegroundWindow(int process);

    async Task Listen(string pipe, Action<string> startedAgain)
    {
        var text = new byte[LongestLink];
        while (!closing.IsCancellationRequested)
            try
            {
                await using var server = new NamedPipeServerStream(pipe, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await server.WaitForConnectionAsync(closing.Token);
                var length = await server.ReadAtLeastAsync(text, text.Length, throwOnEndOfStream: false, closing.Token);
                startedAgain(Encoding.UTF8.GetString(text, 0, length));
            }
            catch (OperationCanceledException)
            {
                return;
            }
            catch (IOException e)
            {
                Log.Warning($"[SingleRun] {e.Message}");
                await Task.Delay(1000);
            }
    }

    public void Dispose()
    {
        closing.Cancel();
        hold.Dispose();
        closing.Dispose();
    }
}
