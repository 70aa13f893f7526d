namespace Swoonly.Engine;

/// <summary>Something to operate.</summary>
public abstract class Control : Component
{
    /// <summary>Off: dimmed, and it swallows the tap. (Switched off by Enabled it looks as before, and the tap goes to what holds it.)</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            LooksChanged();
        }
    } = true;

    public bool CanInteract => Interactable && Enabled;

    /// <summary>Something that decides about the looks changed.</summary>
    internal virtual void LooksChanged() { }
}
