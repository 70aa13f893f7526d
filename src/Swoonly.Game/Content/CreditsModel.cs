namespace Swoonly.Game;

/// <summary>A block of the credits.</summary>
public sealed class CreditsModel(string category, List<string> names, string sprite) : LocalizedModel
{
    public string Category { get; } = category;
    public List<string> Names { get; } = names;
    public string Sprite { get; } = sprite;

    /// <summary>Shown with a portrait.</summary>
    public bool IsPortraitType => Sprite.Length > 0;
}

/// <summary>A line of an event season's tutorial.</summary>
public sealed class TutorialStep(int tutorialId, string tutorialFlag, string buttonLabel, LocalizationContext localization)
{
    public int tutorialId { get; set; } = tutorialId;

    /// <summary>Which tutorial the step belongs to.</summary>
    public string tutorialFlag { get; set; } = tutorialFlag;
    public string buttonLabel { get; set; } = buttonLabel;
    public LocalizationContext localizationText { get; set; } = localization;
}
