namespace Swoonly.Game;

/// <summary>Lets pictures of stories fill the window around one point, whatever its height.</summary>
public sealed class StoryFrame : Component
{
    // The point lies here on a picture of 1080 × 1920, and this far above the middle of the screen.
    const float Above = 780;
    const float Below = 1140;
    const float FromMiddle = 180;

    protected override void OnEnabled() => Fill();
    protected override void OnFrame() => Fill();

    void Fill()
    {
        // A picture that is shaken must not show its edges.
        const float spare = IntroProvider.Shake;
        var half = Screen.Canvas.Y / 2;
        var zoom = Math.Max(1 + spare / 540, Math.Max((half - FromMiddle + spare) / Above, (half + FromMiddle + spare) / Below));
        if (Object.Scale.X != zoom) Object.Scale = new(zoom);
    }
}
