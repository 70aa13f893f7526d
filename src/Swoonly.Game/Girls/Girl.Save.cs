namespace Swoonly.Game;

public sealed partial class Girl
{
    static readonly Requirement.DateType[] AlbumOrder = [Requirement.DateType.Beach, Requirement.DateType.MoonlightStroll, Requirement.DateType.MovieTheater, Requirement.DateType.Sightseeing];

    /// <summary>More than any level asks for, and so few that the hearts of all girls can be added up.</summary>
    const long MostHearts = 1L << 53;

    string? girlHeartString;

    public string SaveKey => GirlName != Balance.GirlName.Unknown ? GirlName.ToFriendlyString() : Data?.Name ?? "Unknown";

    string Key(string field) => $"Girl{SaveKey}{field}";

    /// <summary>Once for this row.</summary>
    public void LoadState()
    {
        if (fullyLoaded) return;
        fullyLoaded = true;
        DisplayFollowUp = false;
        love = PlayerPrefs.GetInt(Key("Love"));
        hearts = Math.Clamp(PlayerPrefs.GetLong(Key("Hearts")), 0, MostHearts);
        var converted = LoadCounters("GiftCount", GiftCount) | LoadCounters("DateCount", DateCount);
        ReceivedDates = (Requirement.DateType)PlayerPrefs.GetInt(Key("Dates"));
        LifetimeDates = (Requirement.DateType)PlayerPrefs.GetInt(Key("LifeDates"));
        LifetimeOutfits = Utilities.SavedOutfits(GirlName, SaveKey);
        clothing = LoadClothing();
        FillAlbum();
        SetIcon();
        if (!converted) return;
        StoreState();
        GameState.currentState?.QueueSave();
    }

    Requirement.OutfitType LoadClothing()
    {
        var saved = (Requirement.OutfitType)PlayerPrefs.GetInt(Key("Clothing"));
        if (LifetimeOutfits.HasFlag(saved)) return saved;
        // Older games knew two outfits by other numbers.
        if (saved == Requirement.OutfitType.Monster) return Requirement.OutfitType.None;
        return GirlName == Balance.GirlName.Suzu && saved == Requirement.OutfitType.Unique ? Requirement.OutfitType.Animated : saved;
    }

    /// <summary>There was one counter for all slots once.</summary>
    bool LoadCounters(string name, int[] slots)
    {
        var old = Key(name);
        var isOld = PlayerPrefs.HasKey(old);
        for (var i = 0; i < Slots; i++) slots[i] = Math.Max(0, PlayerPrefs.GetInt(isOld ? old : $"{old}{i + 1}"));
        if (isOld) PlayerPrefs.DeleteKey(old);
        return isOld;
    }

    void FillAlbum()
    {
        foreach (var date in AlbumOrder)
            if (LifetimeDates.HasFlag(date)) Album.Add(date, this);
        if (love > 0 || hearts > 0) Album.Add(Data, 0);
        if (love > 3) Album.Add(Data, 1);
        if (love > 6) Album.Add(Data, 2);
        if (love > 8) Album.Add(Data, 3);
    }

    public void StoreState()
    {
        PlayerPrefs.SetInt(Key("Love"), Love);
        PlayerPrefs.SetLong(Key("Hearts"), Hearts);
        for (var i = 0; i < Slots; i++)
        {
            PlayerPrefs.SetInt(Key($"GiftCount{i + 1}"), GiftCount[i]);
            PlayerPrefs.SetInt(Key($"DateCount{i + 1}"), DateCount[i]);
        }
        PlayerPrefs.SetInt(Key("Dates"), (int)ReceivedDates);
        PlayerPrefs.SetInt(Key("Clothing"), (int)Clothing);
        PlayerPrefs.SetInt(Key("LifeDates"), (int)LifetimeDates);
        Utilities.StoreOutfits(SaveKey, LifetimeOutfits);
    }

    /// <summary>Every heart comes by here.</summary>
    public void StoreStateFast() => PlayerPrefs.SetLong(girlHeartString ??= Key("Hearts"), hearts);

    /// <summary>Of the save; the object ends with its scene.</summary>
    public void ClearState(bool keepClothing)
    {
        PlayerPrefs.DeleteKey(Key("Hearts"), isLong: true);
        string[] fields = ["Love", "GiftCount1", "GiftCount2", "GiftCount3", "GiftCount4", "DateCount1", "DateCount2", "DateCount3", "DateCount4", "GiftCount", "DateCount", "Dates", "Clothing", "LifeDates"];
        foreach (var field in fields) PlayerPrefs.DeleteKey(Key(field));
        if (keepClothing) return;
        // Outfits were gifts once, and older saves have them there.
        PlayerPrefs.DeleteKey(Key("LifeGifts"));
        Utilities.StoreOutfits(SaveKey, Requirement.OutfitType.None);
    }

    /// <summary>In a run that begins with her she needs no introduction.</summary>
    internal void StoreMet() => PlayerPrefs.SetLong(Key("Hearts"), 1);

    public void SaveCurrentTime() { }
}
