namespace Swoonly.Game;

/// <summary>What takes the player's money: a phone platform's store, or the local stand-in.</summary>
public interface IPayments
{
    /// <summary>Paid, and not handed over yet. They outlive the program.</summary>
    IReadOnlyList<Receipt> Open { get; }

    /// <summary>Answers on a later frame; null when nothing was paid.</summary>
    void Pay(string itemId, uint cents, Action<Receipt?> done);

    /// <summary>From now on the backend counts the item as the player's. A receipt may come again until it is closed, and counts once.</summary>
    void Book(Receipt receipt);

    /// <summary>The item has arrived.</summary>
    void Close(Receipt receipt);

    /// <summary>What the items cost where the player lives; answers on a later frame.</summary>
    void FetchProducts(IReadOnlyList<Store2.KorvaneItem> items, Action<IReadOnlyList<Product>> done);
}

/// <summary>One payment.</summary>
public sealed record Receipt(string Id, string ItemId, uint Cents, string Currency);

/// <summary>An item as the platform's store knows it.</summary>
public sealed record Product(string? Id, ProductMetadata? Metadata);

/// <param name="LocalizedPrice">In that currency.</param>
/// <param name="IsoCurrencyCode">"USD".</param>
/// <param name="Write">The price as one writes it in the player's language, which may change.</param>
public sealed record ProductMetadata(decimal LocalizedPrice, string IsoCurrencyCode, Func<string> Write);
