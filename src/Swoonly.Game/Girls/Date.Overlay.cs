namespace Swoonly.Game;

/// <summary>What is seen of the evening: the place, her in front of it, and how long it still lasts.</summary>
public sealed partial class Date
{
    const string Bar = "ProgressImage Background";
    const string Her = "Dialog/Date Image/Background/Girl Overlay";
    const string SteppedBar = "ProgressImage Background Dodizez";

    /// <summary>Real seconds after which the picture with Dodizez is clear.</summary>
    const float Blurred = 5;

    /// <summary>Two take up the whole width, also where the popcorn and the player are: their faces lie above these.</summary>
    static readonly Vector2 TwoHigher = new(-20, 140);

    /// <summary>Real seconds. After some resets an evening is over in less.</summary>
    const float TimeToRead = 2;

    int act;
    LocalizationContext? remark;

    static SceneObject? Overlay => GameState.FindChild("Girls/Popups/Date Overlay");

    static bool HasEnded => Part("Complete Button") is { Active: true };
    static SceneObject? Again => Part("Again Button");

    static SceneObject? Part(string name) => Overlay?.Find("Dialog/Progress Container/" + name);

    /// <summary>Reads her figure while the player still thinks about it: otherwise the place is empty at first.</summary>
    internal void Expect() => Overlay?.Find<Figure>(Her)?.Skeleton = Girls.CurrentGirl?.GetSkeleton(DateType, 0);

    void OpenOverlay()
    {
        if (Overlay is not { } overlay) return;
        Part("Complete Button")?.Get<Button>().Rebind(OnCompleteButton);
        overlay.Find<Button>("Background").Rebind(OnCompleteButton);
        Again?.Get<Button>().Rebind(GoAgain);
        SetActive(IsWithDodizez ? Bar : SteppedBar, false);
        ShowPlace(overlay);
        ShowEnd(false);
        Begin(0);
        Show(0, 0, Length / GameState.Speed);
        if (overlay.Get<BackButtonView>() is { } view)
        {
            view.SetLocksView(true);
            view.SetDoOnPopAction(OnCompleteButton);
        }
        overlay.Active = true;
    }

    void Show(float done, float seconds, float secondsLeft)
    {
        // Her bar moves in steps, and is never quite full.
        if (Part($"{(IsWithDodizez ? SteppedBar : Bar)}/DateProgressBar")?.Get<Image>() is { } bar)
        {
            bar.Fill = IsWithDodizez ? MathF.Round(done * 34) / 34.6f + 0.00882353f : done;
            bar.Object.Parent?.Find("Heart")?.At = new(bar.Fill * bar.Object.Width, 0);
        }
        if (act == 0 && done >= 0.5f) Begin(1);
        Write("Time Remaining", Translations.Format("everything_else_97_0", "Time Remaining: {0}", Translations.TimerOf($"{MathF.Round(secondsLeft)}s")));
        Sharpen(IsWithDodizez ? MathF.Round(seconds * 10) / (10 * Blurred) : 1);
    }

    static void Sharpen(float clear) => Overlay?.GetBelow<PixelationEffect>()?.SetEffect(clear);

    static void ShowEnd(bool ended)
    {
        SetActive("Complete Button", ended);
        SetActive("Again Button", false);
        SetActive("Amount Text", false);
        SetActive(IsWithDodizez ? SteppedBar : Bar, !ended);
        Overlay?.Find<Button>("Background")?.Interactable = ended;
        Write("Time Remaining", "");
        if (ended) Sharpen(1);
    }

    /// <summary>Where such a date goes. Late in the story the same places look different.</summary>
    internal static Sprite? PlaceOf(DateModel date) =>
        !Universe.PES && Girl.GetLove(Balance.GirlName.VEzara) < (int)Girl.LoveLevel.Lover && Girls.IsUnlocked(Balance.GirlName.Karma) ? date.Sprite2 : date.Sprite1;

    void ShowPlace(SceneObject overlay)
    {
        overlay.Write("Dialog/Tag/Name", () => Translations.TranslateDate(DateType));
        overlay.Find<Image>("Dialog/Date Image/Background/Place")?.Sprite = PlaceOf(Data);
        if (Girls.CurrentGirl is not { } girl) return;
        var pose = Girl.PoseOn(DateType);
        if (overlay.Find(Her) is { } her) (her.At, her.Scale) = (girl.AreTwo ? pose.At + TwoHigher : pose.At, new(pose.Scale));
        overlay.GetBelow<PixelationEffect>()?.SetPicture(IsWithDodizez ? girl.GetPicture(DateType, PersonFrame.Full) : null);
        overlay.Find<DateFront>("Dialog/Date Image/Background/In Front")?.Show(DateType);
    }

    /// <summary>The evening has three acts: she arrives, it gets better, and it was lovely. She talks in the first, if it lasts long enough to read it, and in the last.</summary>
    void Begin(int act)
    {
        this.act = act;
        if (Overlay is not { } overlay || Girls.CurrentGirl is not { } girl) return;
        overlay.Find<Figure>(Her)?.Skeleton = girl.GetSkeleton(DateType, act);
        if (overlay.Find("Dialog/Speech") is not { } speech) return;
        if (act == 0) remark = null;
        var isHeard = act == 2 || act == 0 && Length / GameState.Speed / 2 >= TimeToRead;
        var now = isHeard ? girl.Remark(DateType, act, remark) : null;
        remark = now ?? remark;
        speech.Active = now != null;
        speech.Write("Text", () => now == null ? "" : girl.InOneBubble(now));
    }

    /// <summary>How far this evening brings her wish, when it does not fulfil it.</summary>
    void ShowCount()
    {
        if (Girls.CurrentGirl is not { IsLover: false } girl) return;
        if (girl.Requirements.LastOrDefault(r => r.Type == Requirement.RequirementType.Date && r.Date == DateType) is not { } wish || (girl.DateCount[wish.Index] + 1 is var gone && gone >= wish.Count)) return;
        SetActive("Amount Text", true);
        Part("Amount Text")?.Get<Text>().Write(() => $"{Translations.GetTranslation("everything_else_18_1", "Gone On:")} {Translations.Number(gone)}/{Translations.Number(wish.Count)}");
    }

    static void Write(string name, string text) => Part(name)?.Get<Text>()?.Value = text;

    static void SetActive(string name, bool shown) => Part(name)?.Active = shown;
}
