namespace Swoonly.Game;

/// <summary>One panel of a story: who stands where and says what.</summary>
public sealed record IntroPanelData
{
    public string Id { get; init; } = "";
    public string SpeakerName { get; init; } = "";
    public string Text { get; init; } = "";
    public string? TranslationKey { get; init; }

    /// <summary>A bundle, "/" and a picture; "none" leaves nothing behind the figures.</summary>
    public string? BackgroundPath { get; init; }
    public string? Character1Path { get; init; }
    public int Character1X { get; init; }
    public string? Character2Path { get; init; }
    public int Character2X { get; init; }
    public string? AudioId { get; init; }
    public Color IntroColor { get; init; } = Color.White;

    /// <summary>Whose voice speaks the line.</summary>
    public Girl? VoiceoverGirlName { get; init; }
}
