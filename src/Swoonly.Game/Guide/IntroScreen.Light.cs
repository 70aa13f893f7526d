namespace Swoonly.Game;

/// <summary>She lights up the button that she means and rings what she speaks of. Both can be pressed while she speaks.</summary>
public sealed partial class IntroScreen
{
    public GuideLight? Light { get; set; }
    public GuideLight? Ring { get; set; }

    /// <summary>Ends what she says and does what she asked for.</summary>
    public void FollowLight() => Obey(Light);

    /// <summary>Rings around something that can only be looked at lead on to her next line.</summary>
    public void FollowRing() => Obey(Steps[introState].Answer == Answer.Ok ? Ring : null);

    void PointAt(string barButton, string ringed)
    {
        Light?.Show(barButton == "" ? null : BottomUI?.Find(barButton));
        Ring?.Show(ringed == "" ? null : Canvas?.Find(ringed));
    }

    void Obey(GuideLight? light)
    {
        var meant = light?.Target?.Get<Button>();
        NextButton();
        meant?.Press();
    }
}
