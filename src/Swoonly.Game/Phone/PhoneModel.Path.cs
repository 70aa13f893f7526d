namespace Swoonly.Game;

public sealed partial class PhoneModel
{
    const char Separator = '`';

    /// <summary>Takes over a chat from saves that kept its path as text.</summary>
    public void ConvertSave()
    {
        var (oldDate, oldPath) = ($"Cell{Id}Date", $"Cell{Id}Path");
        if (!PlayerPrefs.HasKey(oldDate) || !PlayerPrefs.HasKey(oldPath))
        {
            PathPref.LoadState();
            return;
        }
        DatePref.SetLong(PlayerPrefs.GetLong(oldDate));
        PathPref.SetString(PlayerPrefs.GetString(oldPath));
        PlayerPrefs.DeleteKey(oldDate, isLong: true);
        PlayerPrefs.DeleteKey(oldPath);
        PlayerPrefs.Save();
    }

    /// <summary>What comes next, as stored; null before the first message and behind the last one.</summary>
    internal PhoneMessage? NextStored => Messages.ElementAtOrDefault(PathPref.Tokens - 1);

    /// <summary>How long that still takes while nobody looks. Below 0 it is there.</summary>
    internal double SecondsLeft => PathPref.Pref!.CurrentTime - (Time.UtcNow - WhenStored()).TotalSeconds;

    /// <summary>An entry as the player reads it outside of the open chat. Some depend on the answer before them.</summary>
    internal string TextOf(PhoneMessage entry)
    {
        var answers = entry.HasAlternateMessage ? Messages.TakeWhile(m => m != entry).Count(static m => m is PhoneResponse) : 0;
        return answers > 0 && PathPref.Pref!.Chosen(answers - 1) == PhonePrefs.SecondReply ? entry.GetTranslatedAlternateMessage(this) : entry.GetTranslatedMessage(this);
    }

    /// <summary>
    /// Progress through the script. Everybody reads it as a path: a token for every entry that was shown, and a last one for what comes
    /// next. It is kept as a few bytes, from which the path is built when somebody asks.
    /// </summary>
    public sealed class PhonePathPref(PhoneModel parent, string id)
    {
        readonly string key = $"C{id}P";
        PhonePrefs? _prefs = new();
        string _cache = "";

        public PhoneModel Parent => parent;
        public PhonePrefs? Pref => _prefs;

        /// <summary>How many tokens the path has; 0 before the first message.</summary>
        public int Tokens => _prefs?.Tokens ?? 0;

        public void LoadState()
        {
            _cache = "";
            _prefs = PhonePrefs.Read(PlayerPrefs.GetString(key), parent.Id);
        }

        public void Save()
        {
            if (_prefs != null) PlayerPrefs.SetString(key, _prefs.Write());
        }

        /// <summary>Keeps the record when there is nothing to store.</summary>
        public void SetString(string path)
        {
            if (path.Length > 0) Set(PhonePrefs.FromOldSave(path));
        }

        internal void Set(PhonePrefs progress)
        {
            (_prefs, _cache) = (progress, "");
            Save();
        }

        public string GetString(string defaultValue)
        {
            if (_prefs == null) return defaultValue;
            if (_cache.Length == 0) _cache = _prefs.ToOldSave(parent);
            return _cache;
        }

        public void DeleteKey()
        {
            PlayerPrefs.DeleteKey(key);
            _cache = "";
            _prefs = new();
        }
    }
}
