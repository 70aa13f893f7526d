namespace Swoonly.Game;

/// <summary>
/// The save store: every lasting value of the game by key, in memory for the whole run. <see cref="Save"/> hands what changed to
/// the engine's preferences, which reach the disk in one step. While an event season is played, keys belong to it unless a caller
/// says that they are global.
/// </summary>
public static partial class PlayerPrefs
{
    public const string DoNotBackupPrefix = "DO-NOT-BACKUP";

    static FastSortedDictionary<string, object> prefs = new(SaveKeyOrder.Instance);
    static HashSet<string> dirty = [];
    static Dictionary<string, string> encodedStrings = [];
    static bool queueSave;
    static bool wiped;
    static bool isLoaded;

    /// <summary>Run once, after the next save that writes something.</summary>
    public static List<Action> SaveCallbacks { get; private set; } = [];

    internal static FastSortedDictionary<string, object> All
    {
        get
        {
            if (!isLoaded) Load();
            return prefs;
        }
    }

    static Preferences Engine => Preferences.Player;

    internal static void StartRun()
    {
        prefs = new(SaveKeyOrder.Instance);
        dirty = [];
        encodedStrings = [];
        SaveCallbacks = [];
        queueSave = wiped = isLoaded = false;
    }

    public static int GetInt(string name, bool ignorePes) => GetInt(name, 0, ignorePes);

    public static int GetInt(string name, int defaultValue = 0, bool ignorePes = false)
    {
        // The season has no lessons of its own: every one counts as learned.
        if (name == "Tutorial" && Universe.PES && !ignorePes) return int.MaxValue;
        var key = Resolve(name, ignorePes);
        switch (Read(key, defaultValue))
        {
            case int number: return number;
            case string text when int.TryParse(text, out var parsed):
                prefs[key] = parsed;
                return parsed;
            // What was saved as a text of digits. It stays as it is, so that the text is still found.
            case long number when number == (int)number: return (int)number;
            case var other: return WrongKind("int", other, defaultValue);
        }
    }

    public static float GetFloat(string name, bool ignorePes) => GetFloat(name, 0, ignorePes);

    public static float GetFloat(string name, float defaultValue = 0, bool ignorePes = false)
    {
        var value = Read(Resolve(name, ignorePes), defaultValue);
        // Nothing in the game is endless, and one such number spoils every sum that it gets into.
        return value is float number ? float.IsFinite(number) ? number : defaultValue : WrongKind("float", value, defaultValue);
    }

    public static long GetLong(string name, long defaultValue = 0, bool ignorePes = false)
    {
        var key = Resolve(name, ignorePes);
        switch (Read(key, defaultValue))
        {
            case long number: return number;
            case int number: return Keep(number);
            case string text: return Keep(long.TryParse(text, out var parsed) ? parsed : defaultValue);
            case var other: return WrongKind("long", other, defaultValue);
        }

        long Keep(long value)
        {
            prefs[key] = value;
            return value;
        }
    }

    public static string GetString(string name, bool ignorePes) => GetString(name, "", ignorePes);

    public static string GetString(string name, string defaultValue = "", bool ignorePes = false) => Read(Resolve(name, ignorePes), defaultValue) switch
    {
        string text => text,
        // A text of digits was stored as a number; it must come back as it went in.
        long number => number.ToString(CultureInfo.InvariantCulture),
        var other => WrongKind("string", other, defaultValue),
    };

    public static void SetInt(string name, int value, bool ignorePes = false) => Set(name, value, ignorePes);
    public static void SetFloat(string name, float value, bool ignorePes = false) => Set(name, value, ignorePes);
    public static void SetLong(string name, long value, bool ignorePes = false) => Set(name, value, ignorePes);
    public static void SetString(string name, string? value, bool ignorePes = false) => Set(name, value ?? "", ignorePes);

    public static bool HasKey(string name, bool ignorePes = false) => All.ContainsKey(Resolve(name, ignorePes));

    /// <param name="name">The key.</param>
    /// <param name="isLong">Also deletes the second half under which the engine keeps a 64-bit number.</param>
    /// <param name="ignorePes">The key is global.</param>
    public static void DeleteKey(string name, bool isLong = false, bool ignorePes = false)
    {
        var key = Resolve(name, ignorePes);
        All.Remove(key);
        dirty.Add(key);
        Engine.Delete(GetEncodedString(key));
        if (isLong) Engine.Delete(HighHalf(key));
    }

    /// <summary>Empties the store. On the disk everything stays as it was until the next <see cref="Save"/>.</summary>
    public static void DeleteAll()
    {
        All.Clear();
        dirty.Clear();
        Engine.DeleteAll();
        wiped = true;
    }

    public static void Save()
    {
        if (dirty.Count == 0 && !wiped && !Engine.IsUnsaved) return;
        foreach (var key in dirty)
            if (All.TryGetValue(key, out var value)) Write(key, value);
        Engine.Save();
        queueSave = wiped = false;
        dirty.Clear();

        var callbacks = SaveCallbacks;
        SaveCallbacks = [];
        foreach (var callback in callbacks)
            try
            {
                callback();
            }
            catch (Exception e)
            {
                Log.Exception(e, "[PlayerPrefs] save callback");
            }
    }

    public static void QueueSave() => queueSave = true;

    public static void CheckSaveQueue()
    {
        if (queueSave) Save();
    }

    static string Resolve(string name, bool ignorePes) => Universe.PES && !ignorePes ? GetPesPrefix() + name : name;

    static object Read(string key, object defaultValue)
    {
        if (!All.TryGetValue(key, out var value)) prefs[key] = value = defaultValue;
        return value;
    }

    static void Set(string name, object value, bool ignorePes)
    {
        var key = Resolve(name, ignorePes);
        if (All.TryGetValue(key, out var before) && before.Equals(value)) return;
        prefs[key] = value;
        dirty.Add(key);
    }

    static T WrongKind<T>(string wanted, object found, T defaultValue)
    {
        Log.Warning($"Tried to get {wanted} from preferences when actual type was {found.GetType().Name}");
        return defaultValue;
    }
}
