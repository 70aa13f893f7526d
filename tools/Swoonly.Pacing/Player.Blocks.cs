namespace Swoonly.Pacing;

/// <summary>How a player spends time blocks and diamonds.</summary>
public sealed partial class Player
{
    double nextMuddle;

    /// <summary>What shall run, and the blocks that are left.</summary>
    sealed class Plan(int free)
    {
        public HashSet<Component> Running { get; } = [];
        public int Free { get; private set; } = free;

        public bool Add(Component row)
        {
            var blocks = Blocks(row);
            if (blocks > Free || row is Hobby2 { Locked: true } or Hobby2 { Level.Value: >= Hobby2.MaxLevel } || !Running.Add(row)) return false;
            Free -= blocks;
            return true;
        }
    }

    public static int Blocks(Component row) => row is Job2 job ? job.States[job.Level].TimeBlocks : ((Hobby2)row).Data.TimeBlocks;

    void Arrange(bool isStaying)
    {
        if (habits.Careless && game.Now < nextMuddle) return;
        var plan = new Plan(FreeTime.Free + FreeTime.JobTime + FreeTime.HobbyTime);
        if (habits.Careless) Muddle(plan);
        else Think(plan, isStaying);
        // What stops makes room for what starts.
        foreach (var job in game.Jobs.Where(j => j.IsActive && !plan.Running.Contains(j))) job.OnJobClicked();
        foreach (var hobby in game.Hobbies.Where(h => h.Enabled && !plan.Running.Contains(h))) hobby.ToggleHobby();
        foreach (var row in plan.Running)
        {
            if (row is Job2 { IsActive: false } job) job.OnJobClicked();
            if (row is Hobby2 { Enabled: false } hobby) hobby.ToggleHobby();
        }
    }

    /// <summary>One good job always runs; then what something waits for, the quickest first; then whatever fits.</summary>
    void Think(Plan plan, bool isStaying)
    {
        var wanted = WantedSkills(out var nextGirl);
        SpendDiamonds(wanted);
        Job2[] jobs = [.. game.OpenJobs];
        if (habits.RandomJobs) random.Shuffle(jobs);
        else jobs = [.. jobs.OrderByDescending(j => PayAfterAWhile(j, isStaying) / Math.Sqrt(Blocks(j)))];
        if (jobs.Length > 0) plan.Add(jobs[0]);

        var tasks = wanted.Where(w => !w.Key.Locked).Select(w => (Hours: HoursTo(w.Key, w.Value) * (w.Key == nextGirl ? 0.2 : 1), Row: (Component)w.Key))
            .Concat(WantedJobs().Select(static w => (Hours: HoursTo(w.Key, w.Value), Row: (Component)w.Key)));
        var room = plan.Free * 0.8;
        foreach (var (_, row) in tasks.OrderBy(static t => t.Hours))
            if (room > 0 && plan.Add(row)) room -= Blocks(row);
        foreach (var job in jobs) plan.Add(job);
        foreach (var hobby in game.Hobbies.Where(static h => !h.Locked).OrderBy(static h => HoursTo(h, h.Level.Value + 1))) plan.Add(hobby);
    }

    /// <summary>Any job, something that a girl asks for, then whatever fits.</summary>
    void Muddle(Plan plan)
    {
        nextMuddle = game.Now + 10 * Minute;
        while (PlayerResources.Diamonds >= PlayedGame.GildCost)
        {
            PlayerResources.Diamonds -= PlayedGame.GildCost;
            if (random.NextDouble() < 0.5) game.Hobbies[random.Next(game.Hobbies.Length)].AddMultiplierSilent();
        }
        Component[] asked = [.. WantedSkills(out _).Keys, .. WantedJobs().Keys];
        Component[] rest = [.. game.OpenJobs, .. game.Hobbies];
        random.Shuffle(asked);
        random.Shuffle(rest);
        Job2[] jobs = [.. game.OpenJobs];
        foreach (var row in (Component[])[jobs[random.Next(jobs.Length)], .. asked.Take(2), .. rest]) plan.Add(row);
    }

    /// <summary>Money a second after some more work.</summary>
    public static double PayAfterAWhile(Job2 job, bool isStaying)
    {
        var (level, left) = (job.Level, Hour * (isStaying ? 0.2 : 4) * PlayedGame.Speed);
        for (; level < job.MaxLevel && left > Length(job, level); level++) left -= Length(job, level);
        return job.States[level].Income / job.States[level].TimeToComplete * (job.Gilded ? Job2.GildedMultipler : 1);
    }

    static double Length(Job2 job, int level) => (double)job.States[level].TimeToComplete * job.States[level].ExperienceToNextLevel;

    public static double HoursTo(Job2 job, int level)
    {
        var left = Enumerable.Range(job.Level, Math.Max(0, level - job.Level)).Sum(l => Length(job, l)) - job.Experience * (double)job.States[job.Level].TimeToComplete;
        return Math.Max(0, left) / PlayedGame.Speed / Hour;
    }

    public static double HoursTo(Hobby2 hobby, int level)
    {
        var (first, growth) = (hobby.Data.InitialTime, hobby.Data.IncreasePerLevel);
        var total = first * (Math.Pow(growth, level) - Math.Pow(growth, hobby.Level.Value)) / (growth - 1);
        return total / (PlayedGame.Speed * (hobby.Gilded ? Hobby2.GildedSpeed : 1)) / Hour;
    }

