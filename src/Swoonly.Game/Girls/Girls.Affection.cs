namespace Swoonly.Game;

/// <summary>How she feels, as the screen shows it.</summary>
public sealed partial class Girls
{
    const float BarLength = 441;
    const long MostHeartsInFull = 100_000_000;
    const int MostParticles = 25;

    static readonly Color[] AffectionColors =
    [
        Rgb(25, 51, 152), Rgb(51, 102, 255), Rgb(102, 255, 255), Rgb(102, 255, 0), Rgb(255, 204, 0), Rgb(255, 102, 0), Rgb(255, 0, 0), Rgb(255, 50, 73), Rgb(255, 100, 147), Rgb(255, 100, 147),
    ];

    /// <summary>Not everybody gives hearts.</summary>
    static readonly Dictionary<Balance.GirlName, string> HeartPictures = new() { [Balance.GirlName.Odango] = "rice", [Balance.GirlName.Dodizez] = "pixel-heart", [Balance.GirlName.Riraz] = "coffee", [Balance.GirlName.Lydia] = "rat-1" };

    (long Hearts, long Needed, int Love, Balance.GirlName Girl, float Passive) lastHeartText = (-1, -1, -1, Balance.GirlName.Unknown, 0);
    float heartTempo;
    float loveAnimation;

    public Image? AffectionPointer { get; set; }
    public Image? AffectionFill { get; set; }
    public Text? AffectionText { get; set; }
    public Text? HeartValue { get; set; }
    public Text? StatBonus { get; set; }

    /// <summary>Behind three girls the sky burns.</summary>
    public SpringCanvasGroupAlpha? KaijuBackground { get; set; }

    public void ResetLoveAnimation() => loveAnimation = 1;

    public void HeartParticles(long count)
    {
        if (Settings.ParticlesDisabled || Object.Find<Particles>("Heart System") is not { } hearts) return;
        hearts.Sprite = Assets.Find<Sprite>(CurrentGirl == null ? "heart" : HeartPictures.GetValueOrDefault(CurrentGirl.GirlName, "heart"));
        hearts.Emit((int)Math.Min(MostParticles, count));
    }

    /// <summary>A level is a moment to look forward to.</summary>
    void Celebrate(Girl girl)
    {
        HeartParticles(MostParticles);
        ShowFace(girl, girl.Love > (int)Girl.LoveLevel.Friendzoned ? Girl.SpriteType.LikesYouLots : Girl.SpriteType.Happy);
        Object.Find<LevelCelebration>("Level Celebration")?.Show(girl);
    }

    public void UpdateHeartText(bool changeLanguage)
    {
        if (CurrentGirl is not { } girl) return;
        var (hearts, needed) = (girl.Hearts, girl.HeartRequirement);
        // A full heart stands still, and her skill and the game's speed go on.
        var passive = girl.HeartsPerSecond * GameState.Speed;
        var now = (hearts, needed, girl.Love, girl.GirlName, passive);
        if (!changeLanguage && lastHeartText == now) return;
        lastHeartText = now;
        HeartValue?.Value = girl.IsLover ? Translations.GetTranslation("everything_else_3_1", "100% complete") : Translations.Progress(hearts, needed, MostHeartsInFull);
        ShowPassive(girl, passive);
        UpdateAffectionPointerPosition(girl);
        if (!girl.IsLover) UpdateRequirementFill(0, hearts / (float)Math.Max(1, needed));
    }

    void ShowPassive(Girl girl, float perSecond)
    {
        if (StatBonus?.Object.Parent is not { } chip) return;
        chip.Active = perSecond > 0 && !girl.Forgets && !girl.IsLover;
        if (!chip.Active) return;
        var digits = perSecond < 0.1 ? "0.##" : perSecond < 10 ? "0.#" : "n0";
        StatBonus.Value = Translations.Format("text_hearts_per_second", "+{0}/s", perSecond.ToString(digits, Translations.CultureContext));
        if (chip.Find<Image>("Icon") is { } icon && Universe.Hobbies.GetValueOrDefault((short)(girl.FavoriteSkill + 1)) is { } hobby)
            icon.Sprite = Assets.Find<Sprite>(hobby.Resource.SpriteKey);
    }

