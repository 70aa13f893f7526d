namespace Swoonly.Game;

/// <summary>One girl as the player knows her: how she feels, what she was given, what she wears.</summary>
public sealed partial class Girl : Component, IUpdateable
{
    const int Slots = 4;
    const int Nameless = 100;

    /// <summary>By her name's value; who is not there is null.</summary>
    public static List<Girl?> ActiveGirls { get; } = [];

    public static Balance.GirlName LastGirl { get; set; } = Balance.GirlName.Unknown;
    public static Balance.GirlName PrevGirl { get; set; } = Balance.GirlName.Unknown;

    int love;
    long hearts;
    bool fullyLoaded;

    public Balance.GirlName GirlName { get; set; } = Balance.GirlName.Unknown;
    public GirlModel Data { get; set; } = null!;
    public Sprite? LoverIcon { get; set; }
    public Sprite? Portrait { get; set; }

    /// <summary>Counted towards what the next level asks for, by the place of the requirement.</summary>
    public int[] GiftCount { get; private set; } = new int[Slots];
    public int[] DateCount { get; private set; } = new int[Slots];

    /// <summary>At this level.</summary>
    public Requirement.DateType ReceivedDates { get; private set; }
    public Requirement.DateType LifetimeDates { get; private set; }
    public Requirement.OutfitType LifetimeOutfits { get; internal set; }

    // Seconds of game time until a button of the girl screen can be used again.
    public float TalkCooldown { get; set; }
    public float TalkCooldownLength { get; set; }
    public float PokeCooldown { get; set; }
    public float PokeCooldownLength { get; set; }
    public float GiftCooldown { get; set; }
    public float GiftCooldownLength { get; set; }
    public float DateCooldown { get; set; }
    public float DateCooldownLength { get; set; }

    public int[] DateOffsets => Data.DateOffsets ?? new int[Slots];

    internal static void StartRun()
    {
        ActiveGirls.Clear();
        LastGirl = PrevGirl = Balance.GirlName.Unknown;
    }

    public static Girl? FindGirl(Balance.GirlName girl) => girl >= 0 ? ActiveGirls.ElementAtOrDefault((int)girl) : null;
    public static Girl? FindGirl(short id) => ActiveGirls.Find(g => g?.Data.Id == id);
    public static int GetLove(Balance.GirlName name) => FindGirl(name)?.Love ?? 0;

    /// <summary>Takes everybody of the list into the registry and reads what is saved of her.</summary>
    public static void Init()
    {
        ActiveGirls.Clear();
        LastGirl = PrevGirl = Balance.GirlName.Unknown;
        foreach (var girl in GameState.GetGirlScreen()?.Rows ?? [])
        {
            if (girl.GirlName == Balance.GirlName.Velvora) continue;
            var index = girl.GirlName >= 0 ? (int)girl.GirlName : girl.Data.Id + Nameless;
            girl.LoadState();
            while (ActiveGirls.Count <= index) ActiveGirls.Add(null);
            ActiveGirls[index] = girl;
            if (girl.Clothing is Requirement.OutfitType.Nude or Requirement.OutfitType.Lingerie) girl.RequestClothing(Requirement.OutfitType.None);
        }
        foreach (var girl in ActiveGirls.ToArray())
            if (girl is { GirlName: not Balance.GirlName.Unknown }) Achievements.TriggerLoveAchievement(girl.GirlName);
        Translations.UpdateGirlNames();
    }

    public static void Reset(bool keepClothing)
    {
        if (keepClothing)
            foreach (var girl in ActiveGirls.OfType<Girl>())
            {
                Utilities.StoreOutfits(girl.SaveKey, girl.LifetimeOutfits);
                girl.clothing = Requirement.OutfitType.None;
                girl.love = (int)LoveLevel.Adversary;
            }
        ActiveGirls.Clear();
    }

    public string GetAnalyticsId() => $"girl_{Data.Id}";

    /// <summary>For events that pay a new girl.</summary>
    public void SetLTECallback() { }
}
