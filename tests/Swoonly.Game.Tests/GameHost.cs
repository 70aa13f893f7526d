using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>The whole program as a player starts it, with its stand-ins, on a clock that the test moves.</summary>
sealed class GameHost : PlayerHost
{
    const int MostPhotographs = 1500;

    int photographs;

    GameHost(HostOptions options, bool withBackend, Action? before) : base(options)
    {
        Run.Start();
        LocalServices.Start(withBackend);
        before?.Invoke();
        Scenes.LoadFirst();
    }

    /// <summary>The third day of a season: Beach Bash has begun and lasts two more weeks.</summary>
    public static TestClock BeachDays => new(new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero));

    /// <summary>Shows the title. From there on the test decides.</summary>
    /// <param name="saves">The player's folder; the next start with the same one finds the game again.</param>
    /// <param name="content">Another content folder than the real one.</param>
    /// <param name="withBackend">Off: there is no server anywhere.</param>
    /// <param name="clock">Carries the time on from one start to the next.</param>
    /// <param name="size">Of the window, in pixels.</param>
    /// <param name="before">Runs before the first scene.</param>
    /// <param name="expect">An error that belongs to this start.</param>
    /// <param name="link">The program was started through it.</param>
    public static GameHost Open(string saves = "", string? content = null, bool withBackend = true, TestClock? clock = null, (int, int)? size = null, Action? before = null, string? expect = null, string? link = null)
    {
        var options = new HostOptions { Content = content ?? Checkout.Content, Saves = saves, Components = [typeof(Run).Assembly], Size = size ?? (540, 960), Link = link };
        var game = new GameHost(clock == null ? options : options with { Time = clock }, withBackend, before);
        if (expect != null) game.Expect(expect);
        game.Frame(2);
        return game;
    }

    /// <summary>Starts the game, accepts the terms and waits until it can be played.</summary>
    /// <param name="taught">Whether the player has met the guide in an earlier game.</param>
    public static GameHost Start(string saves = "", bool withBackend = true, TestClock? clock = null, (int, int)? size = null, bool taught = false)
    {
        var game = Open(saves, null, withBackend, clock, size, taught ? SkipFirstLessons : null);
        game.AcceptTerms();
        game.UntilReady();
        game.ReadIntroduction();
        return game;
    }

    /// <summary>The save of somebody to whom the guide has told everything, who skips introductions and has refused every offer.</summary>
    public static void SkipFirstLessons()
    {
        PlayerPrefs.SetInt("Tutorial", 0x3f);
        PlayerPrefs.SetInt("SettingsIntrosOff", 1, ignorePes: true);
        foreach (var offer in new[] { "events/removeads-offer", "events/special-ticket-offer", "events/newcomer2023-sale" })
            for (var refused = 0; refused < 4; refused++) EventDataResolver.CountPopupAndSave(offer);
    }

    /// <summary>Everything in the player's folder, for a second start from the same moment.</summary>
    public static void CopySaves(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }

    /// <summary>A player who starts for the first time is asked; all others are not.</summary>
    public void AcceptTerms()
    {
        Until(static () => Scenes.Find("Terms") is { Active: true } || PlayerPrefs.GetInt(TermsOfUse.TermsVersionAcceptedKey, ignorePes: true) == TermsOfUse.CurrentTermsVersion);
        if (!Get("Terms").Active) return;
        Frame(15);
        Photograph();
        Tap("Terms/Dialog/Accept Button");
    }

    /// <summary>The game runs and the title is gone.</summary>
    public void UntilReady() => Until(static () => GameState.UniverseReady.Value && GameState.currentState != null && Scenes.First<TitleScreen>(hiddenToo: true) == null, TimeSpan.FromSeconds(60));

    /// <summary>Whatever lies over the game goes: greetings, thanks and questions.</summary>
    public void ClosePopups()
    {
        // Two of them only hold others.
        foreach (var popup in Get("Popups").Children.SelectMany(static p => p.Name is "PES" or "Ticket Booth Popups" ? p.Children : [p])) popup.Active = false;
        Frame(2);
    }

    /// <summary>A new game begins with a scene. At its end the guide takes over.</summary>
    public void ReadIntroduction()
    {
        const string stage = "Popups/Girl Introduction";
        const string accept = stage + "/Accept Button";
        bool IsOver() => !Get(stage).Active || Get("Popups/Intro Tutorial").IsShown;
        while (!IsOver())
        {
            Until(() => IsOver() || Get(accept).IsShown);
            Photograph();
            // Whoever starts over on the same computer still has his old game in the cloud.
            if (Get("Popups/Save Migration Popup").IsShown) Tap("Popups/Save Migration Popup/Dialog/Decline Button");
            if (Get(accept).IsShown) Tap(accept);
            Frame(2);
        }
    }

    /// <summary>On whatever lies there, unlike <see cref="TestHost.Tap(string)"/>. The place is a part of the window.</summary>
    public void ClickAt(float x, float y)
    {
        var place = Host.Screen.Pixels * new Vector2(x, y);
        Host.Input.PointerPressed(place);
        Frame();
        Host.Input.PointerReleased(place);
        Frame();
    }

    /// <summary>Works, has learnt something and knows a few girls, one of them well.</summary>
    public void GrowUp()
    {
        (PlayerResources.Cash, PlayerResources.Diamonds) = (4e6, 300);
        Array.Fill(Skills.SkillLevel, 20);
        FreeTime.SetPurchasedTime(20);
        foreach (var hobby in Get("Hobbies").AllBelow<Hobby2>()) hobby.Unlock(spawnParticles: false);
        foreach (var (i, girl) in Girl.ActiveGirls.OfType<Girl>().Take(7).Index()) girl.SetLove(9 - i);
        GameState.GetGirlScreen()!.UnlockGirls();
        Get("Jobs").AllBelow<Job2>().First().OnJobClicked();
    }

    /// <summary>Everybody is met and most are won, everything is open, and there is money for all of it.</summary>
    public void GrowOld()
    {
        (PlayerResources.TotalIncome, PlayerResources.Cash, PlayerResources.Diamonds) = (9e15, 4.8e15, 5230);
        GameState.TimeMultiplier.Value = 2047;
        FreeTime.SetPurchasedTime(200);
        KorvaneInventory.AwardItems([.. Enum.GetValues<KorvaneInventory.KorvaneItem>().Where(static i => i is not (KorvaneInventory.KorvaneItem.Unknown or KorvaneInventory.KorvaneItem.NSFW))]);
        foreach (var hobby in Get("Canvas/Hobbies").AllBelow<Hobby2>()) hobby.Unlock(spawnParticles: false);
        Array.Fill(Skills.SkillLevel, 62);
        foreach (var job in Get("Canvas/Jobs").AllBelow<Job2>()) job.CheckLock();
        foreach (var (i, girl) in Girl.ActiveGirls.OfType<Girl>().Index()) girl.SetLove(i % 12 == 0 ? 8 : 9);
        GameState.GetGirlScreen()!.UnlockGirls();
        GameState.currentState!.CheckCellphoneUnlock();
    }

    /// <summary>Opens Dorov's chat in which she will not write for two hours.</summary>
    public void OpenLongWait()
    {
        Girl.FindGirl(Balance.GirlName.Iro)!.SetLove(9);
        var dorov = Universe.CellphoneGirls[2];
        var before = dorov.Messages.TakeWhile(static m => m.Time < 7200).Select(static m => m is PhoneModel.PhoneResponse ? -1 : 0);
        dorov.PathPref.SetString(string.Join('`', before.Append(7200)));
        dorov.DatePref.SetLong(Time.UtcNow.ToBinary());
        GameState.currentState!.CheckCellphoneUnlock();
        PanelScript.Current!.ClickTexts();
        Frame(30);
        GameState.GetCellphone()!.Open(dorov);
        Until(static () => GameState.GetCellphone()!.TimeLeft > 0);
        Frame(2);
    }

    /// <summary>Looks into this and that for some minutes, or until something comes that nobody asked for.</summary>
    /// <returns>Its name.</returns>
    public string? PlayOn(double minutes = 5)
    {
        for (var end = Clock.GetUtcNow().AddMinutes(minutes); Clock.GetUtcNow() < end;)
        {
            Frame(3);
            if (Get("Canvas/Popups").GetBelow<BackButtonView>(hiddenToo: false) is { } popup) return popup.Object.Name;
            Tap(Get("Canvas/Girls").IsShown ? "Canvas/Bottom UI/JobsBTN" : "Canvas/Bottom UI/GirlsBTN");
            Skip(TimeSpan.FromSeconds(5));
        }
        return null;
    }

    /// <summary>What was broken, or still English, on the photographs.</summary>
    public SortedSet<string> Faults { get; } = new(StringComparer.Ordinal);

    /// <summary>Begins the names of a player's photographs. Nobody takes any without.</summary>
    public string? Tour { get; set; }

    /// <summary>For players who don't read English: whatever they come by is looked at, and kept in a row of pictures.</summary>
    public void Photograph()
    {
        if (Tour == null || photographs >= MostPhotographs) return;
        Frame(25);
        try
        {
            Screenshot($"tongues/{Tour}-{++photographs:000}");
        }
        catch (TestFailure e)
        {
            Faults.UnionWith(e.Message.Split('\n').Skip(1));
        }
    }
}
