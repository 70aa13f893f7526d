namespace Swoonly.Game;

/// <summary>Something that moves an element away from its place.</summary>
public interface IPositionModified
{
    Vector2 TargetPosition { get; }
}

/// <summary>Adds up all that moves its element, so that several may do it at once.</summary>
public sealed class PositionResolver : Component
{
    Vector2 _originalPosition;

    protected override void OnStart() => _originalPosition = Object.Position;

    protected override void OnFrame()
    {
        var offset = Vector2.Zero;
        foreach (var modifier in Object.AllBelow<IPositionModified>(hiddenToo: false)) offset += modifier.TargetPosition;
        Object.Position = _originalPosition + offset;
    }
}

/// <summary>An offset that code sets.</summary>
public sealed class PositionModifier : Component, IPositionModified
{
    public Vector2 TargetPosition { get; set; }
}
