namespace Swoonly.Game;

/// <summary>One question for everything that would like to interrupt: toasts, offers, the fairy, the saving sign.</summary>
public static class StoryTime
{
    /// <summary>What is told, shown or asked there wants all attention.</summary>
    static readonly string[] Told = ["Girl Introduction", "Modern Intro", "Final Outro", "Album Popup", "Intro Tutorial", "Credits"];

    public static bool IsOn => Told.Any(Popup.IsOpen);
}
