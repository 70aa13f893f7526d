namespace Swoonly.Engine;

/// <summary>Everything below the mask shows only where the picture beside it is opaque. Cuts lie inside each other like their masks.</summary>
sealed record Cut(SceneObject Mask, Cut? Outer)
{
    public bool Holds(Cut? other)
    {
        for (; other != null; other = other.Outer)
            if (other == this) return true;
        return false;
    }
}
