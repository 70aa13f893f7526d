namespace Swoonly.Engine;

/// <summary>Fades or switches off everything below its object at once.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set { if (field == value) return; field = value; Changes.Tree(); } } = 1;

    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var control in Object.AllBelow<Control>(hiddenToo: false)) control.LooksChanged();
        }
    } = true;

    public bool TakesPointer { get; set { if (field == value) return; field = value; Changes.Tree(); } } = true;
}
