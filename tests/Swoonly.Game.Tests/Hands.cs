using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>
/// Somebody who doesn't know what a button is for: he taps, drags and types anywhere, pulls the window about and closes it in the middle of
/// everything. After every move the game must be whole, and in the end he must find back to the girls.
/// </summary>
sealed partial class Hands : IDisposable
{
    static readonly string[] Written = ["Mia", "firstdate", "bunnyhop", "ÄÖ ü ß", "<b>x</size=9>", "👩‍🚀🇯🇵", "0000-12", "a@b.c", "{0} \\n", "すうぃーとすうぃーとすうぃーとすうぃーと"];
    static readonly string[] Panels = ["girls", "jobs", "hobbies", "stats", "reset", "store", "cellphone", "lte"];
    static readonly Key[] Known = [.. Enum.GetValues<Key>().Where(static k => k != Key.None)];

    readonly TestClock clock;
    readonly HashSet<SceneObject> tapped = [];
    string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    GameHost game;

    /// <param name="from">The saves that he begins with; a new game without any.</param>
    /// <param name="at">When.</param>
    /// <param name="language">What he reads.</param>
    /// <param name="window">In pixels.</param>
    public Hands(string from, DateTimeOffset at, Translations.Language language, (int, int) window)
    {
        if (from.Length > 0) GameHost.CopySaves(from, saves);
        clock = new TestClock(at);
        game = Open(window, () => PlayerPrefs.SetInt("SettingsLanguage", (int)language, ignorePes: true));
    }

    /// <summary>In the end he starts anew, and must find every page as he left it. So his servers answer: what they kept back would come with the new start.</summary>
    public bool IsThorough { get; init; }

    /// <summary>What was done so far, the way home included.</summary>
    public List<Move> Done { get; } = [];

    /// <summary>The same, with the popups that were open afterwards.</summary>
    public List<string> Trail { get; } = [];

    InputState Input => game.Host.Input;

    public void Dispose()
    {
        try
        {
            game.Dispose();
        }
        catch (TestFailure)
        {
            // Whatever broke has been told.
        }
        Directory.Delete(saves, recursive: true);
    }

    public void Photograph(string name) => game.Screenshot(name);

    public void Play(Random dice, int moves)
    {
        for (var i = 0; i < moves; i++) Do(Choose(dice));
        Leave();
    }

    public void Repeat(IEnumerable<Move> moves)
    {
        foreach (var move in moves) Do(move);
        Leave();
    }

    void Leave()
    {
        GoHome();
        if (IsThorough) NothingMayWaitForANewStart();
        game.Close();
    }

    Move Choose(Random dice)
    {
        var (x, y, toX, toY) = (dice.Next(1000), dice.Next(1000), dice.Next(1000), dice.Next(1000));
        return dice.Next(200) switch
        {
            < 106 => new(Deed.Tap, AnyButton(dice)),
            < 121 => new(Deed.DoubleTap, AnyButton(dice)),
            < 123 => new(Deed.Follow, Panels[dice.Next(Panels.Length)]),
            < 136 => new(Deed.Poke, "", x, y),
            < 144 => new(Deed.Drag, "", x, y, toX, toY),
            < 149 => new(Deed.Wheel, "", x, y, dice.Next(-9, 10)),
            < 159 => new(Deed.Press, "", (int)Known[dice.Next(Known.Length)]),
            < 167 => new(Deed.Press, "", (int)Key.Escape),
            < 169 => new(Deed.Unplug, "", dice.Next(2) * dice.Next(5)),
            < 172 => new(Deed.Type, Written[dice.Next(Written.Length)]),
            < 180 => new(Deed.Travel, "", dice.Next(6)),
            < 186 => new(Deed.Wait, "", dice.Next(6) == 0 ? dice.Next(1, 2500) : dice.Next(1, 60)),
            < 191 => new(Deed.Resize, "", dice.Next(360, 1921), dice.Next(500, 1201)),
            < 194 => new(Deed.Sleep, "", Minutes()),
            < 197 => new(Deed.PutAway, "", Minutes()),
            < 198 => new(dice.Next(2) == 0 ? Deed.Kill : Deed.TurnClock, "", Minutes()),
            _ => new(Deed.Reopen, "", dice.Next(2) * Minutes()),
        };

        // As often a moment as two weeks.
        int Minutes() => (int)Math.Pow(10, dice.NextDouble() * 4.3) - 1;
    }

    string AnyButton(Random dice)
    {
        List<SceneObject> all = [.. Places.Shown().Where(static o => o.Get<Button>() != null && !o.Path.Contains("Debug", StringComparison.Ordinal))];
        // What lies on top is what one sees, and what is new is tempting.
        if (dice.Next(8) > 0) Prefer(static o => Pointer.Reaches(o));
        if (dice.Next(3) > 0) Prefer(o => !tapped.Contains(o));
        if (all.Count == 0) return "";
        var chosen = all[dice.Next(all.Count)];
        tapped.Add(chosen);
        return Places.IdOf(chosen);

        void Prefer(Func<SceneObject, bool> which)
        {
            if (all.Where(which).ToList() is { Count: > 0 } some) all = some;
        }
    }

