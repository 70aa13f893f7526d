namespace Swoonly.Game;

/// <summary>What tells of a sale.</summary>
public sealed partial class Store2
{
    const string AnnouncedSale = "GameStateLastCatalog";

    /// <summary>The name that its items carry, empty without a sale, null before the first catalog.</summary>
    static string? saleOnShow;

    static bool KnowsTheStore => GameState.TimeMultiplier.Value > 1 || IntroScreen.TutorialState > IntroScreen.State.AllActive;

    /// <summary>A sign stands on the girls' screen as long as there is a sale, and the store's button has a badge once. Not before the player knows the store.</summary>
    public static void AnnounceSale()
    {
        if (saleOnShow == null) return;
        var isSeen = saleOnShow.Length > 0 && KnowsTheStore;
        GameState.GetGirlScreen()?.Object.Show("Sale", isSeen);
        if (saleOnShow.Length == 0)
        {
            GameState.HideStoreNotification();
            // The next one may have the same name.
            PlayerPrefs.DeleteKey(AnnouncedSale, ignorePes: true);
        }
        else if (isSeen && PlayerPrefs.GetString(AnnouncedSale, ignorePes: true) != saleOnShow)
        {
            if (GameState.GetStore()?.Object.Get<StoreUI>() is not { IsSaleInSight: true }) GameState.ShowStoreNotification();
            PlayerPrefs.SetString(AnnouncedSale, saleOnShow, ignorePes: true);
        }
    }

    /// <summary>Whoever stands before it needs neither badge nor popup any more.</summary>
    internal static void FollowSale()
    {
        GameState.HideStoreNotification();
        if (saleOnShow is { Length: > 0 }) EventDataResolver.CountAsSeen(EventsPopup.NewcomerSale);
    }

    /// <summary>Lies on the store's button and tells how long the sale lasts.</summary>
    static SceneObject? SaleTag => GameState.FindChild("Bottom UI/StoreBTN/Sale Countdown");

    public static void SetSaleCountdown(bool active) => SaleTag?.Active = active;

    public void DisableSaleTags()
    {
        UpdateDiamondsSaleBanner(false);
        GameState.FindChild("Store Revamp/Content/Currency Content/Sale/Countdown")?.Active = false;
        SetSaleCountdown(false);
        saleOnShow = "";
        AnnounceSale();
    }

    /// <summary>Says until when, if the sale has an end. In a season it stands below the tabs of the two kinds of money.</summary>
    public void UpdateDiamondsSaleBanner(bool active)
    {
        if (GameState.FindChild("Store Revamp/Content/Currency Content/Sale") is not { } banner) return;
        var hasEnd = SaleTag is { Active: true };
        banner.Active = active;
        banner.Show("Countdown", active && hasEnd);
        banner.Show("No Countdown", active && !hasEnd);
    }
}
