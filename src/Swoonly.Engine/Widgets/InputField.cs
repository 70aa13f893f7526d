using System.Numerics;

namespace Swoonly.Engine;

/// <summary>One line that the player writes. Its text is its label's text.</summary>
public sealed partial class InputField : Control, IPointerArea
{
    Text? label;

    /// <summary>Shows what was written.</summary>
    public Text? Label { get => label ??= Prepared(Object.GetBelow<Text>()); set => label = Prepared(value); }

    /// <summary>Shown while nothing is written.</summary>
    public SceneObject? Hint { get; set; }

    public string Text
    {
        get => Label?.Value ?? "";
        set
        {
            if (Label == null || Label.Value == value) return;
            Label.Value = value;
            ShowHint();
            ShowCaret();
            Changed.Raise(value);
        }
    }

    /// <summary>0: any length.</summary>
    public int MaxLength { get; set; }

    public Signal<string> Changed { get; } = new();

    /// <summary>Enter was pressed, or the caret left.</summary>
    public Signal<string> Submitted { get; } = new();

    // A text longer than the field moves aside.
    protected override void OnStart()
    {
        if (Label != null && Label.Object != Object && Object.Get<Mask>() == null) Object.Add<Mask>();
    }

    // A page that has only begun to open gives its field the caret before.
    protected override void OnEnabled() => ShowCaret();

    // The label may be written to without asking this field.
    protected override void OnLateFrame() => ShowHint();

    protected override void OnDisabled()
    {
        if (Host.Current.Input.IsEditing(this)) Host.Current.Input.Edit(null);
    }

    /// <summary>The player can write at once.</summary>
    public void TakeCaret()
    {
        if (!CanInteract || Label == null) return;
        Host.Current.Input.Edit(this);
        PutCaret(Text.Length, select: false);
    }

    void ShowHint() => Hint?.Active = Text.Length == 0;

    protected internal override void OnPointerDown(PointerEvent e)
    {
        if (Host.Current.Input.IsEditing(this)) PutCaret(LetterAt(e.Position), select: false);
    }

    protected internal override void OnDrag(PointerEvent e)
    {
        if (Host.Current.Input.IsEditing(this)) PutCaret(LetterAt(e.Position), select: true);
    }

    protected internal override void OnPointerClick(PointerEvent e)
    {
        if (!CanInteract || Label == null || Host.Current.Input.IsEditing(this)) return;
        Host.Current.Input.Edit(this);
        PutCaret(LetterAt(e.Position), select: false);
    }

    // What players write is shown as written, on one line.
    static Text? Prepared(Text? label)
    {
        if (label != null) label.Tags = label.Wrap = false;
        return label;
    }

    int LetterAt(Vector2 place)
    {
        if (Label == null) return 0;
        var x = Label.Object.ToLocal(place).X;
        var index = 0;
        while (index < Text.Length && (Label.CaretAt(index) + Label.CaretAt(After(index))) / 2 < x) index = After(index);
        return index;
    }
}
