namespace Swoonly.Game.Tests;

/// <summary>Work that pays, practice that teaches, and the time blocks both hold.</summary>
public sealed class JobAndHobbyTests : IDisposable
{
    readonly GameHost game = GameHost.Start(withBackend: false, taught: true);

    public JobAndHobbyTests() => FreeTime.SetPurchasedTime(100);

    public void Dispose() => game.Dispose();

    static T[] Rows<T>(string panel) where T : Component => [.. GameState.currentState!.Rows<T>(panel)];

    [Fact]
    public void Every_level_is_paid_at_its_own_rate_and_a_gilded_job_five_times()
    {
        var job = Rows<Job2>("Jobs")[0];
        job.OnJobClicked();
        var (first, second) = (job.States[0], job.States[1]);
        var time = first.TimeToComplete * first.ExperienceToNextLevel + second.TimeToComplete * 3;
        var before = PlayerResources.Cash;
        Assert.Equal(GameState.UpdateType.Money | GameState.UpdateType.Job, job.PerformUpdate(time));
        Assert.Equal(first.Income * first.ExperienceToNextLevel + second.Income * 3, PlayerResources.Cash - before);
        Assert.Equal((1, 3L), (job.Level, job.Experience));

        job.AddMultiplierSilent();
        before = PlayerResources.Cash;
        job.PerformUpdate(second.TimeToComplete);
        Assert.Equal(second.Income * 5, PlayerResources.Cash - before);

        job.PerformUpdate(1e12f);
        Assert.Equal((job.MaxLevel, -1L, -1.0), (job.Level, job.ExperiencePayout, job.IncomeDiff));
    }

    /// <summary>It rises all the same, and waits for the time it now needs.</summary>
    [Fact]
    public void A_promotion_without_time_blocks_stops_the_job()
    {
        var job = Rows<Job2>("Jobs")[0];
        job.States[1] = job.States[1] with { TimeBlocks = job.States[0].TimeBlocks + 1 };
        job.OnJobClicked();
        FreeTime.SetPurchasedTime(0);
        FreeTime.SetTimeSlots(job.States[0].TimeBlocks);
        while (job.Level == 0) job.PerformUpdate(job.States[0].TimeToComplete);
        Assert.Equal((1, false, 0), (job.Level, job.IsActive, FreeTime.JobTime));
        Assert.DoesNotContain(job, GameState.FrameUpdates);
        job.OnJobClicked();
        Assert.True(game.Get("Popups/No Time Popup").IsShown);
        Assert.False(job.IsActive);
    }

    /// <summary>The last level needs a block less than the one before. Whoever has stopped on the way there holds none, and keeps what he reached.</summary>
    [Fact]
    public void A_job_that_stops_while_nobody_looks_holds_no_time()
    {
        var job = Rows<Job2>("Jobs")[1];
        Array.Fill(Skills.SkillLevel, 20);
        job.CheckLock();
        job.OnJobClicked();
        FreeTime.SetVEzaraBlocks(FreeTime.Free + 1);
        GameState.currentState!.UpdateProgress(1e9f, includePurchasedMultiplier: false);
        Assert.Equal((job.MaxLevel, false, 0), (job.Level, job.IsActive, FreeTime.JobTime));
        GameState.currentState.SaveNow();
        job.LoadState();
        Assert.Equal(job.MaxLevel, job.Level);
    }

    [Fact]
    public void A_hobby_carries_time_over_its_levels_and_ends_at_the_highest()
    {
        var hobby = Rows<Hobby2>("Hobbies")[0];
        hobby.Unlock(spawnParticles: false);
        hobby.ToggleHobby();
        var (initial, growth) = (hobby.Data.InitialTime, hobby.Data.IncreasePerLevel);
        Assert.Equal(GameState.UpdateType.Skill, hobby.PerformUpdate((float)(initial * (1 + growth + 0.5))));
        Assert.Equal((2, 2), (hobby.Level.Value, Skills.SkillLevel[0]));

        hobby.AddMultiplierSilent();
        hobby.PerformUpdate((float)(hobby.BaseTime / 16));
        Assert.Equal(3, hobby.Level.Value);

        hobby.PerformUpdate(float.MaxValue / 32);
        Assert.Equal((Hobby2.MaxLevel, false, 0), (hobby.Level.Value, hobby.Enabled, FreeTime.HobbyTime));
        hobby.ToggleHobby();
        Assert.False(hobby.Enabled);
    }

