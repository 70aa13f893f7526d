namespace Swoonly.Engine;

/// <summary>Tints for the states of a control; the change fades.</summary>
public sealed record ButtonColors(Color Normal, Color Hover, Color Pressed, Color Off, float Fade = 0.1f) : ISceneRecord
{
    public ButtonColors() : this(Color.White, Color.White, Color.White, Color.White) { }

    public Color Normal { get; set; } = Normal;
    public Color Hover { get; set; } = Hover;
    public Color Pressed { get; set; } = Pressed;
    public Color Off { get; set; } = Off;
    public float Fade { get; set; } = Fade;
}
