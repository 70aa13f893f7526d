namespace Swoonly.Game;

/// <summary>Who can be met, and who ever could.</summary>
public sealed partial class Girls
{
    /// <summary>Model ids, in the order in which they came.</summary>
    static readonly List<short> unlockedGirls = [];
    static AutoResizeBitArray? _girlsUnlocked;
    static AutoResizeBitArray? _girlsUnlockedAllTime;

    readonly List<Group> newFaces = [];
    bool _loadedAssets;

    /// <summary>Nobody ever meets Velvora, and two friends share one row.</summary>
    public static int TotalUnlockedGirlCount =>
        unlockedGirls.Count - (IsUnlocked(Balance.GirlName.Velvora) ? 1 : 0) + (IsUnlocked(Balance.GirlName.RerodiVevore) ? 1 : 0);

    public static bool IsUnlocked(short girlId) => unlockedGirls.Contains(girlId);
    public static bool IsUnlocked(Balance.GirlName girl) =>
        girl != Balance.GirlName.Unknown && IsUnlocked(Universe.PES ? Girl.FindGirl(girl)?.Data.Id ?? 0 : girl.MainId());

    /// <summary>When the game is ready: everybody who can be met, and whoever was shown last.</summary>
    public void LoadAssets(bool universeReady)
    {
        if (!universeReady) return;
        ShowNews();
        UnlockGirls();
        if (Universe.GirlList.Count == 0) return;
        foreach (var row in Unlocked())
        {
            row.Object.Find<Group>("Unlocked")?.Alpha = 1;
            ShowRow(row);
            UpdateGirlsUnlocked(row);
        }
        var last = LastShown;
        foreach (var row in Unlocked().ToArray())
            row.LoadAssets(fastLoad: true, setWhenLoaded: row.Data.Id == last && IntroScreen.TutorialState != IntroScreen.State.GirlsActive);
        if (openTab == null) SetCoreGirlsVisible();
        _loadedAssets = true;
    }

    /// <summary>Whoever was shown when the game was left, if she is still there.</summary>
    static short LastShown => (short)(PlayerPrefs.GetInt("CurrentGirl") + 1) is var last && IsUnlocked(last) && Universe.GirlList.GetValueOrDefault(last) is not { HasLeft: true } ? last : (short)1;

    internal static void RememberShown(int girlId) => PlayerPrefs.SetInt("CurrentGirl", girlId - 1);

    /// <summary>A run has ended: they are met anew.</summary>
    internal static void ForgetUnlocked()
    {
        PlayerPrefs.DeleteKey("GirlsUnlocked");
        PlayerPrefs.DeleteKey(NewsKey);
        PlayerPrefs.DeleteKey("CurrentGirl");
    }

    /// <summary>Reads her lines, her figure and her sound beforehand: the frame in which the game opens has enough to do.</summary>
    public void PrepareLastShown()
    {
        if (Universe.GirlList.GetValueOrDefault(LastShown) is not { } girl) return;
        girl.Data.CheckIfLoaded();
        girl.GetSkeleton(girl.CurrentSpriteType);
        Audio.GetAudioClip(Audio.AudioFile.HoverSelect06);
    }

    /// <summary>Somebody was won, bought or read to the end: she comes to the list, and there is more to be reached.</summary>
    internal static void Welcome()
    {
        GameState.GetGirlScreen()?.UnlockGirls();
        GameState.currentState?.CheckCellphoneUnlock();
        GameState.GetAchievements()?.Rebuild();
    }

