namespace Swoonly.Engine;

/// <summary>Something to press. It has a lip when <see cref="Sink"/> says so.</summary>
public class Button : Control, IPointerArea
{
    const float DownTime = 0.06f;
    const float UpTime = 0.18f;

    /// <summary>Lets the face come up 6 % too far before it settles.</summary>
    const float Spring = 1.28f;

    /// <summary>How far a face comes up to the pointer, in canvas units and seconds.</summary>
    const float Lift = 5;
    const float LiftTime = 0.1f;

    bool hovered;
    double hoverChanged = double.NegativeInfinity;
    bool held;
    double heldSince = double.NegativeInfinity;

    /// <summary>Whose picture is the first to show what it does now.</summary>
    int newIn;

    public Signal Clicked { get; } = new();

    /// <summary>Turns something on and off: a double click turns it once.</summary>
    public bool IsSwitch { get; set; }

    /// <summary>After each press the next one means something else, such as the answer to other words: only who has seen these goes on.</summary>
    public bool IsNewEachTime { get; set; }

    /// <summary>What it takes doesn't come back: a hand that goes on clicking where it has opened the question is given longer to see it.</summary>
    public bool IsFinal { get; set; }

    /// <summary>What it does now is only being drawn. A slow computer may need longer for that than the player for a click.</summary>
    public bool IsUnseen => Time.Frame <= newIn + 1;

    /// <summary>How far the face sinks into its lip while it is held, its content with it.</summary>
    public float Sink { get; set; }

    /// <summary>Does what a tap does: nothing when the button can't be used.</summary>
    public void Press()
    {
        if (!CanInteract) return;
        if (IsNewEachTime || IsSwitch) newIn = Time.Frame;
        Clicked.Raise();
    }

    protected internal override void OnPointerClick(PointerEvent e) => Press();

    protected internal override void OnPointerEnter(PointerEvent e) => Hover(true);

    protected internal override void OnPointerLeave(PointerEvent e) => Hover(false);

    void Hover(bool now)
    {
        hovered = now;
        hoverChanged = Time.RealSinceStart;
        LooksChanged();
    }

    protected internal override void OnPointerDown(PointerEvent e) => Hold(CanInteract);
    protected internal override void OnPointerUp(PointerEvent e) => Hold(false);

    protected override void OnDisabled()
    {
        hovered = held = false;
        heldSince = hoverChanged = double.NegativeInfinity;
        Object.Sunk = 0;
    }

    protected override void OnEnabled()
    {
        newIn = Time.Frame;
        LooksChanged();
    }

    void Hold(bool now)
    {
        if (held == now) return;
        held = now;
        heldSince = Time.RealSinceStart;
        LooksChanged();
    }

    internal override void LooksChanged()
    {
        if (IsRunning && Sink > 0) Animated.Start(this, Animate);
    }

    /// <returns>Whether it still moves.</returns>
    bool Animate()
    {
        var since = (float)(Time.RealSinceStart - heldSince);
        var up = Math.Min(1, (float)(Time.RealSinceStart - hoverChanged) / LiftTime);
        var lifted = held || !CanInteract ? 0 : Lift * (hovered ? up : 1 - up);
        Object.Sunk = Sink * (held ? Math.Min(1, since / DownTime) : Rising(since / UpTime)) - lifted;
        return since < (held ? DownTime : UpTime) || up < 1;
    }

    static float Rising(float t)
    {
        var left = Math.Clamp(1 - t, 0, 1);
        return left * left * ((Spring + 1) * left - Spring);
    }
}
