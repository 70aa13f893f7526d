namespace Swoonly.Game;

/// <summary>A goal of an event season: something to reach, and a reward.</summary>
public sealed class GoalModel
{
    public const string TICKET_SWAP_KEY = "GirlRewardPayout";
    public const int REWARD_UNRECORDED = 0;
    public const int REWARD_GIRL = 1;
    public const int REWARD_TICKETS = 2;

    readonly string[] _csv;
    readonly string _pesId;
    readonly GirlModel.GirlRequirement _requirement;

    /// <param name="csv">The goal's row.</param>
    /// <param name="universe">Resolves the requirement; without one only the rewards can be read.</param>
    /// <param name="pesId">The season's id.</param>
    public GoalModel(string[] csv, Universe.UniverseData? universe, string pesId)
    {
        _csv = csv;
        _pesId = pesId;
        Id = csv.Short(0);
        if (universe != null)
        {
            _requirement = GirlModel.GirlLevel.BuildRequirement(universe, csv[2], csv.Long(3));
            Target = _requirement.Id;
        }
        RewardIcon = csv[7];
        RefreshReward();
    }

    public short Id { get; }
    public Requirement? Requirement { get; private set; }
    public string RewardType { get; private set; } = "";
    public string RewardAmount { get; private set; } = "";
    public string RewardText { get; private set; } = "";

    public string RewardIcon { get; }
    public short Target { get; }

    /// <summary>As the sheet names it.</summary>
    internal GirlModel.GirlRequirement Needed => _requirement;

    /// <summary>Free for the goals panel.</summary>
    public int RewardMapping { get; set; }
    public Sprite? Icon => null;
    public string TicketSwapKey => _pesId + TICKET_SWAP_KEY + Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Makes the live requirement, before the goals are shown.</summary>
    public void InitGoal()
    {
        var quantity = (int)_requirement.Quantity;
        Requirement = _requirement.Kind switch
        {
            Game.Requirement.RequirementType.Skill => Game.Requirement.NewSkillRequirement((Requirement.Skill)(_requirement.Id - 1), quantity, unlockHobby: false),
            Game.Requirement.RequirementType.Money => Game.Requirement.NewMoneyRequirement(_csv.Double(3), consume: false),
            Game.Requirement.RequirementType.Job => Game.Requirement.NewJobRequirement(_requirement.Id, quantity, goalPage: true),
            Game.Requirement.RequirementType.GirlLevel => Game.Requirement.NewGirlLevelRequirement(_requirement.Id, quantity),
            _ => Requirement,
        };
    }

    /// <summary>A girl whom the player has already becomes a hundred tickets.</summary>
    public void RefreshReward()
    {
        (RewardType, RewardAmount, RewardText) = (_csv[4], _csv[5], _csv[6]);
        if (!IsSwappableGirlReward()) return;
        var recorded = PlayerPrefs.GetInt(TicketSwapKey, ignorePes: true);
        if (recorded == REWARD_TICKETS || (recorded == REWARD_UNRECORDED && KorvaneInventory.HasItem(_csv[5])))
            (RewardType, RewardAmount, RewardText) = ("Ticket", "100", "100 Tickets");
    }

    public int Tickets => int.TryParse(RewardAmount, CultureInfo.InvariantCulture, out var count) ? count : 0;

    /// <summary>The sheet's text promises somebody who is there already.</summary>
    public bool IsSwapped => IsSwappableGirlReward() && RewardType == "Ticket";

    public bool IsSwappableGirlReward() => _csv[4] == "Girl" && _csv[5] != nameof(Balance.GirlName.RerodiVevore);

    /// <summary>Records the choice when the goal is claimed, so that it stays when she comes to the player another way.</summary>
    public void LockReward()
    {
        if (IsSwappableGirlReward()) PlayerPrefs.SetInt(TicketSwapKey, RewardType == "Ticket" ? REWARD_TICKETS : REWARD_GIRL, ignorePes: true);
    }

    public void UnlockReward()
    {
        if (IsSwappableGirlReward()) PlayerPrefs.DeleteKey(TicketSwapKey, ignorePes: true);
    }
}
