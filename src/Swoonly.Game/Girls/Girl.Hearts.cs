namespace Swoonly.Game;

/// <summary>Hearts: given by gifts and dates, and by themselves from the player's level in her favourite skill.</summary>
public sealed partial class Girl
{
    const int SecondsPerLevel = 30;
    const int SeasonSecondsPerLevel = 3;

    /// <summary>Hearts the Dark One loses where another girl gains one: faster than anybody can wait.</summary>
    const long DarkOneLoss = 50000;

    float currentTime;
    int favoriteSkill = -1;
    bool reportedSkill;

    public long Hearts
    {
        get
        {
            if (cachedLevel == null) return hearts;
            CheckCachedRequirements();
            return Math.Clamp(hearts, 0, cachedHeartReq);
        }
        set
        {
            var needed = HeartRequirement;
            if (IsLover || value == hearts || (value > needed && hearts == needed)) return;
            if (value > hearts)
            {
                PlayerResources.HeartCount = PlayerResources.HeartCount > long.MaxValue - (value - hearts)
                    ? long.MaxValue
                    : PlayerResources.HeartCount + (value - hearts);
                if (IsBeingShown)
                {
                    GameState.GetGirlScreen()!.HeartParticles(value - hearts);
                    Utilities.PlaySound(Audio.AudioFile.Hearts);
                }
            }
            hearts = Math.Min(value, needed);
            StoreStateFast();
        }
    }

    /// <summary>Index of the skill that charms her; −1 for somebody without one.</summary>
    public int FavoriteSkill
    {
        get
        {
            if (favoriteSkill >= 0 || reportedSkill) return favoriteSkill;
            if (Universe.Stats.GetValueOrDefault(Data.Id)?.FavouriteSkill is { } skill) return favoriteSkill = skill.Id - 1;
            reportedSkill = true;
            Log.Error($"[Girl] {Data.Name} has no favourite skill");
            return favoriteSkill;
        }
    }

    /// <summary>The player's level in what she likes best.</summary>
    public int SkillForHer => FavoriteSkill >= 0 ? Skills.SkillLevel[FavoriteSkill] : 0;

    /// <summary>What she gives by herself; a season is ten times as fast.</summary>
    public float HeartsPerSecond => SkillForHer / (float)(Universe.PES ? SeasonSecondsPerLevel : SecondsPerLevel);

    /// <summary>The end of all things does not grow fond of anybody: time takes her hearts away.</summary>
    public bool Forgets => GirlName == Balance.GirlName.DarkOne && !Universe.PES;

    bool IsBeingShown => Girls.CurrentGirl == this && Girls.IsOpen;

    /// <summary>Quietly: not counted, no sound.</summary>
    public void SetHearts(long value, bool playParticles)
    {
        var needed = HeartRequirement;
        if (hearts >= needed || value == hearts) return;
        value = Math.Min(value, needed);
        if (playParticles && IsBeingShown) GameState.GetGirlScreen()!.HeartParticles(Math.Max(0, value - hearts));
        hearts = value;
        StoreStateFast();
    }

    public GameState.UpdateType PerformUpdate(float dt)
    {
        if (TalkCooldown > 0) TalkCooldown -= dt;
        if (PokeCooldown > 0) PokeCooldown -= dt;
        if (GiftCooldown > 0) GiftCooldown -= dt;
        if (DateCooldown > 0) DateCooldown -= dt;
        // Nobody grows fond of a stranger, and above a lover there is nothing.
        if ((hearts == 0 && love <= 0) || love >= (int)LoveLevel.Lover) return GameState.UpdateType.None;
        var perSecond = HeartsPerSecond;
        if (perSecond <= 0) return GameState.UpdateType.None;
        currentTime += perSecond * dt;
        if (currentTime <= 1) return GameState.UpdateType.None;
        var wasFull = hearts >= HeartRequirement;
        if (Forgets) Forget();
        else Grow();
        if (Girls.CurrentGirl != this) return GameState.UpdateType.None;
        GameState.GetGirlScreen()?.UpdateHeartText(false);
        // A full heart is news like money: the screen asks whether she offers the next level.
        return !wasFull && hearts >= HeartRequirement ? GameState.UpdateType.Money : GameState.UpdateType.None;
    }

    void Grow()
    {
        var whole = (long)currentTime;
        if (currentTime > HeartRequirement)
        {
            SetHearts(HeartRequirement, false);
            currentTime = 0;
            return;
        }
        SetHearts(Hearts + whole, false);
        currentTime -= whole;
    }

    void Forget()
    {
        if (currentTime > Hearts)
        {
            SetHearts(1, false);
            currentTime = 0;
            return;
        }
        var loss = Math.Min((long)currentTime * DarkOneLoss, Hearts);
        SetHearts(Hearts - loss, false);
        if (hearts <= 0) SetHearts(1, false);
        currentTime -= loss / DarkOneLoss;
    }
}
