namespace Swoonly.Game;

/// <summary>Whatever happens to the girl who is shown comes by here: her line, her hearts, her face, what she wants next.</summary>
public sealed partial class Girls
{
    /// <summary>What was done.</summary>
    enum Act { Nothing, Poke, Talk, Gift, Date, Outfit, Greeting, Followup }

    const Balance.GirlName FirstWithoutManners = Balance.GirlName.Vaviduvev;

    static readonly string[] Introductions = ["Girl Introduction", "Modern Intro", "Final Outro"];

    bool pendingOutro;

    public void SetGirl() => SetGirlInternal(CurrentGirl, Act.Nothing);
    public void SetGirlOutfit() => SetGirlInternal(CurrentGirl, Act.Outfit);

    /// <param name="girl">Who is shown from now on.</param>
    /// <param name="act">What was done.</param>
    /// <param name="hearts">What it was worth.</param>
    void SetGirlInternal(Girl? girl, Act act, long hearts = 0)
    {
        if (girl == null || Girl.ActiveGirls.Count == 0) return;
        if (!Universe.PES) Universe.LoadGiftIconsForGirl(girl.GirlName);
        if (girl.HasLeft) return;
        if (act is Act.Poke or Act.Talk or Act.Gift or Act.Date or Act.Outfit) OnGirlInteraction.Raise(girl);
        UnlockGirls();
        if (!Select(girl, act)) return;
        if (act != Act.Date && Object.Find("Popups/Date Overlay") is { Active: true }) return;
        UpdateGifts();
        var ready = IsReady(girl);
        if (act == Act.Nothing && InteractionBox is not { LevelUp: true } && girl == CurrentGirl)
        {
            UpdateRequirements(girl);
            if (!ready) return;
        }
        CurrentGirl = girl;
        girl.Data.CheckIfLoaded();
        Object.Show("Girl Information/Girl Popup/Girl Popup Pose/Orbs", girl.GirlName == Balance.GirlName.Esper);
        girl.ResetRequirements();
        ShowLevel(girl);
        if (act != Act.Greeting && !Object.IsShown) return;
        React(girl, act, hearts, ready);
        GirlInformation?.Active = true;
        UpdateRequirements(girl);
        if (girl.MeetsRequirements() && girl.Hearts != girl.HeartRequirement && !IntroVisible()) GameState.GetIntroScreen()?.AffectionStart();
    }

    /// <summary>Her words and her face.</summary>
    /// <param name="girl">Who is shown.</param>
    /// <param name="act">What was done.</param>
    /// <param name="hearts">What it was worth.</param>
    /// <param name="wasReady">Her heart was full before that.</param>
    void React(Girl girl, Act act, long hearts, bool wasReady)
    {
        var isLover = girl.IsLover;
        if (!wasReady || isLover) Answer(girl, act, hearts);
        else if (act == Act.Poke) HideReactions();
        UpdateHeartText(false);
        var face = girl.CurrentSpriteType;
        // What was just given may have filled her heart.
        var offersLevel = !isLover && IsReady(girl) && !Introductions.Any(Popup.IsOpen) && !pendingOutro;
        if (offersLevel) OfferLevel(girl, act);
        else if (isLover && act == Act.Greeting) girl.SetSpriteType(Girl.SpriteType.LikesYouLots);
        // Small talk is forgotten over the offer, and so is the sulk that came with it.
        if (act is Act.Poke or Act.Gift or Act.Date || (act == Act.Talk && !offersLevel)) girl.SetSpriteType(face);
        if (act != Act.Nothing || (wasReady && !isLover))
            ShowFace(girl, act == Act.Outfit && girl.CurrentSpriteType == Girl.SpriteType.LikesYouLots ? Girl.SpriteType.LikesYou : girl.CurrentSpriteType);
    }

    static bool IsReady(Girl girl) => girl.MeetsRequirements() && girl.Hearts >= girl.HeartRequirement;

