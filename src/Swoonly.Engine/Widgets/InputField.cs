using System.Numerics;

namespace Swoonly.Engine;

public enum InputKind { Any, Letters, Number, Email }

/// <summary>One line that the player writes. Its text is its label's text.</summary>
public sealed class InputField : Control, IPointerArea
{
    const float BlinkTime = 0.53f;

    Text? label;
    SceneObject? caret;
    Routine? blinking;
    int at;

    /// <summary>Shows what was written.</summary>
    public Text? Label { get => label ??= Object.GetBelow<Text>(); set => label = value; }

    /// <summary>Shown while nothing is written.</summary>
    public SceneObject? Hint { get; set; }

    public string Text
    {
        get => Label?.Value ?? "";
        set
        {
            if (Label == null || Label.Value == value) return;
            Label.Tags = false;
            Label.Value = value;
            at = Math.Min(at, value.Length);
            if (Hint != null) Hint.Active = value.Length == 0;
            ShowCaret();
            Changed.Raise(value);
        }
    }

    /// <summary>0: any length.</summary>
    public int MaxLength { get; set; }
    public InputKind Kind { get; set; }

    public Signal<string> Changed { get; } = new();

    /// <summary>Enter was pressed, or the caret left.</summary>
    public Signal<string> Submitted { get; } = new();

    bool IPointerArea.CatchesPointer => true;

    protected internal override void OnPointerClick(PointerEvent e)
    {
        if (!CanInteract || Label == null) return;
        Host.Current.Input.Edit(this);
        var x = Label.Object.ToLocal(e.Position).X;
        at = 0;
        while (at < Text.Length && (Label.CaretAt(at) + Label.CaretAt(at + 1)) / 2 < x) at++;
        ShowCaret();
    }

    internal void Insert(string typed)
    {
        typed = new string([.. typed.Where(Fits)]);
        if (MaxLength > 0) typed = typed[..Math.Min(typed.Length, Math.Max(0, MaxLength - Text.Length))];
        if (typed.Length == 0) return;
        var before = Text;
        at = Math.Clamp(at, 0, before.Length) + typed.Length;
        Text = before.Insert(at - typed.Length, typed);
    }

    bool Fits(char c) => !char.IsControl(c) && Kind switch
    {
        InputKind.Letters => char.IsLetter(c) || c == ' ',
        InputKind.Number => char.IsAsciiDigit(c),
        InputKind.Email => !char.IsWhiteSpace(c),
        _ => true,
    };

    /// <returns>Whether the key was for the field; otherwise the game gets it.</returns>
    internal bool TakesKey(Key key)
    {
        switch (key)
        {
            case Key.Backspace: Erase(at - 1); break;
            case Key.Delete: Erase(at); break;
            case Key.Left: at = Math.Max(0, at - 1); break;
            case Key.Right: at = Math.Min(Text.Length, at + 1); break;
            case Key.Home: at = 0; break;
            case Key.End: at = Text.Length; break;
            case Key.Enter: Host.Current.Input.Edit(null); break;
            case Key.Escape:
                Host.Current.Input.Edit(null);
                return false;
            case Key.V when Keys.Held(Key.Control): Insert(Device.Clipboard.ReplaceLineEndings(" ").Trim()); break;
            case Key.C when Keys.Held(Key.Control): Device.Clipboard = Text; break;
        }
        ShowCaret();
        return true;
    }

    internal void LostCaret()
    {
        blinking?.Stop();
        if (caret != null) caret.Active = false;
        Submitted.Raise(Text);
    }

    protected override void OnDisabled()
    {
        if (caret is { Active: true }) Host.Current.Input.Edit(null);
    }

    void Erase(int index)
    {
        if (index < 0 || index >= Text.Length) return;
        at = index;
        Text = Text.Remove(index, 1);
    }

    void ShowCaret()
    {
        if (Label == null || !Host.Current.Input.IsEditing(this)) return;
        if (caret == null)
        {
            caret = SceneObject.New("Caret", Label.Object);
            var line = caret.Add<Image>();
            line.Sprite = Sprite.Plain;
            line.Tint = Label.Tint;
            line.TakesPointer = false;
            caret.Size = new Vector2(4, Label.Size * 1.2f);
        }
        // Measured from the label's middle, whatever its pivot.
        var rect = Label.Object.OwnRect;
        caret.At = new Vector2(Label.CaretAt(at) - rect.X - rect.Width / 2, 0);
        caret.Active = true;
        blinking?.Stop();
        blinking = Every(BlinkTime, BlinkTime, () => caret.Active = !caret.Active);
    }
}
