namespace Swoonly.Game;

/// <summary>The twelve skills, and the page that shows what became of the player.</summary>
public sealed partial class Skills : Component
{
    internal const int Count = 12;

    static readonly string[] skillCache = [.. Enumerable.Range(0, Count).Select(static i => $"Skill{i}")];

    /// <summary>By hobby id − 1.</summary>
    public static int[] SkillLevel { get; private set; } = new int[Count];

    /// <summary>As the save store has them.</summary>
    static int[] CachedSkillLevels = new int[Count];

    const string GenderKey = "SkillGender";
    const string HatKey = "SkillHat";
    const string HairKey = "SkillHair";
    const string ToysKey = "SkillPlushy";

    /// <summary>How the player looks.</summary>
    internal static readonly string[] LookKeys = [GenderKey, HatKey, HairKey, ToysKey];

    static Skills? skillInstance;

    public static bool Gender { get; private set; }
    static int hatSelection = -1;
    static int hairSelection = -1;
    static bool dozActive;
    static bool quillActive;

    public static long SumOfSkills
    {
        get
        {
            var sum = 0L;
            foreach (var level in SkillLevel) sum += level;
            return sum;
        }
    }

    public static int HighestLevel => SkillLevel.Max();

    internal static void StartRun()
    {
        SkillLevel = new int[Count];
        CachedSkillLevels = new int[Count];
        skillInstance = null;
        Gender = dozActive = quillActive = false;
        hatSelection = hairSelection = -1;
        isLoaded = false;
        lookChanged = null;
    }

    static bool isLoaded;

    /// <summary>Whoever needs the levels first loads them.</summary>
    public static void Init()
    {
        if (!isLoaded) LoadState();
    }

    public static void LoadState()
    {
        isLoaded = true;
        for (var i = 0; i < Count; i++) CachedSkillLevels[i] = SkillLevel[i] = Math.Clamp(PlayerPrefs.GetInt(skillCache[i]), 0, Hobby2.MaxLevel);
        Gender = PlayerPrefs.GetInt(GenderKey, ignorePes: true) == 1;
        hatSelection = PlayerPrefs.GetInt(HatKey, -1, ignorePes: true);
        hairSelection = PlayerPrefs.GetInt(HairKey, -1, ignorePes: true);
        var toys = PlayerPrefs.GetInt(ToysKey, ignorePes: true);
        (dozActive, quillActive) = ((toys & 1) != 0, (toys & 2) != 0);
        RefreshAvatar();
    }

    public static void StoreState()
    {
        for (var i = 0; i < Count; i++)
        {
            if (SkillLevel[i] == CachedSkillLevels[i]) continue;
            PlayerPrefs.SetInt(skillCache[i], SkillLevel[i]);
            CachedSkillLevels[i] = SkillLevel[i];
        }
        PlayerPrefs.SetInt(GenderKey, Gender ? 1 : 0, ignorePes: true);
        PlayerPrefs.SetInt(HatKey, hatSelection, ignorePes: true);
        PlayerPrefs.SetInt(HairKey, hairSelection, ignorePes: true);
        PlayerPrefs.SetInt(ToysKey, (quillActive ? 2 : 0) + (dozActive ? 1 : 0), ignorePes: true);
    }

    /// <summary>Of the save: a run has ended.</summary>
    internal static void ClearState()
    {
        foreach (var key in skillCache) PlayerPrefs.DeleteKey(key);
    }

    /// <summary>Before the main scene is built anew; the next start reads the keys.</summary>
    public static void Reset()
    {
        Array.Clear(SkillLevel);
        Array.Clear(CachedSkillLevels);
        isLoaded = false;
        RefreshAvatar();
    }

    /// <summary>Also while the page was never opened: the player is in pictures, too.</summary>
    public static void RefreshAvatar() => (skillInstance ?? GameState.currentState?.Object.Find<Skills>("Stats/Stats"))?.UpdateAvatar();
}
