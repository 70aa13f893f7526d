namespace Swoonly.Game;

/// <summary>
/// What items of the inventory bring, collected and then applied in one step: who looks at the owned items in between must never
/// find half of them missing.
/// </summary>
sealed class ItemEffects
{
    readonly HashSet<string> owned = [];
    readonly Dictionary<Balance.GirlName, Requirement.OutfitType> outfits = [];

    /// <summary>Outfit packs for every girl.</summary>
    public Requirement.OutfitType Packs { get; set; }

    /// <summary>Jobs that may open now.</summary>
    public Requirement.JobType Jobs { get; set; }
    public bool UnlocksGirls { get; set; }
    public bool ChangesWardrobe { get; set; }
    public bool ChangesAchievements { get; set; }

    /// <summary>What can wait until everything is owned.</summary>
    public List<Action> Afterwards { get; } = [];

    public void Own(params IEnumerable<string> names) => owned.UnionWith(names.Select(static n => n.ToLowerInvariant()));
    public void Own(params IEnumerable<KorvaneInventory.KorvaneItem> items) => Own(items.Select(static i => i.ToString()));
    public void Dress(Balance.GirlName girl, Requirement.OutfitType with) => outfits[girl] = outfits.GetValueOrDefault(girl) | with;

    /// <summary>Adds to what the player has.</summary>
    public void Add()
    {
        KorvaneInventory.AwardItems([.. owned]);
        KorvaneInventory.InventoryObjects |= Packs;
        Apply();
    }

    /// <summary>Puts this in the place of what the player had.</summary>
    public void Replace()
    {
        KorvaneInventory.InventoryObjects = Packs;
        KorvaneInventory.ReplaceAwardedItems(owned);
        Apply();
    }

    void Apply()
    {
        KorvaneInventory.KeepOutfitPacks();
        foreach (var (girl, with) in outfits)
            if (Girl.FindGirl(girl) is { } met) met.LifetimeOutfits |= with;
        if (UnlocksGirls) GameState.GetGirlScreen()?.UnlockGirls();
        if (Jobs != Requirement.JobType.None)
            foreach (var job in Job2.ActiveJobs.Where(j => Jobs.HasFlag(j.JobType))) job.CheckLock();
        if (ChangesWardrobe) GameState.currentState?.Object.Find<Skills>("Stats/Stats")?.InitCustomizationPage(0);
        if (ChangesAchievements) GameState.GetAchievements()?.Rebuild();
        foreach (var action in Afterwards) action();
    }
}
