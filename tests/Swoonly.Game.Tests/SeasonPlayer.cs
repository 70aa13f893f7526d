using Swoonly.Pacing;

namespace Swoonly.Game.Tests;

/// <summary>Plays a season with a finger: comes by, claims, talks, gives, goes out, sees to jobs and hobbies, and leaves.</summary>
sealed class SeasonPlayer(GameHost game)
{
    const string Buttons = "Girls/Girl Information/Interaction Buttons/";
    const string Gifting = "Girls/Popups/Gifting";
    const string Purchase = "Girls/Popups/Gift Buy Popup/Dialog/";

    /// <summary>Somebody who looks in every two hours, and sleeps.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromHours(2);

    /// <summary>A gift needs half a minute until the next one.</summary>
    static readonly TimeSpan Breath = TimeSpan.FromSeconds(31);

    const int Rounds = 4;

    public static int Claimed => Universe.Goals.Keys.Count(static id => (PlayerPrefs.GetInt("Goals") & 1 << id) != 0);
    public static bool IsOver => Claimed == Universe.Goals.Count;

    public static string State => $"{Claimed} goals; {string.Join(", ", Universe.GirlList.Values.Select(static g => $"{g.GirlName} {g.Love} {g.Hearts}/{g.HeartRequirement}"))}; ${PlayerResources.Cash:0}; "
        + string.Join(", ", Job2.ActiveJobs.Select(static j => $"{j.Data.Name} {j.Level}")) + "; " + string.Join(", ", Hobby2.ActiveHobbies.Select(static h => $"{h.Data.Resource.Name} {h.Level.Value}"));

    static IEnumerable<Girl> Met => Universe.GirlList.Values.Where(static g => Girls.IsUnlocked(g.GirlName)).ToArray();

    /// <summary>Until that many goals are claimed, or for that many days.</summary>
    public void Play(double days, int goals = int.MaxValue)
    {
        for (var end = Time.UtcNow.AddDays(days); Claimed < Math.Min(goals, Universe.Goals.Count) && Time.UtcNow < end;)
        {
            Visit();
            game.Skip(Pause);
            game.Frame(10);
            if (!Universe.PES) return;
        }
    }

    public void Visit()
    {
        for (var round = 0; round < Rounds && !IsOver; round++)
        {
            Read();
            ClaimGoals();
            Travel();
            foreach (var girl in Met.Where(static g => !g.IsLover)) Court(girl);
            if (round is 0 or Rounds - 1) Work();
            game.Skip(Breath);
        }
    }

    /// <summary>Everything that is said, asked or offered.</summary>
    public void Read()
    {
        for (var words = 0; words < 400; words++)
        {
            game.Frame(2);
            game.Photograph();
            if (Shown("Popups/Modern Intro") != null) Press("Popups/Modern Intro/Accept Button");
            else if (Shown("Popups/Intro Tutorial") != null) Press("Popups/Intro Tutorial/Speech Box/Next Button");
            else if (Shown("Popups/Affection Milestone/Accept Button") is { } thanks) Press(thanks);
            else if (Shown("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button") is { } report) Press(report);
            else if (Shown("Popups/Ticket Booth Popups/Ticket Booth Mobile/Head/Close") is { } booth) Press(booth);
            else if (Shown("Girls/Interaction Box/Content/Accept Button") is { } level) Press(level);
            else if (Popup.IsAnyOpen || game.Get("Popups/PES").Children.Any(static p => p.Active)) PutAway();
            else return;
        }
        game.Screenshot("season-stuck");
        Assert.Fail("somebody never stops talking: " + string.Join(", ", game.Get("Popups").Children.Where(static p => p.IsShown).Select(static p => p.Name)));
    }

    /// <summary>Whatever was opened last.</summary>
    void PutAway()
    {
        game.Press(Key.Escape);
        game.Frame(20);
    }

