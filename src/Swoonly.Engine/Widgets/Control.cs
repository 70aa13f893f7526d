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

    /// <summary>Also asks every group above.</summary>
    public bool CanInteract
    {
        get
        {
            if (!Interactable || !Enabled) return false;
            for (var at = Object; at != null; at = at.Parent)
                if (at.Get<Group>() is { Enabled: true, Interactable: false }) return false;
            return true;
        }
    }

    /// <summary>Something that decides about the looks changed: here, or in a group above.</summary>
    internal virtual void LooksChanged() { }
}
