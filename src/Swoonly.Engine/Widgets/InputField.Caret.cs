using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class InputField
{
    const float BlinkTime = 0.53f;
    const float CaretWidth = 4;
    const float SelectionAlpha = 0.25f;

    SceneObject? caretBar;
    SceneObject? selectionBar;
    Routine? blinking;

    /// <summary>How far a text that is longer than its field was moved aside to show the caret.</summary>
    float aside;

    internal SKRect? CaretBox => caretBar == null ? null : DrawOrder.Box(caretBar);

    internal void LostCaret()
    {
        blinking?.Stop();
        caretBar?.Active = false;
        selectionBar?.Active = false;
        MoveAside(0);
        Submitted.Raise(Text);
    }

    void PutCaret(int index, bool select)
    {
        Caret = index;
        if (!select) Anchor = index;
        ShowCaret();
    }

    void ShowCaret()
    {
        if (Label == null || !Host.Current.Input.IsEditing(this)) return;
        caretBar ??= Bar("Caret", 1);
        selectionBar ??= Bar("Selection", SelectionAlpha);
        var (start, end) = (Label.CaretAt(Selection.Start), Label.CaretAt(Selection.End));
        Put(selectionBar, (start + end) / 2, end - start);
        Put(caretBar, Label.CaretAt(Caret), CaretWidth);
        selectionBar.Active = end > start;
        caretBar.Active = true;
        KeepInView(Label.CaretAt(Caret));
        blinking?.Stop();
        if (IsRunning) blinking = Every(BlinkTime, BlinkTime, () => caretBar.Active = !caretBar.Active);
    }

    SceneObject Bar(string name, float alpha)
    {
        var bar = SceneObject.New(name, Label!.Object);
        var line = bar.Add<Image>();
        line.Sprite = Sprite.Plain;
        line.Tint = Label.Tint.WithAlpha(alpha);
        return bar;
    }

    // Measured from the label's middle, whatever its pivot.
    void Put(SceneObject bar, float x, float width)
    {
        var rect = Label!.Object.OwnRect;
        bar.At = new Vector2(x - rect.X - rect.Width / 2, 0);
        bar.Size = new Vector2(width, Label.Size * 1.2f);
    }

    void KeepInView(float x)
    {
        var own = Label!.Object.OwnRect;
        if (Label.TextSize.X <= own.Width) MoveAside(0);
        else if (x > own.Right + aside) MoveAside(x - own.Right);
        else if (x < own.X + aside) MoveAside(x - own.X);
    }

    void MoveAside(float by)
    {
        if (Label == null || by == aside) return;
        Label.Object.At += new Vector2(aside - by, 0);
        aside = by;
    }
}
