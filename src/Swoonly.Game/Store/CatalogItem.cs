namespace Swoonly.Game;

/// <summary>An item of a backend catalog.</summary>
public sealed partial class CatalogItem
{
    public string Id { get; set; } = "";
}
