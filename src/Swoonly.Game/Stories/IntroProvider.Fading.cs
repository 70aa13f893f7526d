namespace Swoonly.Game;

/// <summary>How a scene appears and goes.</summary>
public sealed partial class IntroProvider
{
    static readonly string[] ShownOnDemand = ["Skip Button", "Loading", "Options", "Falling Star", "Bicycle Lamp"];

    void FadeIn(GenericIntroduction script)
    {
        if (fade < BackdropStands)
        {
            Background.Alpha = Math.Clamp(fade / BackdropStands, 0, 1);
            fade += Time.Delta;
            return;
        }
        Background.Alpha = 1;
        if (!Portrait.Object.Active)
        {
            // Still loading.
            script.Update(this);
            return;
        }
        if (fade >= LineStands)
        {
            Stand(script);
            return;
        }
        if (fade < PictureStands) ShowPictures(script, (fade - BackdropStands) / (PictureStands - BackdropStands));
        else TextBox.Tint = Color.Mix(PaleInk, Ink, Math.Min(1, (fade - PictureStands) / (LineStands - PictureStands)));
        fade += Time.Delta;
    }

    void Stand(GenericIntroduction script)
    {
        ShowPictures(script, 1);
        TextBox.Tint = Ink;
        foreach (var child in Object.Children)
            if (child != Mask && child != Dozod.Object && !ShownOnDemand.Any(n => child.Name.StartsWith(n, StringComparison.Ordinal))) child.Active = true;
        ShowLanguageNote();
        // The first scene of all is seen to its end.
        SkipButton.Object.Active = script is not EndingCutScene
            && (script.Girl.GirlName != Balance.GirlName.Dadive || IntroScreen.TutorialState > IntroScreen.State.GirlsActive);
        script.Update(this);
        fade = Running;
    }

    void ShowLanguageNote() => Object.Show("Language Note", Settings.NextLanguage != Translations.Language.English);

    void FadeOut(GenericIntroduction script)
    {
        if (fade == 0)
        {
            TextBox.Object.Active = NextButton.Object.Active = SkipButton.Object.Active = Dozod.Object.Active = false;
            Greet(script.Wanted);
        }
        if (fade >= 1)
        {
            Close(script);
            return;
        }
        var left = 1 - fade;
        Background.Tint = Leaving.WithAlpha(left);
        if (Portrait.Alpha > 0)
        {
            Portrait.Alpha = left;
            script.Fade(this, left);
        }
        if (TextBoxBackground.Alpha > 0) ShowBox(left);
        Sides?.Alpha = left;
        fade += Time.Delta;
    }

    /// <summary>Behind the curtain she stands on the girls' screen already, unless the player came from the album.</summary>
    static void Greet(Girl girl)
    {
        if (girl.IsLover || Popup.IsOpen("Memory Album")) return;
        if (GameState.GetGirlScreen() is { Object.IsShown: true } screen) screen.SetGirl(girl);
    }

    void Close(GenericIntroduction script)
    {
        introduction = null;
        script.Destroy(this);
        UnloadBundles();
        Options.ForceComplete();
        Object.Active = false;
        Object.GetBelow<PowerOutage>()?.Object.Active = false;
        // The pictures were large.
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
    }

    void ShowPictures(GenericIntroduction script, float alpha)
    {
        Portrait.Alpha = alpha;
        ShowBox(alpha);
        // A scene that goes on over the backdrop of the last one has them already.
        if (Sides is { } sides) sides.Alpha = Math.Max(sides.Alpha, alpha);
        script.Fade(this, alpha);
    }

    void ShowBox(float alpha)
    {
        TextBoxBackground.Alpha = alpha;
        TextBoxBackground.Object.Find<Group>("Name")?.Alpha = alpha;
    }
}
