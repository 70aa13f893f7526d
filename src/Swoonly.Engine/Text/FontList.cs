using System.Collections.ObjectModel;

namespace Swoonly.Engine;

/// <summary>Fonts in the order in which a missing letter is looked for.</summary>
public sealed class FontList : Collection<Font>
{
    protected override void InsertItem(int index, Font item)
    {
        base.InsertItem(index, item);
        Text.RelayAll();
    }

    protected override void SetItem(int index, Font item)
    {
        base.SetItem(index, item);
        Text.RelayAll();
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        Text.RelayAll();
    }

    protected override void ClearItems()
    {
        if (Count == 0) return;
        base.ClearItems();
        Text.RelayAll();
    }
}
