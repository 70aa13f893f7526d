namespace Swoonly.Engine;

/// <summary>
/// Files of the game by plain names: letters, digits, ".", "_" and "-". Anything else is refused, since names may come from outside.
/// </summary>
public static class Files
{
    static string Folder => Host.Current.Storage.Folder;

    /// <summary>Their folder; empty when nothing is kept.</summary>
    internal static string Place => Folder.Length == 0 ? "" : PathOf("");

    /// <summary>A text that came with the program.</summary>
    public static string? Shipped(string name) => IsAllowed(name) && TryReadPath(Path.Combine(Host.Current.Options.Content, name), out var data) && data != null ? AssetKinds.Text(data) : null;

    public static byte[]? Read(string name) => TryRead(name, out var data) ? data : null;

    /// <returns>False when the file is there and can't be read now. Whoever takes that for "no file" and writes a new one loses the old.</returns>
    public static bool TryRead(string name, out byte[]? data)
    {
        data = null;
        if (!IsAllowed(name)) return true;
        if (Folder.Length > 0) return TryReadPath(PathOf(name), out data);
        data = Host.Current.Unkept.GetValueOrDefault(name);
        return true;
    }

    /// <summary>On the disk when it returns, or not at all.</summary>
    /// <returns>Whether it was written; the reason for a failure is in the log.</returns>
    public static bool Write(string name, byte[] data)
    {
        if (!IsAllowed(name)) return false;
        if (Folder.Length > 0) return Try($"{name} could not be written", () => AtomicFile.Write(PathOf(name), data));
        Host.Current.Unkept[name] = data;
        return true;
    }

    /// <summary>Writes the same into two files: each of them may be damaged, and nothing is lost.</summary>
    /// <returns>Whether the first was written; the second is there for the worst case.</returns>
    public static bool WriteTwice(string name, string copy, byte[] data)
    {
        if (!Write(name, data)) return false;
        Write(copy, data);
        return true;
    }

    /// <summary>Runs when the player's folder was deleted while the game runs, on any thread. For files that are written seldom.</summary>
    public static void WhenLost(Action writeAgain) => Host.Current.Storage.WhenLost(writeAgain);

    public static void Delete(string name)
    {
        if (!IsAllowed(name)) return;
        if (Folder.Length == 0) Host.Current.Unkept.TryRemove(name, out _);
        else if (File.Exists(PathOf(name))) Try($"{name} could not be deleted", () => File.Delete(PathOf(name)));
    }

    /// <summary>Puts a picture into the user's pictures, under a name that is still free.</summary>
    /// <returns>Its path; empty when it could not be written.</returns>
    public static string SavePicture(string name, byte[] png)
    {
        if (!IsAllowed(name)) return "";
        var stem = Path.GetFileNameWithoutExtension(name);
        if (Folder.Length == 0)
        {
            Host.Current.Unkept[stem + ".png"] = png;
            return stem + ".png";
        }
        var path = Path.Combine(Pictures, stem + ".png");
        for (var i = 2; File.Exists(path); i++) path = Path.Combine(Pictures, $"{stem}-{i}.png");
        return Try("the picture could not be written", () => AtomicFile.Write(path, png)) ? path : "";
    }

    // Tests leave the user's own folders alone.
    static string Pictures =>
        !Host.Current.Options.Inline && Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } own
            ? own
            : Path.Combine(Folder, "pictures");

    static string PathOf(string name) => Path.Combine(Folder, "files", name);

    static bool TryReadPath(string path, out byte[]? data)
    {
        byte[]? read = null;
        var isKnown = !File.Exists(path) || Try($"{Path.GetFileName(path)} can't be read", () => read = File.ReadAllBytes(path));
        data = read;
        return isKnown;
    }

    static bool Try(string problem, Action action)
    {
        try
        {
            Patience.Try(action);
            return true;
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            Log.Error($"[Files] {problem}: {e.Message}");
            return false;
        }
    }

    static bool IsAllowed(string name)
    {
        var allowed = name.Length is > 0 and < 200 && name.Trim('.').Length > 0 && name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '.' or '_' or '-');
        if (!allowed) Log.Warning("[Files] refused a file name");
        return allowed;
    }
}
