namespace Swoonly.Game;

/// <summary>
/// Words that code puts together, and that stay true while they are seen: they are asked for again every second, when they appear,
/// and at once in another language. So nobody has to know what a text depends on. Whoever writes something else there ends it.
/// </summary>
public sealed class LiveText : Component
{
    Func<string>? words;
    string written = "";
    int language;
    float age;

    internal void Write(Text label, Func<string> words)
    {
        this.words = words;
        Write(label);
    }

    protected override void OnEnabled() => Follow();

    protected override void OnFrame()
    {
        age += Time.RealDelta;
        if (age >= 1 || language != Translations.CurrentLanguage.Value) Follow();
    }

    void Follow()
    {
        if (words == null || Object.Get<Text>() is not { } label) return;
        if (label.Value == written) Write(label);
        else words = null;
    }

    void Write(Text label)
    {
        (age, language) = (0, Translations.CurrentLanguage.Value);
        label.Value = written = words!();
    }
}
