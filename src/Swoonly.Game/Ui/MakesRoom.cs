namespace Swoonly.Game;

/// <summary>While this is shown, the list above it is lower and its cells with it.</summary>
public sealed class MakesRoom : Component
{
    Vector2 usualCell;

    public SceneObject? List { get; set; }
    public Grid? Grid { get; set; }

    /// <summary>What the list gives up at its lower edge.</summary>
    public float Height { get; set; }
    public Vector2 Cell { get; set; }

    protected override void OnEnabled()
    {
        Move(Height);
        if (Grid != null) (usualCell, Grid.Cell) = (Grid.Cell, Cell);
    }

    protected override void OnDisabled()
    {
        Move(-Height);
        Grid?.Cell = usualCell;
    }

    void Move(float up) => List?.OffsetMin += new Vector2(0, up);
}