    public void UpdateAffectionPointerPosition(Girl girl)
    {
        var part = Math.Min(1, (girl.Love + Math.Min(1, girl.Hearts / (float)Math.Max(1, girl.HeartRequirement))) / 9);
        var x = part * BarLength;
        AffectionPointer?.Object.Position = new Vector2(x - 215, 14);
        AffectionText?.Object.Position = new Vector2(Math.Clamp(x - 215, -140, 180), 64);
        // It ends under the marker, which stands a little inside the bar from the first moment.
        AffectionFill?.Fill = (x + 49) / 513;
    }

    void ShowLevel(Girl girl)
    {
        AffectionPointer?.Tint = AffectionColors[girl.Love];
        AffectionText.Write(() => ((Girl.LoveLevel)girl.Love).ToFriendlyString());
    }

    /// <summary>Her heart beats faster the more she likes the player.</summary>
    void Pulse(Girl girl)
    {
        heartTempo = (heartTempo + Time.Delta * (girl.Love * 1.5f + 1)) % MathF.Tau;
        AffectionPointer?.Beat = 0.08f * MathF.Sin(heartTempo);
        if (girl.CurrentSpriteType != Girl.SpriteType.LikesYouLots || (loveAnimation -= Time.Delta) > 0) return;
        girl.SetSpriteType(girl.Love == 0 ? Girl.SpriteType.Scenario : Girl.SpriteType.LikesYou);
        ShowFace(girl, girl.CurrentSpriteType);
    }

    /// <summary>A picture that is still being made for somebody else is never shown: the figure waits for the last one it was given.</summary>
    internal void ShowFace(Girl girl, Girl.SpriteType type)
    {
        // Whoever can't stand the player has only one face for him. The first of all answers: so one learns that a tap is felt.
        if (girl is { Love: 0, IsInHospital: false } && !Universe.PES) type = Girl.SpriteType.Scenario;
        Object.Find<Figure>("Girl Information/Girl Popup/Girl Popup Pose/Animated")?.Skeleton = girl.GetSkeleton(type);
        KaijuBackground?.SetGoal(Girl.IsKaijuGirl(girl.GirlName) ? 1 : 0, resetVelocity: false);
        OnGirlSpriteChanged.Raise((girl, type));
    }

    void UpdateTalkPokeCooldowns(Girl girl)
    {
        DoCooldown("Talk Button", Translations.TranslateTalkText(girl.Love), girl.TalkCooldown, girl.TalkCooldownLength);
        DoCooldown("Gift Button", Translations.GetTranslation("everything_else_9_1", "Gift"), girl.GiftCooldown, girl.GiftCooldownLength);
        DoCooldown("Date Button", Translations.GetTranslation("everything_else_9_2", "Date"), girl.DateCooldown, girl.DateCooldownLength);
    }

    void DoCooldown(string button, string defaultText, float cooldown, float cooldownLength)
    {
        if (Object.Find($"Girl Information/Interaction Buttons/{button}") is not { } o) return;
        var left = cooldown / GameState.Speed;
        var text = cooldown <= 0 ? defaultText
            : left > 60 ? string.Create(CultureInfo.InvariantCulture, $"{Math.Floor(left / 60):n0}:{left % 60:n0}s")
            : Translations.TimerOf(string.Create(Translations.CultureContext, $"{left:0.0}s"));
        o.Write("Text", text);
        o.Find<Image>("Cooldown")?.Fill = cooldown > 0 ? cooldown / cooldownLength : 0;
        o.Find<Image>("Icon")?.Alpha = cooldown > 0 || o.Get<Button>() is { Interactable: false } ? 0.45f : 1;
    }

    static Color Rgb(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
