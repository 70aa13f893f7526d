using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Letters, with or without tags. Widths, lines and sizes are right whenever they are read.</summary>
public sealed partial class Text : Graphic, IMeasured
{
    string value = "";

    public string Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            english = null;
            Show(value);
        }
    }

    /// <summary>Off: brackets are shown as written.</summary>
    public bool Tags { get; set => Take(ref field, value); } = true;

    public bool Wrap { get; set => Take(ref field, value); } = true;
    public Font Font { get; set => Take(ref field, value ?? Font.Main); } = Font.Main;
    public float Size { get; set => Take(ref field, value); } = 32;
    public FontWeight Weight { get; set => Take(ref field, value); } = FontWeight.SemiBold;
    public bool Bold { get => Weight >= FontWeight.Bold; set => Weight = value ? FontWeight.Bold : FontWeight.SemiBold; }

    /// <summary>The semi-condensed width, for numbers and labels.</summary>
    public bool Narrow { get; set => Take(ref field, value); }

    /// <summary>In heights of a normal line.</summary>
    public float LineHeight { get; set => Take(ref field, value); } = 1;

    public TextAlign Align { get; set => Take(ref field, value); } = TextAlign.Centre | TextAlign.Middle;
    public TextOverflow Overflow { get; set => Take(ref field, value); }

    /// <summary>Takes the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> that fits the rectangle.</summary>
    public bool AutoSize { get; set => Take(ref field, value); }
    public float MinSize { get; set => Take(ref field, value); } = 18;

    /// <summary>0: <see cref="Size"/>.</summary>
    public float MaxSize { get; set => Take(ref field, value); }

    public TextStyle? Style
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed();
        }
    }

    /// <summary>How many letters are seen. The layout is that of the whole text, so a line being typed does not jump.</summary>
    public int VisibleLetters
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed();
        }
    } = int.MaxValue;

    public float ShownSize => Laid.Spec.Size;

    /// <summary>Letters as a reader counts them: no tags, an icon is one.</summary>
    public int LetterCount => Laid.LetterCount;

    public int LineCount => Laid.Lines;

    public Vector2 TextSize => new(Laid.Width, Laid.Height);

    /// <summary>Measures without showing.</summary>
    public float HeightAt(float width, string? value = null) => Measured(Spec(Size, width) with { Text = value ?? this.value }).Height;

    /// <summary>For what players and servers write.</summary>
    public static string Escape(string plain) => Markup.Escape(plain);

    void Show(string text)
    {
        value = text ?? "";
        hasIcons = value.Contains("<sprite", StringComparison.Ordinal);
        Relay();
    }

    void Take<T>(ref T kept, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(kept, wanted)) return;
        kept = wanted;
        Relay();
    }
}
