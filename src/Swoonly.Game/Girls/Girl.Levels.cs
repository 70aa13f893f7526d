namespace Swoonly.Game;

/// <summary>The ladder from adversary to lover, and what each step asks for.</summary>
public sealed partial class Girl
{
    GirlModel.GirlLevel? cachedLevel;
    Requirement[]? cachedRequirements;
    long cachedHeartReq;

    /// <summary>The line of the level-up was heard; the next one follows it up.</summary>
    public bool DisplayFollowUp { get; set; }
    public GirlModel.GirlLevel? CachedLevel => cachedLevel;

    public int Love
    {
        get => Math.Clamp(love, 0, (int)LoveLevel.Lover);
        set
        {
            var next = Math.Clamp(value, 0, (int)LoveLevel.Lover);
            if (next > love)
            {
                ReceivedDates = 0;
                GiftCount = new int[Slots];
                DateCount = new int[Slots];
                GameState.AddPrestige((Universe.Stats.GetValueOrDefault(Data.Id)?.PrestigePerLevel ?? 0) * (next + 1));
                GameState.currentState?.QueueSave();
            }
            love = next;
            StoreState();
            // The guide takes her time now. Later nobody would know who has it.
            if (GirlName == Balance.GirlName.VEzara) GameState.GetAchievements()?.UpdateFreeTime();
        }
    }

    /// <summary>There is no higher level: her heart is full, and nothing is left to wish for.</summary>
    public bool IsLover => Love == (int)LoveLevel.Lover;

    /// <summary>Two go on once they were won: one to see what else can end well, the other to the next client. From then on they write.</summary>
    public bool HasLeft => !Universe.PES && GirlName is Balance.GirlName.DarkOne or Balance.GirlName.VEzara && IsLover;

    public long HeartRequirement
    {
        get
        {
            CheckCachedRequirements();
            return cachedHeartReq;
        }
    }

    /// <summary>Besides hearts.</summary>
    public Requirement[] Requirements
    {
        get
        {
            CheckCachedRequirements();
            return cachedRequirements ?? [];
        }
    }

    /// <summary>What she says of them. Desdemona asks for something ridiculous, and only then for what she has kept for the end.</summary>
    internal Requirement[] Wishes
    {
        get
        {
            var all = Requirements;
            var ridiculous = Array.FindIndex(all, static r => r.Type == Requirement.RequirementType.FakeGift);
            if (ridiculous < 0) return all;
            var said = all[..^1];
            if (all[ridiculous].UpdateRequirement()) said[ridiculous] = all[^1];
            return said;
        }
    }

    /// <summary>What she still waits for; null when enough of it was given or nobody asked.</summary>
    internal Requirement? WishFor(GiftModel gift) => IsLover ? null : Array.Find(Wishes, r => r.Gift == gift && !r.UpdateRequirement());

    public void ResetRequirements() => CheckCachedRequirements();

    /// <summary>Without any of the effects of a new level.</summary>
    public void SetLove(int value)
    {
        love = value;
        StoreState();
    }

    public bool MeetsRequirements()
    {
        var needed = Requirements;
        if (Girls.CurrentGirl == null) return false;
        if (needed.Length == 0) return Girls.CurrentGirl is { GirlName: Balance.GirlName.Eva } eva && !eva.IsLover;
        // All of them are asked: some keep their own display up to date.
        var met = true;
        foreach (var requirement in needed) met &= requirement.UpdateRequirement();
        return met;
    }

    /// <summary>The caller has made sure that she wants to.</summary>
    public void AdvanceRelationship()
    {
        var from = love;
        if (from < (int)LoveLevel.Lover) PayRequirements();
        if (from == (int)LoveLevel.Girlfriend && !Universe.PES)
        {
            if (GirlName == Balance.GirlName.DarkOne) GameState.SetTimeMultiplier(GameState.HighestBoost);
            if (GirlName == Balance.GirlName.Shibuki) GameState.SetTimeMultiplier(Math.Min(GameState.TimeMultiplier.Value + 45, GameState.HighestBoost));
        }
        Love++;
        SetIcon();
        if (Universe.PES) AwardDiamonds(IsLover ? 3 : 1, Data.Id);
        Achievements.TriggerLoveAchievement(GirlName);
        MobileNotificationsManager.Init();
    }

