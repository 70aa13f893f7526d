namespace Swoonly.Game;

/// <summary>The store's shelves.</summary>
public sealed partial class StoreUI : Component
{
    public enum StoreCategories { Currency, Bundles, Special }

    public void SetCategoryAndTab(StoreCategories category, int tabIndex) { }
}

public sealed partial class StrongFinish : Component
{
    public void UpdateState() { }
}
