using System.Diagnostics.CodeAnalysis;

namespace Swoonly.Game;

/// <summary>Prizes for tickets: girls, outfits and pictures of past seasons.</summary>
public sealed partial class TicketBooth : Component
{
    readonly List<TicketBoothPrizeItem> cards = [];

    /// <summary>By their word, in the order of the catalog.</summary>
    Dictionary<string, List<Store2.KorvaneItem>> _prizeItems = [];
    string _currentCategory = "";
    float age;

    public SceneObject? _prizeItemContainer { get; set; }
    public Text? _ticketQtyText { get; set; }
    public SceneObject? _purchaseCelebration { get; set; }

    /// <summary>Lies over the booth while the backend is asked.</summary>
    public SceneObject Waiting { get; set; } = null!;

    /// <summary>Their names contain the word of their category.</summary>
    public List<Button> _categoryButtons { get; set; } = [];
    public Color _buttonHighlightColor { get; set; } = Color.White;

    /// <summary>Fetched while the player looks at the girls: the cards of the pictures would be white for a moment.</summary>
    internal Bundle? Pictures { get; private set; }

    public static bool TryGetTicketBoothItem(string itemId, [NotNullWhen(true)] out Store2.KorvaneItem? item)
    {
        item = Find(i => i.Id.EndsWith(itemId, StringComparison.OrdinalIgnoreCase));
        return item != null;
    }

    /// <summary>Null while the booth has no such dress for her.</summary>
    public static Store2.KorvaneItem? FindOutfit(Balance.GirlName girl, Requirement.OutfitType outfit) => Find(i =>
        Utilities.TryParseGirlAndOutfitFromItem(i.Key, out var who, out var what)
            && Utilities.GetOutfitTypeEnum(what) == outfit && who.Equals(girl.ToString(), StringComparison.OrdinalIgnoreCase));

    static Store2.KorvaneItem? Find(Predicate<Store2.KorvaneItem> which) =>
        PesEventCenterManager.Current is { IsInitialized: true, TicketBoothDisabled: false } ? Array.Find(Store2.TicketBoothItems ?? [], which) : null;

    /// <summary>A season's goals count what was won here.</summary>
    public static void RefreshPesGoals()
    {
        if (Universe.PES) GameState.currentState?.Object.Find<Goals>("Goals")?.RefreshGoalRewards();
    }

    public void Show()
    {
        PesEventCenterManager.Current?.SetNotificationState(PesEventCenterDisplay.TicketBooth, false);
        PlayerResources.OnTicketsChanged -= ShowTickets;
        PlayerResources.OnTicketsChanged += ShowTickets;
        ShowTickets(PlayerResources.Tickets);
        Waiting.Active = false;
        Object.Active = true;
        LoadPrizes();
    }

    public void Hide() => Object.Active = false;

    public void ShowWithDeeplink(string itemId)
    {
        Show();
        var category = CategoryOf(itemId);
        if (!_prizeItems.ContainsKey(category))
        {
            Log.Error($"[TicketBooth] Deeplink failed: Invalid or missing category for Item ID {itemId}");
            return;
        }
        FilterPrizeList(category);
        Run(PointAt(itemId));
    }

    /// <summary>Also what the category buttons do.</summary>
    public void FilterPrizeList(string category)
    {
        _currentCategory = category;
        if (!_prizeItems.TryGetValue(category, out var prizes))
        {
            Log.Error($"[TicketBooth] No prize items found for category: {category}");
            return;
        }
        foreach (var button in _categoryButtons)
            button.Object.Get<Image>()?.Tint = button.Object.Name.Contains(category, StringComparison.OrdinalIgnoreCase) ? _buttonHighlightColor : Color.White;

        while (cards.Count < prizes.Count) cards.Add(Scenes.Template("prize-card")!.CopyTo(_prizeItemContainer, "prize").Get<TicketBoothPrizeItem>()!);
        foreach (var card in cards) card.Hide();
        var highest = prizes.Max(static p => p.Price);
        foreach (var (card, prize) in cards.Zip(InOrder(prizes, category)))
            card.Show(prize, category, this, 100f * (highest - prize.Price) / highest);
        _prizeItemContainer?.GetAbove<ScrollView>()?.Scrolled = new(0, 1);
    }

    /// <summary>The featured girl, then what the player could use; what he owns comes last.</summary>
    static IEnumerable<Store2.KorvaneItem> InOrder(List<Store2.KorvaneItem> prizes, string category)
    {
        return prizes.OrderBy(static p => p != PesEventCenterManager.Current?.FeaturedGirl)
            .ThenBy(p => IsItemOwned(p, category))
            .ThenBy(p => category == "outfit" && !IsForFriend(p))
            .ThenBy(SortKey, StringComparer.Ordinal);

        // Wedding dresses come last.
        string SortKey(Store2.KorvaneItem prize) => category != "outfit" ? prize.Price.ToString("D10", CultureInfo.InvariantCulture)
            : Utilities.TryParseGirlAndOutfitFromItem(prize.Key, out _, out var outfit) && outfit == "deluxe" ? "wedding" : outfit;
    }