    /// <summary>It says that practice begins, swells and is gone.</summary>
    [Fact]
    public void The_sign_of_a_hobby_that_goes_on_does_not_come_back_when_it_is_gilded()
    {
        var hobby = Rows<Hobby2>("Hobbies")[0];
        hobby.Unlock(spawnParticles: false);
        game.Get("Hobbies").Active = true;
        hobby.ToggleHobby();
        game.Frame(90);
        var sign = hobby.Object.Find<Image>("Icon")!;
        hobby.AddMultiplier();
        game.Frame(2);
        Assert.Equal(0, sign.Alpha);
        hobby.ToggleHobby();
        Assert.Equal((1, Vector2.One), (sign.Alpha, sign.Object.Scale));
    }

    [Fact]
    public void The_viewer_shows_the_job_and_Escape_leaves_it_at_work()
    {
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        var job = Rows<Job2>("Jobs")[0];
        Assert.Equal("Zzzz", Title());
        game.Tap(job.Object);
        game.Frame(2);
        Assert.Equal(("FAST FOOD", true), (Title(), job.IsActive));
        game.Press(Key.Escape);
        Assert.Equal((true, true), (job.IsActive, game.Get("Girls").IsShown));
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        game.Tap(job.Object);
        Assert.Equal(("Zzzz", false), (Title(), job.IsActive));
        // A phone's back key undoes the last tap.
        game.Press(Key.Back);
        Assert.True(job.IsActive);
        job.PerformUpdate(1e12f);
        game.Frame(2);
        Assert.Equal("Max Level!", game.Get<Text>("Jobs/Job Viewer/Card/Promotion/Promotion Text").Value);

        string Title() => game.Get<Text>("Jobs/Job Viewer/Card/Title").Value;
    }

    [Fact]
    public void What_was_done_is_counted_in_the_players_language()
    {
        Translations.InitLanguage(Translations.Language.German);
        game.Until(static () => Translations.SelectedLanguage == Translations.Language.German);
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        var job = Rows<Job2>("Jobs")[0];
        game.Tap(job.Object);
        while (job.ExperienceToLevel < 1000) job.PerformUpdate(10);
        game.Frame(2);
        Assert.EndsWith("/" + job.ExperienceToLevel.ToString("n0", Translations.CultureContext), game.Get<Text>("Jobs/Job Viewer/Card/Promotion/Promotion Text").Value);
    }

    [Fact]
    public void What_can_not_be_used_yet_shows_the_way()
    {
        game.Tap("Canvas/Top UI/Free Time");
        game.Frame(30);
        Assert.StartsWith("Free time blocks.", game.Get<Text>("Canvas/Top UI/Counter Note/Text").Value);
        game.Screenshot("counter-note");
        // It would lie on the page that its counter opens.
        game.Tap("Canvas/Top UI/Diamonds Button");
        game.Frame(30);
        Assert.False(game.Get("Canvas/Top UI/Counter Note").IsShown);
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        var locked = Rows<Job2>("Jobs").First(static j => !j.IsUnlocked());
        game.Tap(locked.Object);
        game.Frame(2);
        Assert.True(game.Get("Hobbies").IsShown);
    }

    [Fact]
    public void What_has_opened_is_in_sight_wherever_the_list_was_left()
    {
        game.Tap("Bottom UI/HobbyBTN");
        game.Wheel("Hobbies/Scroll View", -60);
        var first = Rows<Hobby2>("Hobbies")[0];
        first.Unlock(spawnParticles: true);
        game.Frame(2);
        game.Tap("Bottom UI/GirlsBTN");
        game.Tap("Bottom UI/HobbyBTN");
        Assert.True(first.Object.IsInView);
    }

    /// <summary>A newcomer taps on a girl's locked card, and is led to a row from which only a part of his first hobby is seen.</summary>
    [Theory]
    [InlineData(540, 960, 5)]
    [InlineData(1920, 1000, 3)]
    public void A_part_is_not_yet_the_first_hobby(int width, int height, int ledTo)
    {
        game.Resize(width, height);
        var hobbies = Rows<Hobby2>("Hobbies");
        hobbies[0].Unlock(spawnParticles: true);
        PanelScript.Current!.ShowWork(hobbies[ledTo].Object);
        game.Frame(2);
        Assert.Equal((true, false), (hobbies[0].Object.IsInView, hobbies[0].Object.IsWhollyInView));
        game.Tap("Bottom UI/HobbyBTN");
        Assert.True(hobbies[0].Object.IsWhollyInView);
    }