    /// <summary>Whoever wants to be paid for something for her asks first: she may be ready for the next level since a moment ago.</summary>
    internal bool OffersLevel()
    {
        if (CurrentGirl is not { IsLover: false } girl || !IsReady(girl)) return false;
        SetGirl();
        return true;
    }

    /// <returns>Whether there is anything to show.</returns>
    bool Select(Girl girl, Act act)
    {
        if (CurrentGirl == null)
        {
            OnGirlSelected.Raise(girl);
            return true;
        }
        if (CurrentGirl != girl || girl.GirlName != Girl.LastGirl)
        {
            HideReactions();
            if (CurrentGirl != girl) Object.GetBelow<SpriteCannon>()?.Stop();
            if (InteractionBox != null && CurrentGirl != girl) InteractionBox.LevelUp = false;
            OnGirlSelected.Raise(girl);
            if (PreviousGirl != null) OnGirlDeselected.Raise(PreviousGirl);
            return true;
        }
        if (girl.IsLover && act == Act.Nothing) return false;
        // An offered level stands until it is taken.
        return InteractionBox is not { LevelUp: true } || act == Act.Followup;
    }

    void HideReactions()
    {
        Object.GetBelow<Poke>()?.Object.Active = false;
        Object.GetBelow<HeadPat>()?.Object.Active = false;
    }

    /// <summary>While she offers a level, whatever she is given would be paid for nothing.</summary>
    void SetButtons(Girl girl)
    {
        var takesAnything = girl.GirlName >= FirstWithoutManners || Universe.PES;
        Open("Gift Button", girl, takesAnything ? Girl.LoveLevel.Adversary : Girl.LoveLevel.Frenemy);
        Open("Date Button", girl, Girl.LoveLevel.Friendzoned);
    }

    void Open(string name, Girl girl, Girl.LoveLevel from)
    {
        if (Object.Find<Button>($"Girl Information/Interaction Buttons/{name}") is not { } button) return;
        var isOpen = girl.Love >= (int)from;
        if (button.Object.Get<LockNote>() is { } note) note.Opens = from;
        button.Interactable = isOpen && InteractionBox is not { LevelUp: true };
        button.Object.Show("Lock", !isOpen);
    }

    void Answer(Girl girl, Act act, long hearts)
    {
        var (line, payout) = act switch
        {
            Act.Poke => (girl.Poke(), 0),
            Act.Talk => (girl.Talk(), TalkPayout(girl)),
            Act.Gift => (girl.Gift(), hearts),
            Act.Date => (girl.Date(), hearts),
            Act.Outfit when girl.PendingClothing != 0 => (girl.Gift(girl.PendingClothing), 0),
            Act.Greeting => (girl.Greeting(), 0),
            _ => (null, 0L),
        };
        if (line != null) InteractionBox?.Init(girl, line, act == Act.Greeting, payout, levelUp: false, InteractionBox.CloseText);
    }

    void OfferLevel(Girl girl, Act act)
    {
        if (InteractionBox is not { } box || (box.LevelUp && act != Act.Followup)) return;
        if (!girl.GetText(out var line, out var button, out _)) return;
        box.Init(girl, line, animateSpeechBox: false, 0, levelUp: true, button);
        HideGifts();
    }

    /// <summary>More for somebody who knows what she likes, and much more for somebody whom others love already.</summary>
    internal static long TalkPayout(Girl girl)
    {
        double skill = girl.SkillForHer;
        var lovers = Girl.ActiveGirls.Count(static g => g is { IsLover: true });
        return Saturated(Math.Pow(skill * skill + 20, 1 + lovers / 6.5) * (Universe.PES ? 2 : 1));
    }

    public bool IntroVisible() =>
        GameState.currentState?.Object.Find("Popups")?.Children.Any(static c => c.Active && c.Name.Contains("Intro", StringComparison.Ordinal)) ?? false;
}