    void ClaimGoals()
    {
        if (Scenes.Find("Canvas/Bottom UI/GoalsBTN/Notification") is not { IsShown: true }) return;
        Open("Goals", "GoalsBTN");
        game.Frame(5);
        while (Scenes.Find("Canvas/Goals/Claim/Claim Button") is { IsShown: true } claim && claim.Get<Button>()!.Interactable && !IsOver)
        {
            var before = Claimed;
            game.Tap(claim);
            game.Until(() => Claimed > before);
            Read();
        }
    }

    /// <summary>To the next age, as soon as it is open.</summary>
    void Travel()
    {
        if (PesManager.ActivePES is not { IsTimeWarp: true } || GameState.currentState!.TimeCrystals < TimeWarp.CrystalsPerLevel[GameState.Timeline.Value] || PlayerPrefs.GetInt("GameStateTimelineComplete") == 1) return;
        Open("Time Warp", "TimeWarpBTN");
        game.Frame(30);
        Read();
        var era = game.Get("Time Warp/Eras/Era Rows").Children[GameState.Timeline.Value];
        game.Get<ScrollView>("Time Warp/Eras").Show(era);
        game.Frame(5);
        game.Screenshot($"season-{PesManager.ActivePES.Id}-age-{GameState.Timeline.Value}");
        game.Tap(era.Find("Button")!);
        game.Frame(10);
        SeasonPlace.Arrive(game);
        Read();
    }

    void Court(Girl girl)
    {
        Open("Girls", "GirlsBTN");
        if (Girls.CurrentGirl != girl)
        {
            game.Get<ScrollView>("Girls/Girl List/Scroll View").Show(girl.Object);
            game.Frame(2);
            game.Tap(girl.Object.Find("Unlocked")!);
        }
        Read();
        if (Girls.CurrentGirl != girl || girl.IsLover) return;
        if (CanPress("Talk")) game.Tap(Buttons + "Talk Button");
        Read();
        foreach (var (slot, wish) in girl.Data.Levels[Math.Min(girl.Love, 8)].Requirements.Skip(1).Index().ToArray())
        {
            if (girl.Requirements.ElementAtOrDefault(slot)?.UpdateRequirement() != false) continue;
            if (wish.Kind == Requirement.RequirementType.Gift) Give(girl, Universe.Gifts[wish.Id], wish.Quantity - girl.GiftCount[slot]);
            if (wish.Kind == Requirement.RequirementType.Date) GoOut(Universe.Dates[wish.Id]);
        }
        if (girl.HeartRequirement > girl.Hearts && Universe.Gifts.Values.Where(static g => g.Price > 0 && g.Price < PlayerResources.Cash / 10).MaxBy(static g => g.Hearts) is { } best) Give(girl, best, long.MaxValue);
        Read();
    }

    void Give(Girl girl, GiftModel gift, long wanted)
    {
        if (girl.GiftCooldown > 0 || !CanPress("Gift") || gift.Price > PlayerResources.Cash) return;
        game.Tap(Buttons + "Gift Button");
        game.Frame(15);
        for (var page = 0; page < 3 && Slot() == null && Shown(Gifting + "/Dialog/Next Button") is { } next; page++) Press(next);
        if (Slot() is not { } slot)
        {
            game.Press(Key.Escape);
            return;
        }
        game.Tap(slot.Object);
        game.Frame(15);
        for (var more = 0; more < 10 && Quantity < wanted; more++)
        {
            var before = Quantity;
            if (!Choose("Add Quantity Button")) return;
            if (Quantity * gift.Price > PlayerResources.Cash / (wanted == long.MaxValue ? 2 : 1))
            {
                if (!Choose("Remove Quantity Button")) return;
                break;
            }
            if (Quantity == before || (wanted == long.MaxValue && Quantity * gift.Hearts > girl.HeartRequirement - girl.Hearts)) break;
        }
        if (!Choose("Pay Money Button")) return;
        game.Frame(3);
        Read();

        // Her heart grows meanwhile. Once she offers a level the question leaves, so that nobody pays for nothing.
        bool Choose(string button)
        {
            var found = Shown(Purchase + button);
            if (found != null) game.Tap(found);
            else Assert.True(GameState.GetGirlScreen()!.InteractionBox is { LevelUp: true }, "the question has left without a reason");
            return found != null;
        }

        Gift? Slot() => game.Get(Gifting).AllBelow<Gift>().FirstOrDefault(g => g.GiftData == gift && g.Object.IsShown);
    }

