namespace Swoonly.Game;

/// <summary>Sells a while without ads.</summary>
public sealed class RemoveAdsOffer : Component
{
    /// <summary>The end of its id in the catalog.</summary>
    public const string Item = ".removeadsbundle1";

    internal static readonly BundleContents Contents = new(Item, StringComparison.OrdinalIgnoreCase,
        new("timeblock", "TimeBlock Label", 1, static count => Translations.TimeBlocks(count)),
        new("diamond", "Diamonds Label", 10, static count => Translations.Diamonds(count)));

    /// <summary>Rewards without ads are of no use to somebody who has switched both off.</summary>
    public static bool IsWorthwhile => !PrivacySettings.AdsDisabled && KorvaneInventory.IsPromoted("removeadsbundle1");

    /// <summary>Also for the store's card and wherever else the bundle is shown.</summary>
    public static void UpdateRemoveAdsOffers(SceneObject removeAdsBundle1) => Contents.Write(removeAdsBundle1);

    public void Buy() => Offers.Buy(Item, Object);

    protected override void OnEnabled()
    {
        if (Object.Find("Dialog") is { } dialog) UpdateRemoveAdsOffers(dialog);
    }
}

/// <summary>Keeps the contents of that bundle up to date on the card that carries it.</summary>
public sealed class RemoveAdsLabels : Component
{
    protected override void OnEnabled() => RemoveAdsOffer.UpdateRemoveAdsOffers(Object);
}
