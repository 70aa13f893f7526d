namespace Swoonly.Game;

public static partial class PlayerPrefs
{
    /// <summary>Reads an export text without touching the store. An empty table: the text could not be read.</summary>
    public static Dictionary<string, object> Import(string base64)
    {
        var values = new Dictionary<string, object>();
        string text;
        try
        {
            text = SaveText.Unpack(base64);
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
            Report($"PlayerPrefs.Import: {e.Message}");
            return values;
        }

        var prefix = "";
        using var lines = new StringReader(text);
        while (lines.ReadLine() is { Length: > 0 } line)
        {
            if (line.StartsWith("::", StringComparison.Ordinal))
            {
                prefix = line[2..];
                continue;
            }
            var colon = line.IndexOf(':');
            var key = (prefix + (colon < 0 ? line : line[..colon])).Trim();
            var written = colon < 0 ? "1" : line[(colon + 1)..];
            if (!values.TryAdd(key, colon < 0 ? 1 : Parse(key, written)))
                Report($"{key}:{written} was duplicate.  PlayerPrefs line {(colon < 0 ? 99 : 73)}");
        }
        return values;
    }

    /// <summary>Replaces the whole store and, unless told otherwise, starts the game again from the title.</summary>
    public static void Import(Dictionary<string, object> values, bool loadScene0 = true)
    {
        if (values.Count == 0)
        {
            Log.Error("[PlayerPrefs] an empty save was not imported");
            return;
        }
        PesManager.Leave();
        if (loadScene0) values = KeptValues.With(values);
        DeleteAll();
        if (loadScene0)
        {
            GameState.currentState?.PrepareReset();
            Girl.Reset(false);
            TaskManager.ClearCompletedEvents();
        }
        Take(values);
        KorvaneInventory.LoadAwardedItems();
        KorvaneInventory.SetAwardedItems();
        KorvaneInventory.KeepOutfitPacks();
        CleanUpActivePes();
        Save();
        TaskManager.LoadCompletedEvents();
        if (!loadScene0) return;
        GameState.Initialized = false;
        Scenes.LoadFirst();
    }

    /// <summary>Under their keys as they are, also while a season is played.</summary>
    internal static void Take(Dictionary<string, object> values)
    {
        foreach (var (key, value) in values)
        {
            All[key] = value;
            dirty.Add(key);
        }
    }

    static object Parse(string key, string written)
    {
        if (written.Length == 0 || written[^1] is not ('f' or 'i')) return written;
        if (written[^1] == 'f' && float.TryParse(written.AsSpan(0, written.Length - 1), CultureInfo.InvariantCulture, out var real)) return real;
        if (written[^1] == 'i' && int.TryParse(written.AsSpan(0, written.Length - 1), CultureInfo.InvariantCulture, out var whole)) return whole;
        // Base64 texts, receipts and phone chats end in these letters by chance.
        var expected = key is "GameStateBuild" or "CompletedEvents" or "UnlockedPFS" or "PlayfabParticipation" or "KorvaneAwardedItems" or "HandedOverReceipt" || (key.Length is 3 or 4 && key[0] == 'C' && key[^1] == 'P');
        if (!expected) Report($"PlayerPrefs {key} contained {written}");
        return written;
    }

    static void Report(string problem) => Utilities.SendAnalytic(Utilities.AnalyticType.Exception, problem);
}
