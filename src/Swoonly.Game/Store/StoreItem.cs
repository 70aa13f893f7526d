namespace Swoonly.Game;

/// <summary>Something on a shelf. Reports tell which ones were seen together, and which one was tapped.</summary>
public sealed class StoreItem : Component, IComparable<StoreItem>
{
    static StoreItem[] s_currentlyActiveItems = [];

    /// <summary>The item's id in the catalog.</summary>
    public string ItemId { get; set; } = "";

    internal static void StartRun() => s_currentlyActiveItems = [];

    /// <summary>Another page is open.</summary>
    public static void OnStoreItemsChanged(string pageId)
    {
        s_currentlyActiveItems = [.. (Scenes.Find("Canvas")?.AllBelow<StoreItem>(hiddenToo: false) ?? []).Order()];
        AnalyticsManager.OnStorePageOpen(pageId, [.. s_currentlyActiveItems.Select(static i => i.ItemId)], Universe.CurrentUniverseId);
    }

    public void OnClicked()
    {
        if (s_currentlyActiveItems.Length == 0) Log.Error("This should be impossible!");
        else AnalyticsManager.OnStoreItemClicked(ItemId, Array.IndexOf(s_currentlyActiveItems, this), Universe.CurrentUniverseId);
    }

    /// <summary>In the order in which they are seen.</summary>
    public int CompareTo(StoreItem? other) => other == null ? 1 : GetSortOrder(other.Object).CompareTo(other.GetSortOrder(Object));

    public static bool HasAncestor(SceneObject transform, SceneObject ancestor)
    {
        for (var at = transform; at != null; at = at.Parent)
            if (at == ancestor) return true;
        return false;
    }

    /// <summary>Buttons forget their listeners whenever they get a new job.</summary>
    internal void Listen()
    {
        foreach (var button in Object.AllBelow<Button>())
        {
            button.Clicked.Remove(OnClicked);
            button.Clicked.Add(OnClicked);
        }
    }

    protected override void OnStart() => Listen();

    /// <summary>The place of the branch that leads to this item, where the ways to both part.</summary>
    int GetSortOrder(SceneObject other)
    {
        var at = Object;
        while (at.Parent is { } parent && !HasAncestor(other, parent)) at = parent;
        return at.Parent == null ? 0 : at.Parent.Children.ToList().IndexOf(at);
    }
}