    double Quantity
    {
        get
        {
            var text = game.Get<Text>(Purchase + "Quantity Text").Value.Trim('x', ' ');
            var scale = text[^1] switch { 'k' or 'K' => 1e3, 'M' or 'm' => 1e6, _ => 1 };
            return double.Parse(text.TrimEnd('k', 'K', 'M', 'm'), CultureInfo.InvariantCulture) * scale;
        }
    }

    void GoOut(DateModel date)
    {
        if (date.Price > PlayerResources.Cash || !CanPress("Date")) return;
        if (FreeTime.Free < date.TimeBlocks)
        {
            var girl = Girls.CurrentGirl;
            foreach (var job in Job2.ActiveJobs.Where(static j => j.IsActive).ToArray())
                if (FreeTime.Free < date.TimeBlocks) Toggle("Jobs", "JobsBTN", job);
            Open("Girls", "GirlsBTN");
            Assert.Same(girl, Girls.CurrentGirl);
        }
        game.Tap(Buttons + "Date Button");
        game.Frame(15);
        game.Tap(game.Get("Girls/Popups/Dating").AllBelow<Date>().Single(d => d.Data == date).Object);
        game.Frame(15);
        game.Tap("Girls/Popups/Date Buy Popup/Dialog/Pay Money Button");
        game.Frame(5);
        game.Skip(TimeSpan.FromSeconds(date.Time));
        game.Until(() => Shown("Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button") != null, TimeSpan.FromMinutes(3));
        game.Tap("Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button");
        game.Frame(15);
        Read();
    }

    /// <summary>One good job, then what somebody waits for, the quickest first, then whatever fits.</summary>
    void Work()
    {
        var free = FreeTime.Free + FreeTime.JobTime + FreeTime.HobbyTime;
        HashSet<Component> plan = [];
        var jobs = Job2.ActiveJobs.Where(static j => j.IsUnlocked()).OrderByDescending(static j => Player.PayAfterAWhile(j, isStaying: false) / Math.Sqrt(Player.Blocks(j))).ToArray();
        foreach (var row in jobs.Take(1).Concat<Component>(Wanted()).Concat(jobs).Concat(Hobby2.ActiveHobbies.OrderBy(static h => Player.HoursTo(h, h.Level.Value + 1))))
            if (row is not Hobby2 { Locked: true } && Player.Blocks(row) <= free && plan.Add(row)) free -= Player.Blocks(row);
        foreach (var job in Job2.ActiveJobs.Where(j => j.IsActive && !plan.Contains(j)).ToArray()) Toggle("Jobs", "JobsBTN", job);
        foreach (var hobby in Hobby2.ActiveHobbies.Where(h => h.Enabled && !plan.Contains(h)).ToArray()) Toggle("Hobbies", "HobbyBTN", hobby);
        foreach (var hobby in plan.OfType<Hobby2>().Where(static h => !h.Enabled)) Toggle("Hobbies", "HobbyBTN", hobby);
        foreach (var job in plan.OfType<Job2>().Where(static j => !j.IsActive)) Toggle("Jobs", "JobsBTN", job);
        Gild();
    }

