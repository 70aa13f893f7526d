namespace Swoonly.Engine;

/// <summary>Fades everything below its object at once, or takes it out of the pointer's way.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set { if (field == value) return; field = value; Changes.Tree(); } } = 1;

    public bool TakesPointer { get; set { if (field == value) return; field = value; Changes.Tree(); } } = true;
}
