using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Letters, with or without tags. Widths, lines and sizes are right whenever they are read.</summary>
public sealed partial class Text : Graphic, IMeasured
{
    string value = "";
    string? english;
    bool fromScene = true;

    public Text() => TakesPointer = false;

    public string Value
    {
        get => value;
        set
        {
            fromScene = !IsRunning && Key != null && fromScene;
            Show(value ?? "");
        }
    }

    /// <summary>The translation key of a text that stands in a scene file.</summary>
    public string? Key { get; set; }

    /// <summary>Off: brackets are shown as written.</summary>
    public bool Tags { get; set { field = value; Relay(); } } = true;

    public bool Wrap { get; set { field = value; Relay(); } } = true;
    public Font Font { get; set { field = value; Relay(); } } = Font.Main;
    public float Size { get; set { if (field == value) return; field = value; Relay(); } } = 32;
    public FontWeight Weight { get; set { if (field == value) return; field = value; Relay(); } } = FontWeight.SemiBold;
    public bool Bold { get => Weight >= FontWeight.Bold; set => Weight = value ? FontWeight.Bold : FontWeight.SemiBold; }

    /// <summary>The narrower cut, for numbers and labels.</summary>
    public bool Narrow { get; set { field = value; Relay(); } }

    public float LineHeight { get; set { field = value; Relay(); } } = 1;
    public TextAlign Align { get; set { if (field == value) return; field = value; Relay(); } } = TextAlign.Centre | TextAlign.Middle;
    public TextStyle? Style { get; set { field = value; Changed(); } }
    public TextOverflow Overflow { get; set { field = value; Relay(); } }

    /// <summary>Takes the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> that fits the rectangle.</summary>
    public bool AutoSize { get; set { field = value; Relay(); } }
    public float MinSize { get; set { field = value; Relay(); } } = 18;
    public float MaxSize { get; set { field = value; Relay(); } }

    /// <summary>How many letters are seen. The layout is that of the whole text, so a line being typed does not jump.</summary>
    public int VisibleLetters { get; set { if (field == value) return; field = value; Changed(); } } = int.MaxValue;

    public float ShownSize => Laid.Size;

    /// <summary>Letters as a reader counts them: no tags, an icon is one.</summary>
    public int LetterCount => Laid.Layout.LetterCount;

    public int LineCount => Laid.Layout.Lines;

    public Vector2 TextSize => new(Laid.Layout.Width, Laid.Layout.Height);

    /// <summary>Measures without showing.</summary>
    public float HeightAt(float width, string? value = null) => new TextLayout(Spec(Size, width) with { Text = value ?? this.value }).Height;

    /// <summary>For what players and servers write.</summary>
    public static string Escape(string plain) => Markup.Escape(plain);

    /// <summary>Key and English text to the player's language.</summary>
    public static Func<string, string, string> Translate { get => Host.Current.Translate; set => Host.Current.Translate = value; }

    /// <summary>Asks again for every text with a key whose value no code has changed.</summary>
    public static void TranslateAll()
    {
        foreach (var scene in Scenes.All.Append(Host.Current.Scenes.LastingScene))
            foreach (var root in scene.Roots)
                foreach (var text in root.AllBelow<Text>()) text.TranslateOwn();
    }

    protected override void OnCreated() => TranslateOwn();

    void TranslateOwn()
    {
        if (Key == null || !fromScene) return;
        english ??= value;
        Show(Translate(Key, english));
    }

    void Show(string text)
    {
        if (value == text) return;
        value = text;
        Relay();
    }
}
