namespace Swoonly.Game;

/// <summary>What a small counter of the top bar counts. It is told while the pointer rests on it.</summary>
public sealed class CounterNote : Component
{
    const float Rest = 0.35f;

    // To the window's edge, in canvas units.
    const float Margin = 20;

    Routine? showing;

    /// <summary>Shared by all counters.</summary>
    public SceneObject? Note { get; set; }
    public string Key { get; set; } = "";
    public string English { get; set; } = "";

    protected override void OnPointerEnter(PointerEvent e)
    {
        // Whoever has skipped a story didn't point at the counter below that button.
        if (e.Delta != Vector2.Zero) showing = Run(Tell());
    }

    protected override void OnPointerLeave(PointerEvent e) => Hide();
    protected override void OnDisabled() => Hide();

    public void Hide()
    {
        showing?.Stop();
        Note?.Active = false;
    }

    IEnumerator Tell()
    {
        yield return Wait.RealSeconds(Rest);
        if (Note == null) yield break;
        Note.Write("Text", () => Translations.GetTranslation(Key, English));
        Note.Active = true;
        Note.At = Note.At with { X = Math.Min(Object.At.X, Screen.Canvas.X - Margin - Note.Width) };
    }
}
