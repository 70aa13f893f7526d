namespace Swoonly.Engine;

/// <summary>
/// Files of the game by plain names: letters, digits, ".", "_" and "-". Anything else is refused, since names may come from outside.
/// </summary>
public static class Files
{
    static string Folder => Host.Current.Storage.Folder;

    /// <summary>What came with the program.</summary>
    public static byte[]? Shipped(string name) =>
        IsAllowed(name) && Path.Combine(Host.Current.Options.Content, name) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null;

    public static byte[]? Read(string name)
    {
        if (!IsAllowed(name)) return null;
        if (Folder.Length == 0) return Host.Current.Unkept.GetValueOrDefault(name);
        var path = Path.Combine(Folder, "files", name);
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (IOException e)
        {
            Log.Warning($"[Files] {name} can't be read: {e.Message}");
            return null;
        }
    }

    public static void Write(string name, byte[] data)
    {
        if (!IsAllowed(name)) return;
        if (Folder.Length == 0)
        {
            Host.Current.Unkept[name] = data;
            return;
        }
        var path = Path.Combine(Folder, "files", name);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path + "~", data);
            File.Move(path + "~", path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Files] {name} could not be written: {e.Message}");
        }
    }

    public static void Delete(string name)
    {
        if (!IsAllowed(name)) return;
        Host.Current.Unkept.Remove(name);
        if (Folder.Length > 0) File.Delete(Path.Combine(Folder, "files", name));
    }

    /// <summary>Puts a picture into the user's pictures, under a name that is still free.</summary>
    /// <returns>Its path; empty when it could not be written.</returns>
    public static string SavePicture(string name, byte[] png)
    {
        if (!IsAllowed(name)) return "";
        var pictures = Folder.Length == 0 || Host.Current.Options.Inline ? Folder : Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        if (pictures.Length == 0) pictures = Folder;
        var (stem, ending) = (Path.GetFileNameWithoutExtension(name), ".png");
        var path = Path.Combine(pictures, stem + ending);
        for (var i = 2; File.Exists(path); i++) path = Path.Combine(pictures, $"{stem}-{i}{ending}");
        try
        {
            Directory.CreateDirectory(pictures);
            File.WriteAllBytes(path, png);
            return path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"[Files] the picture could not be written: {e.Message}");
            return "";
        }
    }

    static bool IsAllowed(string name)
    {
        var allowed = name.Length is > 0 and < 200 && name.Trim('.').Length > 0 && name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '.' or '_' or '-');
        if (!allowed) Log.Warning("[Files] refused a file name");
        return allowed;
    }
}
