namespace Swoonly.Engine;

/// <summary>A group that is drawn as a whole and then made faint. Each group is its own, however alike they are.</summary>
sealed class Veil(float alpha, Veil? outer)
{
    public float Alpha => alpha;
    public Veil? Outer => outer;

    public bool Covers(Veil? other)
    {
        for (; other != null; other = other.Outer)
            if (other == this) return true;
        return false;
    }
}