    /// <summary>Hobbies open one after the other, and the player looks at the first ones already.</summary>
    [Fact]
    public void What_opens_before_the_players_eyes_needs_no_badge()
    {
        bool HasBadge(string button) => game.Get($"Bottom UI/{button}/Notification").Active;
        var hobbies = Rows<Hobby2>("Hobbies");
        hobbies[1].Unlock(spawnParticles: true);
        Assert.True(HasBadge("HobbyBTN"));
        game.Tap("Bottom UI/HobbyBTN");
        game.Frame(2);
        hobbies[2].Unlock(spawnParticles: true);
        game.Frame(2);
        Assert.False(HasBadge("HobbyBTN"));
        hobbies[^1].Unlock(spawnParticles: true);
        Assert.False(hobbies[^1].Object.IsInView);
        Assert.True(HasBadge("HobbyBTN"));

        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        var jobs = Rows<Job2>("Jobs");
        jobs[1].Unlock();
        game.Frame(2);
        Assert.False(HasBadge("JobsBTN"));

        // Half a row isn't seen. The page is open already, and its button still leads to what has opened.
        var half = jobs.First(static j => j.Object is { IsInView: true, IsWhollyInView: false });
        half.Unlock();
        Assert.True(HasBadge("JobsBTN"));
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        Assert.True(half.Object.IsWhollyInView);
        Assert.False(half.IsNew || HasBadge("JobsBTN"));
    }

    /// <summary>Below it the bar rises over a page full of rows; a phone shows it beside its clock.</summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(450, 700)]
    [InlineData(720, 960)]
    public void A_toast_hides_no_button(int width, int height)
    {
        game.Resize(width, height);
        GameState.currentState!.CheckCellphoneUnlock();
        foreach (var page in new[] { "JobsBTN", "HobbyBTN", "SkillsBTN", "ResetBTN", "StoreBTN", "FlingsBTN" })
        {
            if (!game.Get("Bottom UI/" + page).IsShown) continue;
            game.Tap("Bottom UI/" + page);
            var rows = page switch { "JobsBTN" => "Jobs/Scroll View", "HobbyBTN" => "Hobbies/Scroll View", _ => "" };
            Notifications.AddNotification(Notifications.NotificationType.Message, "", "Something happened");
            game.Advance(TimeSpan.FromSeconds(1.5));
            var toast = game.Get("Toasts/Rows").Children.First(static t => t.Get<Group>()!.Alpha > 0.5f);
            if (rows.Length > 0)
            {
                game.Wheel(rows, -60);
                var last = game.Get(rows + "/Content Panel").Children.Last(static row => row.IsShown);
                Assert.InRange(game.Get("Toast Tray").WorldCorners.Max(static c => c.Y), float.MinValue, last.WorldCorners.Min(static c => c.Y) + 0.1f);
            }
            foreach (var shelf in game.Get("Canvas").AllBelow<ToastShelf>().Where(static s => s.Object.IsShown))
                Assert.InRange(toast.WorldCorners.Min(static c => c.Y), shelf.Object.WorldCorners.Max(static c => c.Y), float.MaxValue);
            Assert.Equal([], game.Get("Canvas").AllBelow<Button>().Where(b => Pointer.Reaches(b.Object, toast)).Select(static b => b.Object.Path));
            game.Advance(TimeSpan.FromSeconds(5));
        }
    }

    /// <summary>A finished cycle of a job may last exactly a second and still be a bar; quicker ones are stripes.</summary>
    [Fact]
    public void Quick_jobs_are_moving_stripes()
    {
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        var job = Rows<Job2>("Jobs")[0];
        var bar = job.Object.Find<Image>("Progress Bar/Fill")!;
        GameState.TimeMultiplier.Value = job.States[0].TimeToComplete;
        game.Tap(job.Object);
        game.Frame(2);
        Assert.Null(bar.Stripes);
        GameState.TimeMultiplier.Value *= 1.1f;
        game.Frame();
        var phase = bar.Stripes;
        game.Frame();
        Assert.NotNull(phase);
        Assert.NotEqual(phase, bar.Stripes);
        Assert.Equal("", job.Object.Find<Text>("Remaining Time Text")!.Value);
    }
}
