namespace Swoonly.Game;

/// <summary>Something that moves an element away from its place.</summary>
public interface IPositionModified
{
    Vector2 TargetPosition { get; }
}

/// <summary>Adds up all that moves its element, so that several may do it at once. Whoever else moves it gives it a new place.</summary>
public sealed class PositionResolver : Component
{
    Vector2 _originalPosition;
    Vector2 placed;

    protected override void OnStart() => placed = _originalPosition = Object.Position;

    protected override void OnFrame()
    {
        var offset = Vector2.Zero;
        foreach (var modifier in Object.AllBelow<IPositionModified>(hiddenToo: false)) offset += modifier.TargetPosition;
        if (Object.Position != placed) _originalPosition = placed = Object.Position;
        if (Object.Position == _originalPosition + offset) return;
        Object.Position = _originalPosition + offset;
        placed = Object.Position;
    }
}

/// <summary>An offset that code sets.</summary>
public sealed class PositionModifier : Component, IPositionModified
{
    public Vector2 TargetPosition { get; set; }
}
