namespace Swoonly.Game;

/// <summary>What a small counter of the top bar counts. It is told when the pointer rests on it, and when it is pressed.</summary>
public sealed class CounterNote : Component
{
    const float Rest = 0.35f;
    const float PressedFor = 3;

    // To the window's edge, in canvas units.
    const float Margin = 20;

    Routine? showing;

    /// <summary>Shared by all counters.</summary>
    public SceneObject? Note { get; set; }

    /// <summary>A press opens something.</summary>
    public bool LeadsOn { get; set; }

    public string Key { get; set; } = "";
    public string English { get; set; } = "";

    protected override void OnPointerEnter(PointerEvent e)
    {
        // Whoever has skipped a story didn't point at the counter below that button.
        if (e.Delta != Vector2.Zero) Tell(Rest, float.PositiveInfinity);
    }

    protected override void OnPointerLeave(PointerEvent e) => Hide();

    /// <summary>A counter that leads nowhere answers at least.</summary>
    protected override void OnPointerClick(PointerEvent e)
    {
        if (LeadsOn) Hide();
        else Tell(0, PressedFor);
    }

    protected override void OnDisabled() => Hide();

    void Tell(float after, float length)
    {
        showing?.Stop();
        showing = Run(Telling(after, length));
    }

    void Hide()
    {
        showing?.Stop();
        Note?.Active = false;
    }

    IEnumerator Telling(float after, float length)
    {
        if (after > 0) yield return Wait.RealSeconds(after);
        if (Note == null) yield break;
        Note.Write("Text", () => Translations.GetTranslation(Key, English));
        Note.Active = true;
        Note.At = Note.At with { X = Math.Min(Object.At.X, Screen.Canvas.X - Margin - Note.Width) };
        if (float.IsFinite(length))
        {
            yield return Wait.RealSeconds(length);
            Note.Active = false;
        }
    }
}