    /// <summary>Dresses for girls whom the player has met.</summary>
    static bool IsForFriend(Store2.KorvaneItem dress) =>
        Utilities.TryParseGirlAndOutfitFromItem(dress.Key, out var girl, out _) && Girls.IsUnlocked(Utilities.GirlFromString(girl));

    public static bool IsItemOwned(Store2.KorvaneItem item, string category)
    {
        var key = item.Key;
        switch (category)
        {
            case "girl": return KorvaneInventory.HasItem(item.Id);
            case "pinup": return KorvaneInventory.HasItem(key) || (PinupOf(key) is { } number && Album.IsPinupUnlocked(number));
            case "outfit":
                if (Utilities.TryParseGirlAndOutfitFromItem(key, out var girl, out var outfit) && Universe.TryGetGirlFromKorvaneItemId(girl, out var model))
                    return Utilities.DoesGirlHaveOutfit(model.GirlName, Utilities.GetOutfitTypeEnum(outfit));
                Log.Error($"[TicketBooth] Unable to parse girl or outfit from Id: {key}");
                return false;
            default:
                Log.Error($"[TicketBooth] Unknown category: {category}");
                return false;
        }
    }

    /// <summary>"pinup_27" is a picture by its number.</summary>
    internal static int? PinupOf(string key) => int.TryParse(key[(key.LastIndexOf('_') + 1)..], CultureInfo.InvariantCulture, out var number) ? number : null;

    public static string GetOutfitDisplayName(string outfitName) => outfitName switch
    {
        "animated" => Translations.GetTranslation("the_rest_gifts_10", "Animated Outfit"),
        "deluxe" => Translations.GetTranslation("the_rest_gifts_6", "DX Wedding Dress"),
        "unique" => Translations.GetTranslation("the_rest_gifts_4", "Unique Outfit"),
        "bunny" => Translations.GetTranslation("the_rest_gifts_8", "Bunny Outfit"),
        "valentine" => Translations.GetTranslation("the_rest_gifts_7", "Valentine's Outfit"),
        "fantasy" => Translations.GetTranslation("the_rest_gifts_11", "Fantasy Outfit"),
        _ => outfitName,
    };

    protected override void OnStart()
    {
        foreach (var button in _categoryButtons) button.Clicked.Add(() => FilterPrizeList(_prizeItems.Keys.FirstOrDefault(word => button.Object.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) ?? ""));
    }

    /// <summary>Like a <see cref="LiveText"/>: a prize may also come from elsewhere.</summary>
    protected override void OnFrame()
    {
        age += Time.RealDelta;
        if (age < 1) return;
        age = 0;
        if (cards.Exists(c => c.IsActive && c.IsOwned != IsItemOwned(c.KorvaneItem!, _currentCategory))) FilterPrizeList(_currentCategory);
    }

    protected override void OnEnabled() => GameState.AssetManager?.GetBundle(Album.PromotionBundle, downloadWithoutPrompt: true, bundle =>
    {
        if (!Object.IsShown || Pictures != null) GameState.AssetManager?.UnloadBundle(bundle);
        else
        {
            Pictures = bundle;
            if (_currentCategory == "pinup") FilterPrizeList(_currentCategory);
        }
    });

    // However it was closed.
    protected override void OnDisabled()
    {
        PlayerResources.OnTicketsChanged -= ShowTickets;
        GameState.AssetManager?.UnloadBundle(Pictures);
        Pictures = null;
    }

    void LoadPrizes()
    {
        if (!Store2.IsTicketBoothReady)
        {
            Log.Warning("[TicketBooth] TicketBoothItems not ready. Skipping LoadPrizes.");
            return;
        }
        if (_prizeItems.Count == 0)
            _prizeItems = Store2.TicketBoothItems!.GroupBy(static i => CategoryOf(i.Id)).Where(static g => g.Key.Length > 0).ToDictionary(static g => g.Key, static g => g.ToList());
        foreach (var button in _categoryButtons) button.Object.Active = _prizeItems.Keys.Any(word => button.Object.Name.Contains(word, StringComparison.OrdinalIgnoreCase));
        FilterPrizeList(_prizeItems.Keys.First());
    }

    void ShowTickets(int count) => _ticketQtyText?.Value = Translations.Number(count);

    IEnumerator PointAt(string itemId)
    {
        yield return Wait.EndOfFrame;
        if (cards.Find(c => c.IsActive && c.KorvaneItem?.Id == itemId) is not { } card)
        {
            Log.Warning($"[TicketBooth] Deeplink item {itemId} not found active in the current category pool.");
            yield break;
        }
        _prizeItemContainer?.GetAbove<ScrollView>()?.Show(card.Object, margin: 40);
        card.StartHighlightPulse(pulseCount: 3, speed: 8);
    }

    /// <summary>"ca.quenlow.swoonly.pes.girl.yuki" is a girl.</summary>
    static string CategoryOf(string itemId)
    {
        const string start = "pes.";
        var from = itemId.IndexOf(start, StringComparison.Ordinal);
        if (from < 0) return "";
        var rest = itemId[(from + start.Length)..];
        return rest.IndexOf('.') is > 0 and var dot ? rest[..dot] : "";
    }
}
