namespace Swoonly.Game;

/// <summary>What tells of a sale.</summary>
public sealed partial class Store2
{
    /// <summary>A tag on the store's button tells how long it lasts.</summary>
    public static void SetSaleCountdown(bool active)
    {
        if (GameState.FindChild("Bottom UI/StoreBTN/Sale Countdown") is { } countdown) countdown.Active = active;
    }

    public void DisableSaleTags()
    {
        UpdateDiamondsSaleBanner(false);
        if (GameState.FindChild("Store Revamp/Content/Currency Content/Sale/Countdown") is { } countdown) countdown.Active = false;
        SetSaleCountdown(false);
    }

    /// <summary>Says until when, if the sale has an end. In a season it stands below the tabs of the two kinds of money.</summary>
    public void UpdateDiamondsSaleBanner(bool active)
    {
        if (GameState.FindChild("Store Revamp/Content/Currency Content/Sale") is not { } banner) return;
        var hasEnd = GameState.FindChild("Bottom UI/StoreBTN/Sale Countdown") is { Active: true };
        banner.Active = active;
        if (banner.Find("Countdown") is { } countdown) countdown.Active = active && hasEnd;
        if (banner.Find("No Countdown") is { } noCountdown) noCountdown.Active = active && !hasEnd;
    }
}
