namespace Swoonly.Game;

/// <summary>What a message box says and offers.</summary>
public sealed class FeedbackPopupData
{
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";

    /// <summary>A tap beside the box or on its close button is an answer too.</summary>
    public bool BackgroundDismissable { get; set; } = true;

    /// <summary>Off: the box is filled in but not opened.</summary>
    public bool EnablePopup { get; set; } = true;

    /// <summary>In the middle of the screen instead of at its usual height.</summary>
    public bool CenterPopup { get; set; }

    /// <summary>With it the box asks: it shows Yes and No.</summary>
    public Action? YesButtonAction { get; set; }

    /// <summary>Whatever else the player does with the question means No.</summary>
    public Action? NoButtonAction { get; set; }

    public FeedbackPopupData SetText(string title, string content)
    {
        (Title, Content) = (title, content);
        return this;
    }

    public FeedbackPopupData Center(bool centerPopup)
    {
        CenterPopup = centerPopup;
        return this;
    }
}