    public void UnlockGirls()
    {
        Jadeport.SubmitStat("UnlockedGirls", TotalUnlockedGirlCount);
        foreach (var (id, row) in Universe.GirlList)
        {
            if (IsUnlocked(id)) continue;
            if (row.Data.IsUnlocked() || WasGirlUnlocked(row.GirlName)) UnlockGirl(id);
        }
        if (Universe.PES) return;
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.JelleQuillzone)) UnlockPair(21);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.BonchovySpectrum)) UnlockPair(23);
    }

    void UnlockPair(short first)
    {
        UnlockGirl(first);
        UnlockGirl((short)(first + 1));
    }

    void UnlockGirl(short id)
    {
        if (IsUnlocked(id)) return;
        unlockedGirls.Add(id);
        if (!Universe.GirlList.TryGetValue(id, out var row) || row.GirlName == Balance.GirlName.Velvora) return;
        GameState.RegisterUpdate(row);
        if (row is { Love: 0, Hearts: 0 } && !WasGirlUnlockedAllTime(row)) Announce(row);
        if (row.Object.Find<Group>("Unlocked") is { } face)
        {
            face.Alpha = 0;
            newFaces.Add(face);
            if (_loadedAssets) row.LoadAssets(fastLoad: false, setWhenLoaded: false);
        }
        ShowRow(row);
        Utilities.SendGirlUnlockedEvent(row.GirlName);
        UpdateGirlsUnlocked(row);
        Translations.UpdateGirlNames();
    }

    static IEnumerable<Girl> Unlocked() =>
        unlockedGirls.Select(static id => Universe.GirlList.GetValueOrDefault(id)).OfType<Girl>().Where(static g => g.GirlName != Balance.GirlName.Velvora);

    static void ShowRow(Girl row)
    {
        row.Object.Show("Unlocked", true);
        row.Object.Show("Name", true);
        foreach (var name in Girl.OtherWays.Concat(["Requirement", "Currently Unavailable", "Lock"])) row.Object.Show(name, false);
        row.Object.Get<Button>()?.Interactable = false;
        row.Object.Find<Button>("Unlocked")?.Interactable = true;
    }

    void Announce(Girl row)
    {
        if (row.GirlName == Balance.GirlName.Zerad && !Universe.PES)
            Notifications.AddNotification(Notifications.NotificationType.Message, "achievements_407_0", "You unlocked Generica!");
        else if (row.GirlName != Balance.GirlName.Dadive)
            Notifications.AddNotification(Notifications.NotificationType.Message, "everything_else_106_0", "You unlocked {0}", Translations.TranslateGirlName(row.GirlName));
        AddNotificationToGirlTab(row);
        Utilities.SendAnalytic(Utilities.AnalyticType.Unlock, row.SaveKey);
    }

    /// <summary>New faces appear within a second.</summary>
    void FadeIn()
    {
        for (var i = newFaces.Count - 1; i >= 0; i--)
        {
            var face = newFaces[i];
            if (!face.Exists)
            {
                newFaces.RemoveAt(i);
                continue;
            }
            if (face.Alpha == 0 && face.Object.Parent?.Get<Girl>() is { Hearts: 0, Love: 0 } girl) RowLook.Celebrate(girl.Object);
            face.Alpha = Math.Min(1, face.Alpha + Math.Max(0.001f, Time.Delta));
            if (face.Alpha < 1) continue;
            newFaces.RemoveAt(i);
            // Her card rises to the pointer: the locked one would be seen under it.
            face.Object.Parent?.Get<Image>()?.Enabled = false;
        }
    }

    static bool WasGirlUnlocked(Balance.GirlName name) => !Universe.PES && name != Balance.GirlName.Unknown && Bits("GirlsUnlocked", ref _girlsUnlocked)[(int)name];

    public static bool WasGirlUnlockedAllTime(Girl? girl) =>
        girl != null && girl.GirlName != Balance.GirlName.Unknown && Bits("GirlsPreviouslyUnlocked", ref _girlsUnlockedAllTime)[(int)girl.GirlName];

    static void UpdateGirlsUnlocked(Girl girl)
    {
        Mark("GirlsUnlocked", ref _girlsUnlocked, girl.GirlName);
        Mark("GirlsPreviouslyUnlocked", ref _girlsUnlockedAllTime, girl.GirlName);
    }

    static AutoResizeBitArray Bits(string key, ref AutoResizeBitArray? cache) =>
        cache ??= AutoResizeBitArray.FromBase64(PlayerPrefs.GetString(key)) ?? new AutoResizeBitArray(Girl.ActiveGirls.Count);

    static void Mark(string key, ref AutoResizeBitArray? cache, Balance.GirlName girl)
    {
        if (girl == Balance.GirlName.Unknown) return;
        var bits = Bits(key, ref cache);
        if (bits[(int)girl]) return;
        bits[(int)girl] = true;
        PlayerPrefs.SetString(key, bits.ToBase64());
    }
}
