namespace Swoonly.Engine;

public sealed class Preferences
{
    readonly Dictionary<string, object> values = [];
    public static Preferences Player => Host.Current.Storage.Player;
    public static Preferences Machine => Host.Current.Storage.Machine;
    public int GetInt(string key, int otherwise = 0) => values.TryGetValue(key, out var v) && v is int i ? i : otherwise;
    public float GetFloat(string key, float otherwise = 0) => values.TryGetValue(key, out var v) && v is float f ? f : otherwise;
    public string GetString(string key, string otherwise = "") => values.TryGetValue(key, out var v) && v is string s ? s : otherwise;
    public void Set(string key, int value) => values[key] = value;
    public void Set(string key, float value) => values[key] = value;
    public void Set(string key, string value) => values[key] = value;
    public bool Has(string key) => values.ContainsKey(key);
    public void Delete(string key) => values.Remove(key);
    public void DeleteAll() => values.Clear();
    public IEnumerable<string> Keys => values.Keys.ToArray();
    public void Save() { }
    public string? LoadedFrom => null;
}
public static class Files
{
    public static byte[]? Shipped(string name) => null;
    public static byte[]? Read(string name) => null;
    public static void Write(string name, byte[] data) { }
    public static void Delete(string name) { }
    public static string SavePicture(string name, byte[] png) => "";
}
sealed class StorageSet(string folder) { public string Folder { get; } = folder; public string DeviceId => ""; public void Finish() { } public Preferences Player { get; } = new(); public Preferences Machine { get; } = new(); }
