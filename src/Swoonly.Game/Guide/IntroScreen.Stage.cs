namespace Swoonly.Game;

/// <summary>Where she stands. When there is something to see she is small and at the side, and her words make way for it.</summary>
public sealed partial class IntroScreen
{
    // Canvas units.
    const float AsideScale = 0.6f;
    const float AsideX = -230;
    const float ButtonHangs = 74;
    const float Gap = 30;

    /// <summary>What stays free below her button.</summary>
    const float Rim = 16;

    /// <summary>From the lower edge of the air she stands in to her halo.</summary>
    const float Tall = 1100;

    /// <summary>Seconds.</summary>
    const float TimePerLetter = 0.045f;

    /// <summary>How quickly she changes her place: the part of the way that is left after a second.</summary>
    const float Slowness = 1e-5f;

    Vector2 airPlace;
    Vector2 boxPlace;
    float aside;
    float side = AsideX;
    float lift;
    float talksFor;

    public SceneObject? Air { get; set; }
    public SceneObject? Place { get; set; }

    bool IsAside => introState is >= DadiveLesson and < HobbyLesson or >= Affection and < TimeBlocks or > Prestige and < PurchaseThanks;

    /// <summary>Jobs are read from the left.</summary>
    bool IsRight => introState is >= JobLesson and < WishLesson;

    void SetStage() => (airPlace, boxPlace) = (Air?.At ?? default, SpeechBox?.At ?? default);

    /// <param name="atOnce">She has just come: nobody saw where she was before.</param>
    void MoveOnStage(bool atOnce)
    {
        var part = atOnce ? 1 : 1 - MathF.Pow(Slowness, Time.RealDelta);
        aside = Nearer(aside, IsAside ? 1 : 0, part, 0.003f);
        side = Nearer(side, IsRight ? -AsideX : AsideX, part, 0.5f);
        lift = Nearer(lift, LiftFor(Ring), part, 0.5f);
        SpeechBox?.At = boxPlace + new Vector2(0, lift);
        Air?.At = airPlace + new Vector2(0, lift);
        if (Place == null) return;
        var size = 1 + (AsideScale - 1) * aside;
        Place.Scale = new(Air == null ? size : Math.Min(size, (Screen.Canvas.Y / 2 - Air.WorldPosition.Y) / (Tall * Air.Scale.Y)));
        Place.At = new(side * aside, 0);
    }

    /// <summary>It arrives: what moves for ever is drawn for ever.</summary>
    static float Nearer(float now, float goal, float part, float near) => Math.Abs(goal - now) < near ? goal : now + (goal - now) * part;

    /// <summary>How far the speech box goes up so that it does not hide what she speaks of; in a low window it goes down where she would stand before it.</summary>
    float LiftFor(GuideLight? ring)
    {
        if (ring is not { Object.Active: true, Target: { IsShown: true } target } || SpeechBox == null) return 0;
        var corners = target.WorldCorners;
        var (low, high) = (corners.Min(static c => c.Y) - Gap, corners.Max(static c => c.Y) + Gap);
        var bottom = boxPlace.Y - Screen.Canvas.Y / 2;
        if (high > bottom - ButtonHangs && low < bottom + SpeechBox.Height) return high + ButtonHangs - bottom;
        var halo = airPlace.Y - Screen.Canvas.Y / 2 + Tall * AsideScale * (Air?.Scale.Y ?? 0);
        return LowWindow.IsLow && IsAside && high > bottom ? -Math.Clamp(halo - low - Gap, 0, boxPlace.Y - ButtonHangs - Rim) : 0;
    }

    void Talk(string line)
    {
        if (Faery?.Get<Figure>() is not { } figure) return;
        figure.Play(0, "talk", loop: true);
        talksFor = TimePerLetter * line.Length;
    }

    void FinishTalking()
    {
        if (talksFor <= 0 || (talksFor -= Time.RealDelta) > 0) return;
        Faery?.Get<Figure>()?.Stop(0);
    }
}
