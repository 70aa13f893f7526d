namespace Swoonly.Engine;

public sealed partial class Text
{
    /// <summary>What the scene file says, until code writes something else.</summary>
    string? english;

    /// <summary>The translation key of a text that stands in a scene file.</summary>
    public string? Key { get; set; }

    /// <summary>Key and English text to the player's language.</summary>
    public static Func<string, string, string> Translate { get => Host.Current.Translate; set => Host.Current.Translate = value; }

    /// <summary>Asks again for every text with a key whose value no code has changed.</summary>
    public static void TranslateAll()
    {
        foreach (var text in All()) text.TranslateOwn();
    }

    /// <summary>The fonts have changed: what was measured no longer holds.</summary>
    internal static void RelayAll()
    {
        foreach (var text in All())
        {
            text.Forget();
            text.Relay();
        }
    }

    internal override void OnFilled(Component? original)
    {
        english = original is Text other ? other.english : value;
        TranslateOwn();
    }

    // A scene may have been built before its language was there.
    protected override void OnCreated() => TranslateOwn();

    static IEnumerable<Text> All() =>
        Scenes.All.Append(Host.Current.Scenes.LastingScene).SelectMany(static s => s.Roots).SelectMany(static r => r.AllBelow<Text>());

    void TranslateOwn()
    {
        if (Key == null || english == null) return;
        var translated = Translate(Key, english);
        if (translated != value) Show(translated);
    }
}
