namespace Swoonly.Game;

/// <summary>How she looks. Everybody is put together from the art kit, so there is nothing to wait for.</summary>
public sealed partial class Girl
{
    /// <summary>Who does not like the player yet is guarded, no more: she talks to him, after all.</summary>
    static readonly Dictionary<SpriteType, string> MoodNames = new()
    {
        [SpriteType.Happy] = "happy", [SpriteType.Harrassed] = "harrassed", [SpriteType.LikesYou] = "likesyou", [SpriteType.LikesYouLots] = "likesyouLOTS", [SpriteType.Mad] = "huff",
        [SpriteType.Tickled] = "tickled", [SpriteType.Scenario] = "sulk", [SpriteType.Sick] = "sick", [SpriteType.Furious] = "mad",
    };

    /// <summary>The kit's names of outfits.</summary>
    static readonly Dictionary<Requirement.OutfitType, string> KitOutfits = new()
    {
        [Requirement.OutfitType.BathingSuit] = "bathing", [Requirement.OutfitType.SchoolUniform] = "university", [Requirement.OutfitType.Christmas] = "winter", [Requirement.OutfitType.Valentine] = "valentine",
        [Requirement.OutfitType.Fantasy] = "fantasy", [Requirement.OutfitType.Monster] = "monster", [Requirement.OutfitType.Bunny] = "bunny", [Requirement.OutfitType.DiamondRing] = "wedding",
        [Requirement.OutfitType.DeluxeWedding] = "deluxe-wedding", [Requirement.OutfitType.Unique] = "unique", [Requirement.OutfitType.Animated] = "animated",
    };

    /// <summary>Three of them turn out to be human in the end, and hardly notice.</summary>
    static readonly Balance.GirlName[] BecomeHuman = [Balance.GirlName.Bearverly, Balance.GirlName.Alpha, Balance.GirlName.Generica];

    /// <summary>Didad has two, and changes between them when she is touched.</summary>
    public bool IsInSecondPose { get; set; }

    bool IsHuman => !Universe.PES && (Clothing == Requirement.OutfitType.Human || (IsLover && BecomeHuman.Contains(GirlName)));

    /// <summary>Until the player has paid for what he did to her.</summary>
    internal bool IsInHospital => GirlName == Balance.GirlName.Dadive && Love == 0 && !Universe.PES;

    string Recipe =>
        IsInHospital ? $"{GirlName}+extras=freckles plasters" : IsHuman ? $"{GirlName}-human" : IsInSecondPose ? $"{GirlName}+left=up+right=up" : GirlName + Look;
    string Look => Universe.PES && Data.Looks is { Length: > 0 } looks ? looks[Math.Min(GameState.Timeline.Value, looks.Length - 1)].TrimStart('-') : "";
    string Outfit => KitOutfits.GetValueOrDefault(Clothing, "own");

    /// <summary>Whether anybody has drawn her in it.</summary>
    internal static bool CanWear(Balance.GirlName girl, Requirement.OutfitType outfit) =>
        outfit == Requirement.OutfitType.None || KitOutfits.ContainsKey(outfit) || (outfit == Requirement.OutfitType.Human && Skeleton.Person($"{girl}-human") != null);

    public static string SpriteTypeToName(SpriteType type) => MoodNames.GetValueOrDefault(type, "neutral");

    /// <summary>Alive, for the girl screen.</summary>
    public Skeleton? GetSkeleton(SpriteType type) => Skeleton.Person(Recipe, SpriteTypeToName(type), Outfit);

    /// <summary>Still, for cards and dialogs.</summary>
    public Sprite? GetPicture(SpriteType type, PersonFrame frame) => Sprite.Person(Recipe, SpriteTypeToName(type), Outfit, frame);

    /// <summary>Anybody, also who was never met.</summary>
    public static Sprite? GetPortrait(Balance.GirlName girl, PersonFrame frame, Requirement.OutfitType outfit = Requirement.OutfitType.None) =>
        Sprite.Person(girl.ToString(), "happy", KitOutfits.GetValueOrDefault(outfit, "own"), frame);

    /// <summary>Makes her row ready once she can be met.</summary>
    /// <param name="fastLoad">There is nothing to wait for.</param>
    /// <param name="setWhenLoaded">Shows her, and the group of the list that she belongs to.</param>
    public void LoadAssets(bool fastLoad, bool setWhenLoaded)
    {
        if (IsKaijuGirl(GirlName)) LifetimeOutfits |= ItemGrant.OutfitsOf(GirlName);
        if (GirlName == Balance.GirlName.Velvora) return;
        if (Girls.IsUnlocked(Data.Id)) Object.Find<Button>("Unlocked")?.Interactable = true;
        if (!setWhenLoaded || GameState.GetGirlScreen() is not { } screen) return;
        screen.SetGirl(this);
        if (!Universe.PES) screen.ShowGroupOf(this);
    }
}