    static IEnumerable<Component> Wanted()
    {
        List<(double Hours, Component Row)> wanted = [];
        foreach (var girl in Met.Where(static g => !g.IsLover))
            foreach (var (slot, wish) in girl.Data.Levels[girl.Love].Requirements.Skip(1).Index())
                if (girl.Requirements.ElementAtOrDefault(slot)?.UpdateRequirement() == false) Want(wish);
        foreach (var girl in Universe.GirlList.Values.Where(static g => !Girls.IsUnlocked(g.GirlName)).Take(2))
            foreach (var (kind, level) in girl.Data.UnlockType.Zip(girl.Data.UnlockRequirement)) Skill(h => h.Data.Resource.NameToLower == kind, level);
        if (Universe.Goals.Values.OrderBy(static g => g.Id).Skip(Claimed).FirstOrDefault() is { } goal) Want(goal.Needed);
        return wanted.OrderBy(static w => w.Hours).Select(static w => w.Row);

        void Want(GirlModel.GirlRequirement wish)
        {
            if (wish.Kind == Requirement.RequirementType.Skill) Skill(h => h.Data.Id == wish.Id, (int)wish.Quantity);
            if (wish.Kind != Requirement.RequirementType.Job || Job2.ActiveJobs.Find(j => j.Data.Id == wish.Id) is not { } job) return;
            if (job.IsUnlocked()) wanted.Add((Player.HoursTo(job, (int)wish.Quantity), job));
            else foreach (var (resource, level) in (job.Data.UnlockHobby ?? []).Zip(job.Data.UnlockLevel ?? [])) Skill(h => h.Data.Resource.Id == resource, level);
        }

        void Skill(Predicate<Hobby2> which, int level)
        {
            if (Hobby2.ActiveHobbies.Find(which) is { } hobby && hobby.Level.Value < level) wanted.Add((Player.HoursTo(hobby, level), hobby));
        }
    }

    /// <summary>Gold for the slowest hobby that runs.</summary>
    void Gild()
    {
        if (PlayerResources.Diamonds < HobbyGild.HobbyGildCost || Hobby2.ActiveHobbies.Where(static h => h is { Enabled: true, Gilded: false }).MaxBy(static h => Player.HoursTo(h, h.Level.Value + 1)) is not { } slowest) return;
        Scroll("Hobbies", "HobbyBTN", slowest);
        game.Tap(slowest.Object.Find("Plus Button")!);
        game.Frame(15);
        game.Tap("Popups/Gild Popup/Dialog/Pay Button");
        game.Frame(15);
        Read();
        Assert.True(slowest.Gilded, "it was paid for and is not gilded");
    }

    void Toggle(string panel, string button, Component row)
    {
        Scroll(panel, button, row);
        game.Tap(row.Object);
        game.Frame(2);
    }

    void Scroll(string panel, string button, Component row)
    {
        Open(panel, button);
        game.Get<ScrollView>(panel + "/Scroll View").Show(row.Object, 60);
        game.Frame(3);
    }

    void Open(string panel, string button)
    {
        Read();
        if (game.Get(panel).IsShown) return;
        game.Tap("Bottom UI/" + button);
        game.Frame(3);
        Read();
        if (!game.Get(panel).IsShown)
        {
            game.Screenshot("season-stuck");
            Assert.Fail($"{panel} does not open");
        }
    }

    bool CanPress(string button) => Shown($"{Buttons}{button} Button")?.Get<Button>() is { Interactable: true };

    static SceneObject? Shown(string path) => Scenes.Find("Canvas/" + path) is { IsShown: true } found ? found : null;

    void Press(string path)
    {
        if (Shown(path) is { } button) Press(button);
    }

    /// <summary>What still moves is pressed when it has arrived.</summary>
    void Press(SceneObject button)
    {
        if (button.Get<Button>() is { Interactable: false }) return;
        game.Frame(12);
        if (button is not { Exists: true, IsShown: true, IsInView: true }) return;
        try
        {
            game.Tap(button);
        }
        catch (TestFailure e) when (e.Message.EndsWith("is what lies there", StringComparison.Ordinal))
        {
            PutAway();
        }
    }
}