    /// <summary>Levels that a girl, or the way to the next ones, waits for.</summary>
    Dictionary<Hobby2, int> WantedSkills(out Hobby2? nextGirl)
    {
        Dictionary<Hobby2, int> wanted = [];
        nextGirl = null;
        foreach (var (model, isFirst) in game.Girls.Where(static g => !Girls.IsUnlocked(g.GirlName)).Take(3).Select(static (g, i) => (g.Data, i == 0)))
            foreach (var (kind, level) in model.UnlockType.Zip(model.UnlockRequirement))
            {
                if (Array.Find(game.Hobbies, h => h.Data.Resource.NameToLower == kind) is { } hobby)
                {
                    Want(hobby, level);
                    nextGirl ??= hobby;
                }
                if (Array.Find(game.Jobs, j => j.Data.Name.Equals(kind, StringComparison.OrdinalIgnoreCase)) is { } job) WantJob(job);
            }
        foreach (var girl in game.Met.Where(IsOpenTo))
            foreach (var (_, wish) in Wishes(girl))
                if (wish.Kind == Requirement.RequirementType.Skill) Want(game.Hobbies[wish.Id - 1], (int)wish.Quantity);
                else if (wish.Kind == Requirement.RequirementType.Job) WantJob(game.Jobs[wish.Id - 1]);
                else if (wish.Kind == Requirement.RequirementType.AllHobbies)
                    foreach (var hobby in game.Hobbies) Want(hobby, (int)wish.Quantity);
        if (game.NextGoal is { Kind: Requirement.RequirementType.Skill } skill) Want(game.Hobbies[skill.Id - 1], (int)skill.Quantity);
        if (game.NextGoal is { Kind: Requirement.RequirementType.Job } title) WantJob(game.Jobs[title.Id - 1]);
        foreach (var job in game.Jobs.Where(static j => !PlayedGame.IsOpen(j) && j.Data.UnlockHobby != null).Take(2)) WantJob(job);
        return wanted;

        void Want(Hobby2 hobby, int level)
        {
            if (hobby.Level.Value < level && level < wanted.GetValueOrDefault(hobby, int.MaxValue)) wanted[hobby] = level;
        }

        void WantJob(Job2 job)
        {
            if (PlayedGame.IsOpen(job)) return;
            foreach (var (resource, level) in (job.Data.UnlockHobby ?? []).Zip(job.Data.UnlockLevel ?? [])) Want(Array.Find(game.Hobbies, h => h.Data.Resource.Id == resource)!, level);
        }
    }

    /// <summary>Titles that a girl waits for.</summary>
    Dictionary<Job2, int> WantedJobs()
    {
        Dictionary<Job2, int> wanted = [];
        if (game.NextGoal is { Kind: Requirement.RequirementType.Job } goal && game.Jobs[goal.Id - 1] is var next && PlayedGame.IsOpen(next)) wanted[next] = (int)goal.Quantity;
        foreach (var girl in game.Met.Where(IsOpenTo))
            foreach (var (slot, wish) in Wishes(girl).Where(w => !IsMet(girl, w.Slot)))
                if (wish.Kind == Requirement.RequirementType.Job && game.Jobs[wish.Id - 1] is var job && PlayedGame.IsOpen(job)) wanted[job] = Math.Min((int)wish.Quantity, wanted.GetValueOrDefault(job, int.MaxValue));
                else if (wish.Kind == Requirement.RequirementType.AllJobs)
                    foreach (var open in game.OpenJobs.Where(static j => j.Level < j.MaxLevel)) wanted.TryAdd(open, open.MaxLevel);
        return wanted;
    }

    void SpendDiamonds(Dictionary<Hobby2, int> wanted)
    {
        while (habits.Skips && !Universe.PES && PlayerResources.Diamonds >= Store2.SkipResetCost && GameState.PendingPrestige.Value >= 0.7 * GameState.TimeMultiplier.Value && GameState.TimeMultiplier.Value < GameState.HighestBoost)
        {
            PlayerResources.Diamonds -= Store2.SkipResetCost;
            // What was collected counts at once, and stays collected.
            GameState.TimeMultiplier.Value = Math.Min(GameState.HighestBoost, GameState.TimeMultiplier.Value + GameState.PendingPrestige.Value);
            Achievements.HandleReset();
        }
        while (habits.Gilds && PlayerResources.Diamonds >= PlayedGame.GildCost)
        {
            var slowest = wanted.Where(static w => !w.Key.Gilded && !w.Key.Locked).Select(static w => (Hours: HoursTo(w.Key, w.Value), Hobby: w.Key)).OrderByDescending(static w => w.Hours).FirstOrDefault();
            if (slowest.Hours > 3) slowest.Hobby.AddMultiplierSilent();
            else if (Array.TrueForAll(game.Hobbies, static h => h.Gilded) && game.OpenJobs.LastOrDefault(static j => !j.Gilded) is { } job) job.AddMultiplierSilent();
            else return;
            PlayerResources.Diamonds -= PlayedGame.GildCost;
            Diary.Note("gild", $"{game.Hobbies.Count(static h => h.Gilded) + game.Jobs.Count(static j => j.Gilded)}");
        }
    }

    /// <summary>The dearest hobbies give way first.</summary>
    bool MakeRoom(int blocks)
    {
        foreach (var hobby in game.Hobbies.OrderByDescending(static h => h.Data.TimeBlocks))
            if (FreeTime.Free < blocks && hobby.Enabled) hobby.ToggleHobby();
        foreach (var job in game.Jobs)
            if (FreeTime.Free < blocks && job.IsActive) job.OnJobClicked();
        return FreeTime.Free >= blocks;
    }
}