    void PayRequirements()
    {
        foreach (var requirement in cachedLevel?.Requirements ?? [])
            switch (requirement.Kind)
            {
                case Requirement.RequirementType.PrestigeConsume: GameState.SetTimeMultiplier(GameState.TimeMultiplier.Value - requirement.Quantity); break;
                case Requirement.RequirementType.DiamondConsume: PlayerResources.PlayerSetDiamonds(PlayerResources.Diamonds - (int)requirement.Quantity, "girl_req", GetAnalyticsId()); break;
                case Requirement.RequirementType.MoneyConsume: PlayerResources.PlayerSubtractCash(requirement.Quantity, "girl_req", "", GetAnalyticsId()); break;
            }
    }

    /// <summary>Valid for one level in one language. Requirements are made for the present level only: some open hobbies by being made.</summary>
    void CheckCachedRequirements()
    {
        var index = Math.Clamp(love, 0, (int)LoveLevel.Girlfriend);
        var language = Translations.SelectedLanguage;
        if (cachedLevel != null && cachedLevel.Level == index + 1 && cachedLevel.Language == language) return;
        cachedLevel = Data.Levels[index];
        cachedLevel.Language = language;
        // A level that can't be read asks for nothing. Her hearts wait for the day when it can.
        cachedHeartReq = cachedLevel.Requirements is [var first, ..] ? first.Quantity : hearts;
        cachedRequirements = [.. cachedLevel.Requirements.Skip(1).Select(Build)];
    }

    Requirement Build(GirlModel.GirlRequirement needed, int position)
    {
        var (id, quantity) = (needed.Id, needed.Quantity);
        var count = (int)Math.Min(int.MaxValue, quantity);
        var built = needed.Kind switch
        {
            Requirement.RequirementType.Skill => Requirement.NewSkillRequirement((Requirement.Skill)(id - 1), count, unlockHobby: true),
            Requirement.RequirementType.Money => Requirement.NewMoneyRequirement(quantity, consume: false),
            Requirement.RequirementType.Job => Requirement.NewJobRequirement(id, count, goalPage: false),
            Requirement.RequirementType.Time => Requirement.NewTimeBlockRequirement(count),
            Requirement.RequirementType.Gift => Requirement.NewGiftRequirement(position, this, id, count),
            Requirement.RequirementType.Date => Requirement.NewDateRequirement(position, this, id, count),
            Requirement.RequirementType.Achievement => Requirement.NewAchievementRequirement(this, count),
            Requirement.RequirementType.Diamond => Requirement.NewDiamondRequirement(this, count, consume: false),
            Requirement.RequirementType.Prestige => Requirement.NewPrestigeRequirement(quantity, consume: false),
            Requirement.RequirementType.PrestigeConsume => Requirement.NewPrestigeRequirement(quantity, consume: true),
            Requirement.RequirementType.Album => Requirement.NewFullAlbumRequirement(this),
            Requirement.RequirementType.TotalDates => Requirement.NewDateCountRequirement(count),
            Requirement.RequirementType.TotalGifts => Requirement.NewGiftCountRequirement(count),
            Requirement.RequirementType.MoneyConsume => Requirement.NewMoneyRequirement(quantity, consume: true),
            Requirement.RequirementType.DiamondConsume => Requirement.NewDiamondRequirement(this, count, consume: true),
            Requirement.RequirementType.JobGild => Requirement.NewJobGildRequirement(count),
            Requirement.RequirementType.HobbyGild => Requirement.NewSkillGildRequirement(count),
            Requirement.RequirementType.AllJobs => Requirement.NewJobsMaxLevelRequirement(),
            Requirement.RequirementType.AllHobbies => Requirement.NewAllSkillRequirement(count),
            Requirement.RequirementType.GirlsAtLover => Requirement.NewGirlsAtLoverRequirement(count),
            Requirement.RequirementType.GirlLevel => Requirement.NewGirlLevelRequirement(id, count),
            Requirement.RequirementType.FakeGift => Requirement.NewFakeGiftRequirement(position, this, id, count),
            Requirement.RequirementType.FreeTimeBlock => Requirement.NewFreeTimeBlockRequirement(count),
            _ => Requirement.NewMoneyRequirement(10, consume: false),
        };
        built.Index = position;
        return built;
    }
}
