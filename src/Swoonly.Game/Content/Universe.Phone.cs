namespace Swoonly.Game;

public sealed partial class Universe
{
    public sealed record PhoneStateCache(string Path, bool IsComplete);

    static readonly Dictionary<short, PhoneStateCache> s_phoneCache = [];

    /// <summary>Whether the chat with that contact has reached its end.</summary>
    public static bool IsPhoneFlingCompleted(short id)
    {
        if (!CellphoneGirls.TryGetValue(id, out var contact)) throw new ArgumentException($"Invalid phone fling ID {id}");
        var path = contact.PathPref.GetString("");
        if (path.IsNullOrWhiteSpace()) return false;
        if (s_phoneCache.TryGetValue(id, out var known) && known.Path == path) return known.IsComplete;
        var isComplete = Walk(id, contact, path);
        s_phoneCache[id] = new PhoneStateCache(path, isComplete);
        return isComplete;
    }

    static bool Walk(short id, PhoneModel contact, string path)
    {
        var message = contact.FirstMessage;
        foreach (var step in path.Split(delimiter))
        {
            if (!int.TryParse(step, out var value)) throw new ArgumentException($"Phone fling data for ID {id} was invalid");
            if (value > 0) return false;
            message = message?.NextMessage;
            if (message == null) return true;
            if (value == PhoneModel.PhonePrefs.Paused) return false;
        }
        return false;
    }
}
