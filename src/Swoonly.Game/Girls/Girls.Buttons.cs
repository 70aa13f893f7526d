namespace Swoonly.Game;

/// <summary>What the player can do with her.</summary>
public sealed partial class Girls
{
    // Seconds of game time.
    internal const float TalkPause = 10;
    const float PokePause = 3;
    const float GiftPause = 30;
    const float SeasonGiftPause = 15;

    internal static float PauseAfterGift => Universe.PES ? SeasonGiftPause : GiftPause;

    public void PokeGirl()
    {
        if (CurrentGirl is not { PokeCooldown: <= 0 } girl) return;
        SetGirlInternal(girl, Act.Poke);
        girl.PokeCooldown = girl.PokeCooldownLength = PokePause;
        PlayerResources.PokeCount++;
        Jadeport.SubmitStat("PokeCount", PlayerResources.PokeCount);
        if (girl.GirlName == Balance.GirlName.Vodi) Object.GetBelow<HeadPat>()?.OnPoke();
        else Object.GetBelow<Poke>()?.OnPoke();
        Object.Find<PerlinShake>("Girl Information/Girl Popup/Girl Popup Pose")?.AddTrauma(5);
        Utilities.PlaySound(Audio.AudioFile.Tickle);
    }

    /// <summary>Talks to her.</summary>
    public void BumpAffection()
    {
        if (CurrentGirl is not { TalkCooldown: <= 0 } girl) return;
        SetGirlInternal(girl, Act.Talk);
        girl.TalkCooldown = girl.TalkCooldownLength = TalkPause;
        Utilities.PlaySound(Audio.AudioFile.Talk);
        GameState.currentState?.QueueSave();
    }

    public void GiftGirl(long heartPayout, bool outfit)
    {
        if (CurrentGirl is not { GiftCooldown: <= 0 } girl) return;
        SetGirlInternal(girl, outfit ? Act.Outfit : Act.Gift, heartPayout);
        if (!outfit) girl.GiftCooldown = girl.GiftCooldownLength = PauseAfterGift;
        GameState.currentState?.QueueSave();
    }

    public void DateGirl(Date date)
    {
        if (CurrentGirl is not { DateCooldown: <= 0 } girl) return;
        SetGirlInternal(girl, Act.Date, date.Data.Hearts);
        GameState.currentState?.QueueSave();
    }

    /// <summary>A tap on her: a few hearts, until her heart is full.</summary>
    public void ClickGirl()
    {
        if (CurrentGirl is not { } girl) return;
        OnGirlInteraction.Raise(girl);
        var needed = girl.HeartRequirement;
        if (girl.Hearts >= needed || girl.IsLover) PokeGirl();
        else
        {
            girl.Hearts = Math.Min(needed, girl.Hearts + TotalUnlockedGirlCount);
            if (girl.IsInHospital) ShowFace(girl, Girl.SpriteType.Harrassed);
            if (girl.Hearts < needed) UpdateRequirementFill(0, girl.Hearts / (float)needed);
            else SetGirl();
            GameState.currentState?.QueueSave();
        }
        UpdateHeartText(false);
    }

    public void ClickGift() => Toggle(GiftInteraction, CurrentGirl?.GiftCooldown ?? 0, () =>
    {
        GiftInteraction?.Get<Gifting>()?.Init(0);
        UpdateGifts();
    });

    public void ClickDate() => Toggle(DateInteraction, CurrentGirl?.DateCooldown ?? 0, () => DateInteraction?.Active = true);

    public void ClickStats() => Toggle(StatInteraction, 0, () =>
    {
        if (CurrentGirl != null) StatInteraction?.Get<GirlStats>()?.Init(CurrentGirl.Data);
    });

    void Toggle(SceneObject? sheet, float cooldown, Action open)
    {
        if (CurrentGirl == null || cooldown > 0) return;
        var wasOpen = sheet?.Active == true;
        HideInteractions();
        if (wasOpen) Object.Show("Girl Information/Requirements", true);
        else open();
    }

