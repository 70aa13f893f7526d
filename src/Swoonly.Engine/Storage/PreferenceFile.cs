namespace Swoonly.Engine;

/// <summary>One preference file with its spare copy.</summary>
sealed class PreferenceFile(string folder, string name, Writer writer, Action? lost = null)
{
    readonly List<string> putAside = [];
    volatile bool isUnsaved;
    volatile bool isTwofold;
    bool isDamaged;
    bool isThere;

    string Current => Path.Combine(folder, name + ".save");
    string Spare => Path.Combine(folder, name + ".spare");

    /// <summary>Null when there was none, or none that could be read.</summary>
    public string? LoadedFrom { get; private set; }

    /// <summary>Damaged files, under the names they have now.</summary>
    public IReadOnlyList<string> PutAside => putAside;

    /// <summary>The last state did not reach the disk.</summary>
    public bool IsUnsaved => isUnsaved;

    /// <summary>The last <see cref="WriteSpare"/> reached the disk.</summary>
    public bool IsTwofold => isTwofold;

    /// <exception cref="SaveLockedException">A file is there and can't be read: nothing was touched.</exception>
    public Dictionary<string, object> Load()
    {
        var problems = new List<string>();
        var values = Read(Current, problems);
        isDamaged = problems.Count > 0;
        values ??= Read(Spare, problems);
        isThere = LoadedFrom != null;
        if (problems.Count > 0)
            Log.Error($"[Preferences] damaged and put aside: {string.Join(", ", problems)}. {(LoadedFrom == null ? "Nothing is left" : $"{Path.GetFileName(LoadedFrom)} is used instead")}");
        return values ?? [];
    }

    public void Write(Dictionary<string, object> snapshot) => writer.Write(name, () =>
    {
        var isLost = isThere && !File.Exists(Current) && !isDamaged;
        // What is damaged must not take the place of a spare that is whole.
        AtomicFile.Write(Current, PreferenceFormat.Write(snapshot).Span, isDamaged ? null : Spare);
        (isThere, isDamaged) = (true, false);
        if (isLost) lost?.Invoke();
    }, isWritten => isUnsaved = !isWritten);

    /// <summary>The spare is one save behind. This brings it level, with bytes of its own: what happens to one file leaves the other.</summary>
    public void WriteSpare() => writer.Write($"{name}, the spare", () =>
    {
        // After a start from the spare there is nothing newer.
        if (!File.Exists(Current)) return;
        var newest = File.ReadAllBytes(Current);
        PreferenceFormat.Read(newest);
        AtomicFile.Write(Spare, newest);
    }, isWritten => isTwofold = isWritten);

    Dictionary<string, object>? Read(string path, List<string> problems)
    {
        if (!File.Exists(path)) return null;
        try
        {
            var values = PreferenceFormat.Read(Patience.Try(() => File.ReadAllBytes(path)));
            LoadedFrom = path;
            return values;
        }
        catch (InvalidDataException e)
        {
            problems.Add($"{Path.GetFileName(path)} ({e.Message})");
            SetAside(path);
            return null;
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            throw new SaveLockedException(path, e);
        }
    }

    // Somebody may still get something out of it.
    void SetAside(string path)
    {
        var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
        try
        {
            File.Move(path, aside, overwrite: true);
            putAside.Add(aside);
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            Log.Warning($"[Preferences] {Path.GetFileName(path)} could not be put aside: {e.Message}");
            putAside.Add(path);
        }
    }
}
