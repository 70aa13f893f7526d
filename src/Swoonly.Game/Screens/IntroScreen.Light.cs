namespace Swoonly.Game;

/// <summary>She lights up the button that she means, and it can be pressed while she speaks.</summary>
public sealed partial class IntroScreen
{
    public GuideLight? Light { get; set; }

    IEnumerable<GuideLight> Lights => Object.AllBelow<GuideLight>();

    /// <summary>Ends what she says and does what she asked for.</summary>
    public void FollowLight()
    {
        var meant = Light?.Target?.Get<Button>();
        NextButton();
        meant?.Press();
    }
}