    public void HideInteractions()
    {
        StatInteraction?.Active = false;
        HideGifts();
    }

    void HideGifts()
    {
        foreach (var sheet in new[] { DateInteraction, GiftInteraction })
            sheet?.Active = false;
        // The bars stay in reach while she is asked what to buy: the question leaves with its sheet.
        foreach (var question in Object.AllBelow<GiftPurchase>()) question.OnClickClose();
    }

    public void UpdateGifts() => GiftInteraction?.Get<Gifting>()?.UpdateGifts();

    /// <summary>Takes the next level that she offers.</summary>
    public void OnClickAccept()
    {
        if (CurrentGirl is not { } girl) return;
        if (!girl.MeetsRequirements() || (girl.Hearts < girl.HeartRequirement && !girl.IsLover))
        {
            // The money went elsewhere while she waited: her hearts stay.
            girl.DisplayFollowUp = false;
            SetGirl();
            return;
        }
        if (!girl.DisplayFollowUp)
        {
            girl.DisplayFollowUp = true;
            SetGirlInternal(girl, Act.Followup);
            return;
        }
        girl.DisplayFollowUp = false;
        if (girl.Love == (int)Girl.LoveLevel.Girlfriend)
        {
            Utilities.SendGirlLoverEvent(girl.GirlName);
            if (girl.GirlName == Balance.GirlName.VEzara && !Universe.PES)
            {
                EndStory(girl);
                return;
            }
            GameState.currentState?.QueueSave();
            HideInteractions();
        }
        Raise(girl);
    }

    void Raise(Girl girl)
    {
        girl.AdvanceRelationship();
        if (!girl.IsLover) MobileFeaturesUtil.StartReview(false);
        else if (girl.GirlName == Balance.GirlName.Bearverly) Voiceover.LoadBundle(girl);
        Utilities.PlaySound(Audio.AudioFile.LevelUp);
        if (girl.GirlName == Balance.GirlName.Dadive && IntroScreen.TutorialState <= IntroScreen.State.AllActive) GameState.GetIntroScreen()?.HobbyStart();
        GameState.currentState?.CheckCellphoneUnlock();
        Utilities.SendAnalytic(Utilities.AnalyticType.Girl, $"{girl.SaveKey}{girl.Love}");
        girl.Hearts = 0;
        SetGirlInternal(girl, Act.Greeting);
        // Who leaves has her picture, and then somebody else stands there.
        if (!girl.HasLeft) Celebrate(girl);
        if (!Universe.PES) ShowPicture(girl);
    }

    /// <summary>The guide's last level is the end of the story. It raises her itself.</summary>
    void EndStory(Girl girl)
    {
        pendingOutro = true;
        Album.Add(girl.Data, 3);
        if (Settings.PopupsDisabled || Viewer is not { } viewer)
        {
            LaunchOutro();
            return;
        }
        // First of all: where there is no picture the viewer is done at once.
        viewer.SetOnIntroductionDoneCallback(LaunchOutro);
        viewer.InitAsync(girl, Girl.SpriteType.Lover);
    }

    void LaunchOutro()
    {
        pendingOutro = false;
        GameState.GetCutSceneProvider()?.LaunchOutro();
    }

    internal static Kiss? Viewer => GameState.FindChild<Kiss>("Popups/Album Popup");

    /// <summary>Three levels leave a picture in the album.</summary>
    void ShowPicture(Girl girl)
    {
        if (Girl.PictureOf(girl.Love) is not { } kind) return;
        Album.Add(girl.Data, kind - Girl.SpriteType.Intro);
        if (!Settings.PopupsDisabled) Viewer?.InitAsync(girl, kind);
        if (!girl.IsLover) return;
        GameState.GetIntroScreen()?.FinalImageStart();
        if (girl.GirlName == Balance.GirlName.DarkOne) SetGirl(Girl.FindGirl(Balance.GirlName.Sutra));
    }
}
