namespace Swoonly.Game;

/// <summary>The season's two packs, by the last part of their item ids.</summary>
public sealed partial class PesManager
{
    public string? StarterpackItemId { get; init; }
    public string? FinishpackItemId { get; init; }

    /// <summary>How its money is called in the store.</summary>
    public string StoreTabLabel { get => string.IsNullOrEmpty(field) ? CurrencyNamePlural : field; init; } = "";
}
