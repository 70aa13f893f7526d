namespace Swoonly.Game;

public partial class GirlModel
{
    public delegate bool UnlockRequirementDelegate();

    const short Eva = 15;

    UnlockRequirementDelegate[]? _unlockRequirements;
    KorvaneInventory.KorvaneItem _korvaneItem = KorvaneInventory.KorvaneItem.Unknown;
    bool reportedPhone;

    /// <summary>Whether she can be met now.</summary>
    public bool IsUnlocked()
    {
        if (UnlockType.Length == 0) return true;
        if (Universe.PES && Id == 2 && GameState.Timeline.Value > 0) return true;
        _unlockRequirements ??= BuildConditions();
        return _unlockRequirements.All(static c => c());
    }

    UnlockRequirementDelegate[] BuildConditions()
    {
        var conditions = UnlockType.Zip(UnlockRequirement, Condition).OfType<UnlockRequirementDelegate>().ToArray();
        if (conditions.Length < UnlockType.Length) Log.Error($"Unable to check req for {Name}");
        return conditions;
    }

    UnlockRequirementDelegate? Condition(string kind, int n)
    {
        switch (kind)
        {
            case "money": return () => PlayerResources.Cash >= n;
            case "multiplierreset": return () => GameState.TimeMultiplier.Value >= n;
            case "timeline": return () => GameState.Timeline.Value >= n;
            case "store" or "pes": return () => GirlIsOwnedOnKorvane(Name);
            case "storelte": return IsOwnedOrWon;
            case "phonefling": return IsPhoneDone;
            case "storephonefling": return () => GirlIsOwnedOnKorvane(Name) && IsPhoneDone();
            case "ltestorephonefling": return () => IsOwnedOrWon() && IsPhoneDone();
        }
        if (JobOf(kind) is { } job)
        {
            if (Id == Eva && kind == "wizard" && n == 1) return HasWorkedAsWizard;
            return () => Job2.ActiveJobs.Find(j => j.Data == job) is { } row && HasJobLevel(job, row, n);
        }
        if (HobbyOf(kind) is { } hobby) return () => HasHobbyLevel(hobby, n);
        if (Universe.Girls.Values.FirstOrDefault(g => g.Name.Equals(kind, StringComparison.OrdinalIgnoreCase)) is { } girl) return () => HasGirlLevel(girl, n);
        return null;
    }

    static JobModel? JobOf(string kind) => Universe.Jobs.Values.FirstOrDefault(j => j.Name.Equals(kind, StringComparison.OrdinalIgnoreCase));
    static HobbyModel? HobbyOf(string kind) => Universe.Hobbies.Values.FirstOrDefault(h => h.Resource.NameToLower == kind);

    /// <summary>The row of the job or hobby that she waits for.</summary>
    internal SceneObject? WayToHer => UnlockType is not [var kind, ..] ? null
        : JobOf(kind) is { } job ? Job2.RowOf(job)
        : HobbyOf(kind) is { } hobby ? Hobby2.RowOf(hobby)
        : null;

    bool IsOwnedOrWon() => GirlIsOwnedOnKorvane(Name) || (!Universe.PES && TaskManager.GirlOwnedThroughLte(Id));

    bool IsPhoneDone()
    {
        try
        {
            return Universe.IsPhoneFlingCompleted((short)StoreData.PhoneFlingId);
        }
        catch (ArgumentException e)
        {
            // A contact that is not in the sheet yet must not stop the start of the game.
            if (!reportedPhone) Log.Error($"[GirlModel] {Name}: {e.Message}");
            reportedPhone = true;
            return false;
        }
    }

    static bool HasWorkedAsWizard() => !Job2.ActiveJobs.Exists(static j => j.JobType == Requirement.JobType.Wizard && j.experience <= 0 && j.Level < 2);

    public bool GirlIsOwnedOnKorvane(string girlName)
    {
        if (_korvaneItem == KorvaneInventory.KorvaneItem.Unknown)
            _korvaneItem = Row.Member<KorvaneInventory.KorvaneItem>(girlName) ?? KorvaneInventory.KorvaneItem.Unknown;
        return KorvaneInventory.HasItem(_korvaneItem);
    }

    public static bool HasJobLevel(JobModel jobModel, Job2 job, int level) =>
        level == 0 ? Job2.AvailableJobs.HasFlag(jobModel.Type) : job.Level >= level;

    public static bool HasHobbyLevel(HobbyModel hobbyModel, int level) => Skills.SkillLevel[hobbyModel.Id - 1] >= level;

    public static bool HasGirlLevel(GirlModel girlModel, int level)
    {
        // Velvora never comes; who waits for her waits for the one before.
        if ((Girl.FindGirl(girlModel.GirlName) ?? (girlModel.GirlName == Balance.GirlName.Velvora ? Girl.FindGirl(Balance.GirlName.Elle) : null)) is not { } girl) return false;
        if (level > 0) return girl.Love >= level;
        return girl.Love > 0 || girl.Hearts > 0 || Girls.IsUnlocked(girlModel.Id);
    }
}
