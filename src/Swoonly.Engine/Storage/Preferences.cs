namespace Swoonly.Engine;

/// <summary>
/// Numbers and texts by key, all in memory. Nothing touches the disk but <see cref="Save"/>, which writes everything in one
/// atomic step: a program that ends at any moment leaves the state before or after, never a mixture.
/// </summary>
public sealed class Preferences
{
    readonly PreferenceFile? file;
    readonly Dictionary<string, object> values;

    internal Preferences(PreferenceFile? file)
    {
        this.file = file;
        values = file?.Load() ?? [];
        LoadedFrom = file?.LoadedFrom;
    }

    /// <summary>The save.</summary>
    public static Preferences Player => Host.Current.Storage.Player;

    /// <summary>What must survive when the save is emptied: window place, display settings, sign-in method.</summary>
    public static Preferences Machine => Host.Current.Storage.Machine;

    /// <summary>Reads what is kept, before anything is built on it.</summary>
    /// <exception cref="SaveLockedException">A file is there and can't be read. Nothing was touched; the program must end.</exception>
    public static void Load() => _ = (Player, Machine);

    /// <summary>The file that was read: "….spare" when the newest was damaged, null when there was none that could be read.</summary>
    public string? LoadedFrom { get; }

    /// <summary>Damaged files that were found at the start, under the names they have now.</summary>
    public IReadOnlyList<string> PutAside => file?.PutAside ?? [];

    /// <summary>The last <see cref="Save"/> did not reach the disk: it is full, or can't be written. Another call tries again.</summary>
    public bool IsUnsaved => file?.IsUnsaved ?? false;

    public IEnumerable<string> Keys => values.Keys.ToArray();

    // A key that holds another kind of value counts as missing.
    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) is int found ? found : otherwise;
    public float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) is float found ? found : otherwise;
    public string GetString(string key, string otherwise = "") => values.GetValueOrDefault(key) as string ?? otherwise;

    public void Set(string key, int value) => values[key] = value;
    public void Set(string key, float value) => values[key] = value;
    public void Set(string key, string value) => values[key] = value;

    /// <summary>The value whatever its kind.</summary>
    public object? Get(string key) => values.GetValueOrDefault(key);

    public bool Has(string key) => values.ContainsKey(key);
    public void Delete(string key) => values.Remove(key);
    public void DeleteAll() => values.Clear();

    /// <summary>Takes a snapshot and returns; a writer brings it to the disk.</summary>
    public void Save() => file?.Write(new Dictionary<string, object>(values));

    /// <summary>
    /// Tells whether the last <see cref="Save"/> is on the disk, in the spare as well, as soon as that is known: whoever forgets something
    /// elsewhere must be sure that it is kept here, whichever file is damaged later. A slow disk holds up nobody.
    /// </summary>
    public void WhenSaved(Action<bool> tell)
    {
        var storage = Host.Current.Storage;
        storage.WhenWritten(() =>
        {
            if (file == null || IsUnsaved)
            {
                tell(!IsUnsaved);
                return;
            }
            file.WriteSpare();
            storage.WhenWritten(() => tell(file.IsTwofold));
        });
    }
}
