namespace Swoonly.Game;

/// <summary>What her row says while she can't be met: what it takes, and where she can be had at once.</summary>
public sealed partial class Girl
{
    /// <summary>Parts of her row besides the condition.</summary>
    internal static readonly string[] OtherWays = ["Store Button", "Store Requirement", "Ticketbooth Requirement", "Ticketbooth Button", "Season Button"];

    /// <summary>Offers that bring several girls at once.</summary>
    public static IReadOnlyDictionary<string, Balance.GirlName[]> BundleGirlMap { get; } = new Dictionary<string, Balance.GirlName[]>
    {
        ["kaiju"] = [Balance.GirlName.Liz, Balance.GirlName.Mortha, Balance.GirlName.Sephia],
    };

    /// <summary>Won or bought, but her chat must end first.</summary>
    public static bool WaitingOnFlingCompletion(Balance.GirlName girl) =>
        girl is Balance.GirlName.Brie or Balance.GirlName.Riraz ? KorvaneInventory.HasItem(girl.ToString()) : Cellphone.IsWonOrBought(girl);

    public static bool IsGirlInStore(Balance.GirlName girl) => IsOffered(girl switch
    {
        Balance.GirlName.Mortha or Balance.GirlName.Sephia or Balance.GirlName.Liz => "kaiju",
        Balance.GirlName.Jelle or Balance.GirlName.Quillzone => "monsters1",
        Balance.GirlName.Bonchovy or Balance.GirlName.Spectrum => "monsters2",
        _ => $".{girl.ToLowerFriendlyString()}.",
    });

    public static bool IsMonsterGirlAndInStore(Balance.GirlName girl) => girl switch
    {
        Balance.GirlName.Jelle or Balance.GirlName.Quillzone => IsOffered("monsters1"),
        Balance.GirlName.Bonchovy or Balance.GirlName.Spectrum => IsOffered("monsters2"),
        Balance.GirlName.Cassia or Balance.GirlName.Nightingale => IsOffered(girl.ToLowerFriendlyString()),
        _ => false,
    };

    public static bool IsPhoneGirlAndInStore(Balance.GirlName girl) => IsPhoneGirl(girl) && IsOffered(girl.ToLowerFriendlyString() + ".");
    public static bool IsLteGirlAndInStore(Balance.GirlName girl) => IsLteGirl(girl) && IsOffered(girl.ToLowerFriendlyString() + ".");

    public static bool IsValueBundleGirlAndInStore(Balance.GirlName girl) =>
        IsDlcGirl(girl) && (IsOffered(girl.ToLowerFriendlyString()) || BundleGirlMap.Any(b => IsOffered(b.Key) && b.Value.Contains(girl)));

    static bool IsOffered(string word) => KorvaneInventory.Promotion.Contains(word, StringComparison.Ordinal);

    /// <summary>Marks who can be found in the store or in the ticket booth.</summary>
    public static void InitDeeplinking()
    {
        if (GameState.currentState == null || Universe.PES || KorvaneInventory.Promotion.Length == 0) return;
        if (IntroScreen.TutorialState < IntroScreen.State.AllActive && GameState.TimeMultiplier.Value == 1) return;
        Utilities.CheckCachedServerTime(static valid =>
        {
            if (!valid) return;
            foreach (var girl in ActiveGirls.OfType<Girl>()) girl.ShowWhereToFindHer();
        });
    }

    void ShowWhereToFindHer()
    {
        foreach (var sign in OtherWays) Object.Show(sign, false);
        var isLocked = !Girls.IsUnlocked(Data.Id);
        Object.Show("Requirement", isLocked);
        if (!isLocked) return;
        // Three of them come with one purchase, the later two by and by.
        var isOwned = GirlName is Balance.GirlName.Sephia or Balance.GirlName.Liz && KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Mortha);
        if (WaitingOnFlingCompletion(GirlName)) Object.Write("Requirement", Translations.GetChatRequirement(GirlName));
        else if (!isOwned && IsGirlInStore(GirlName)) SendToStore();
        else if (!isOwned && IsLteGirl(GirlName) && !TaskManager.HasGirlBeenAvailableThroughLteBefore(Data.Id)) Object.Write("Requirement", Translations.GetTranslation("text_coming_soon_exclaim", "Coming Soon!"));
        else if (TicketBooth.TryGetTicketBoothItem($"girl.{GirlName}", out var prize)) SendToTicketBooth(prize);
        else if (IsSeasonPrize) SendToSeason();
    }

    void SendToStore()
    {
        Object.Find<Button>("Store Button").Rebind(OpenStore);
        Object.Show("Store Button", true);
        // The event that runs gives her for nothing: that stays the first thing to read.
        if (TaskManager.RewardsOfCurrentEvent().Contains(Data.Id)) return;
        Object.Write("Store Requirement", Translations.GetStoreRequirement(GirlName));
        Object.Show("Store Requirement", true);
        Object.Show("Requirement", false);
    }

    void SendToTicketBooth(Store2.KorvaneItem prize)
    {
        Object.Write("Ticketbooth Requirement", Translations.Format("the_rest_ticketbooth_26", "{0} available in the Ticket Booth!", Translations.TranslateGirlName(GirlName)));
        Object.Write("Ticketbooth Button/Tickets", Translations.Number(prize.Price));
        Object.Find<Button>("Ticketbooth Button").Rebind(() => PesEventCenterManager.ShowTicketBoothDeeplink(prize.Id));
        Object.Show("Ticketbooth Requirement", true);
        Object.Show("Ticketbooth Button", true);
        Object.Show("Requirement", false);
    }

    /// <summary>Where her row in the list leads too: the store, or the ticket booth.</summary>
    internal void ShowOffer()
    {
        if (!IsPESGirl(GirlName)) OpenStore();
        else if (TicketBooth.TryGetTicketBoothItem($"girl.{GirlName}", out var prize)) PesEventCenterManager.ShowTicketBoothDeeplink(prize.Id);
        else TicketBooth.ShowError();
    }

    /// <summary>The shelf on which she stands.</summary>
    internal void OpenStore()
    {
        var panels = PanelScript.Current;
        var shelf = Store2.ShelfOf(GirlName);
        var tab = shelf switch
        {
            Store2.Shelf.Value => "Value Bundles",
            Store2.Shelf.Phone => "Phone Flings",
            _ => "LTE",
        };
        if (shelf == Store2.Shelf.Value) panels?.ClickValueBundles();
        else if (shelf == Store2.Shelf.Phone) panels?.ClickPhoneBundles();
        else panels?.ClickLTEBundles();
        GameState.GetStore()?.ScrollToGirl(GirlName.ToFriendlyString(), IsMonsterGirl(GirlName), shelf == Store2.Shelf.Value, tab);
    }
}