    void Do(Move move)
    {
        Done.Add(move);
        Trail.Add(move.ToString());
        lastMove = frame;
        var pixel = new Vector2(move.X, move.Y) / 1000 * Screen.Pixels;
        switch (move.Deed)
        {
            case Deed.Wait: Frames(move.X); break;
            case Deed.Tap or Deed.DoubleTap when Places.Find(move.What) is { IsShown: true } o: Click(MiddleOf(o), move.Deed == Deed.DoubleTap); break;
            case Deed.Poke: Click(pixel); break;
            case Deed.Drag: Drag(pixel, new Vector2(move.ToX, move.ToY) / 1000 * Screen.Pixels); break;
            case Deed.Wheel: Input.Wheel(pixel, new Vector2(0, move.ToX)); break;
            case Deed.Press: game.Press((Key)move.X); break;
            case Deed.Type: game.Type(move.What); break;
            case Deed.Resize: game.Resize(move.X, move.Y); break;
            case Deed.Sleep: clock.Advance(TimeSpan.FromMinutes(move.X)); break;
            case Deed.TurnClock: clock.Shift = TimeSpan.FromMinutes(move.X); break;
            case Deed.Unplug when !IsThorough: Unplug((BackendFault)move.X); break;
            case Deed.Follow: App.StartedAgain($"swoonly://open?p={move.What}"); break;
            case Deed.Travel when IsHome && !Universe.PES && IntroScreen.TutorialState >= IntroScreen.State.AllActive: Travel(move.X); break;
            case Deed.PutAway:
                game.Pause();
                clock.Advance(TimeSpan.FromMinutes(move.X));
                game.Resume();
                break;
            case Deed.Reopen or Deed.Kill: PlayAgain(move); break;
        }
        // Nobody taps in step.
        Frames(1 + (move.X + move.What.Length) % 13);
        if (game.WasQuit) PlayAgain(new(Deed.Reopen));
        Trail[^1] += $"  [{string.Join(", ", OpenPopups())}]";
        MustBeWhole(move);
    }

    Vector2 MiddleOf(SceneObject o)
    {
        game.Host.Layout.Run();
        return game.Host.Screen.ToPixels(o.WorldMiddle);
    }

    void Click(Vector2 pixel, bool isDouble = false)
    {
        Input.PointerMoved(pixel);
        foreach (var isRepeated in isDouble ? new[] { false, true } : [false])
        {
            Input.PointerPressed(pixel, isRepeated);
            Frames(1);
            Input.PointerReleased(pixel);
            Frames(2);
        }
    }

    void Drag(Vector2 from, Vector2 to)
    {
        const int steps = 10;
        Input.PointerMoved(from);
        Input.PointerPressed(from);
        for (var i = 1; i <= steps; i++)
        {
            Frames(1);
            Input.PointerMoved(Vector2.Lerp(from, to, i / (float)steps));
        }
        Input.PointerReleased(to);
    }

    /// <summary>Straight to the evening or into a season: taps alone seldom lead there, and before the first lessons are over nothing does.</summary>
    void Travel(int where)
    {
        if (where < 3 && KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.VedovaDate)) new SceneLoader { Scene = "vedova-date" }.Load();
        else if (PesManager.LoadedPES.Count > 0) GameState.currentState!.EnablePES(PesManager.LoadedPES[where % PesManager.LoadedPES.Count]);
        // What the night has brought may be told first.
        Frames(60);
    }

    /// <summary>The log may say so. Nothing else may change.</summary>
    void Unplug(BackendFault fault)
    {
        foreach (var report in new[] { "[Korvane] Error *", "[AnalyticsManager] Error *", "[TicketBooth] Ticket Purchase FAIL*", "Error *" }) game.Expect(report);
        LocalBackend.Current!.Fault = fault;
    }

    GameHost Open((int, int) window, Action? before = null)
    {
        (known, popups) = (null, []);
        var opened = GameHost.Open(saves, clock: clock, size: window, before: before);
        opened.MostFrames = int.MaxValue;
        return opened;
    }

    /// <summary>Closes the game, or has it killed: then only what is on the disk by now counts.</summary>
    void PlayAgain(Move move)
    {
        var owned = IsReady && !Universe.PES && !isLeaving ? Belongings.Now : null;
        // Whoever works may be promoted while the game starts.
        var isIdle = Job2.ActiveJobs.TrueForAll(static j => !j.IsActive) && Hobby2.ActiveHobbies.TrueForAll(static h => !h.Enabled);
        var open = GameState.GetAchievements()?.ActiveAchievements.Select(static a => a.Data.Id).ToHashSet() ?? [];
        var (window, left) = (((int)Screen.Pixels.X, (int)Screen.Pixels.Y), saves);
        if (move.Deed == Deed.Kill) GameHost.CopySaves(left, saves = Directory.CreateTempSubdirectory("swoonly").FullName);
        game.Dispose();
        if (left != saves) Directory.Delete(left, recursive: true);
        clock.Advance(TimeSpan.FromMinutes(move.X));
        game = Open(window);
        // In the first run of all the terms are still to be accepted.
        for (var i = 0; i < 1800 && !IsReady && Scenes.Find("Terms") is not { Active: true }; i++) game.Frame();
        if (owned == null) return;
        game.Until(static () => IsReady && KorvaneIntegration.KorvaneLoaded.Value);
        game.Frame(20);
        if (move.Deed == Deed.Kill) new Belongings(0, 0, owned.Tickets, 0, 0, 0, owned.Items, 0, 0).MustStay("a crash");
        else owned.MustStay("a new start");
        open.ExceptWith(GameState.GetAchievements()!.ActiveAchievements.Select(static a => a.Data.Id));
        if (isIdle && move is { Deed: Deed.Reopen, X: 0 } && open.Count > 0) throw new TestFailure($"waited for a new start: {string.Join(", ", GameState.GetAchievements()!.AllAchievements.Where(a => open.Contains(a.Data.Id)).Select(static a => a.Title))}");
    }
}
