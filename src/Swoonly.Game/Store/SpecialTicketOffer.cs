namespace Swoonly.Game;

/// <summary>Sells tickets with something on top.</summary>
public sealed class SpecialTicketOffer : Component
{
    const string Item = ".specialticketbundle";

    internal static readonly BundleContents Contents = new(Item, StringComparison.Ordinal,
        new("timeblock", "TimeBlock Label", 2, static count => Translations.TimeBlocks(count)),
        new("diamond", "Diamonds Label", 25, static count => Translations.Diamonds(count)),
        new("ticket", "Tickets Label", 0, static count => Translations.Tickets(count)));

    /// <summary>For the store's card, which also tells how long the sale goes on.</summary>
    public static void UpdateSpecialTicketOffers(SceneObject specialTicketBundle)
    {
        Contents.Write(specialTicketBundle);
        if (specialTicketBundle.Find<CountdownBehaviour>("Countdown") is not { } countdown) return;
        var end = KorvaneIntegration.OnEventDataReady.Value?.SaleData?.GetEndOfSale() ?? default;
        if (end != default) countdown.EndDate = end;
        countdown.Object.Active = end != default;
    }

    public void Buy() => Offers.Buy(Item, Object);

    protected override void OnEnabled()
    {
        if (Object.Find("Dialog") is { } dialog) Contents.Write(dialog);
    }
}
