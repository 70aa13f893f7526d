namespace Swoonly.Engine;

/// <summary>One preference file with its spare copy.</summary>
sealed class PreferenceFile(string folder, string name, Writer writer)
{
    string Current => Path.Combine(folder, name + ".save");
    string Spare => Path.Combine(folder, name + ".spare");

    /// <summary>Null when there was none, or none that could be read.</summary>
    public string? LoadedFrom { get; private set; }

    public Dictionary<string, object> Load()
    {
        var problems = new List<string>();
        var values = Read(Current, problems) ?? Read(Spare, problems);
        if (problems.Count > 0)
            Log.Error($"[Preferences] damaged and put aside: {string.Join(", ", problems)}. {(LoadedFrom == null ? "Nothing is left" : $"{Path.GetFileName(LoadedFrom)} is used instead")}");
        return values ?? [];
    }

    public void Write(Dictionary<string, object> snapshot) =>
        writer.Write(name, () => AtomicFile.Write(Current, PreferenceFormat.Write(snapshot).Span, Spare));

    Dictionary<string, object>? Read(string path, List<string> problems)
    {
        if (!File.Exists(path)) return null;
        try
        {
            var values = PreferenceFormat.Read(File.ReadAllBytes(path));
            LoadedFrom = path;
            return values;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            problems.Add($"{Path.GetFileName(path)} ({e.Message})");
            PutAside(path);
            return null;
        }
    }

    // Somebody may still get something out of it; and it must not become the next spare.
    static void PutAside(string path)
    {
        try
        {
            File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] {Path.GetFileName(path)} could not be put aside: {e.Message}");
        }
    }
}
