using System.Text;

namespace Swoonly.Game.Tests;

/// <summary>
/// Somebody who doesn't know what a button is for: he taps, drags and types anywhere, pulls the window about and closes it in the middle of
/// everything. After every move the game must be whole, and in the end he must find back to the girls.
/// </summary>
sealed class Hands : IDisposable
{
    /// <summary>What opens later than that after the last move has opened by itself.</summary>
    const int Reaction = 90;

    static readonly string[] Written = ["Mia", "firstdate", "bunnyhop", "ÄÖ ü ß", "<b>x</size=9>", "👩‍🚀🇯🇵", "0000-12", "a@b.c", "{0} \\n", "すうぃーとすうぃーとすうぃーとすうぃーと"];
    static readonly Key[] Known = [.. Enum.GetValues<Key>().Where(static k => k != Key.None)];

    string saves;
    readonly TestClock clock;
    readonly List<Move> done = [];
    GameHost game;
    int lastMove, frame;
    string open = "";
    HashSet<string> popups = [];
    Amounts before;
    double uncounted;

    /// <summary>What never becomes less while nobody buys, resets or starts over.</summary>
    readonly record struct Amounts(GameState? Game, double Cash, int Diamonds, int Tickets, long Love, int Skills, int Achievements, int Items, int Blocks, float Boost)
    {
        public DateTimeOffset At { get; init; }
        public int Minutes { get; init; }
        public double Income { get; init; }

        /// <summary>All jobs pay once.</summary>
        public double PayDay { get; init; }
    }

    public Hands(string from, DateTimeOffset at, Translations.Language language, (int, int) window)
    {
        saves = Directory.CreateTempSubdirectory("swoonly").FullName;
        if (from.Length > 0) GameHost.CopySaves(from, saves);
        clock = new TestClock(at);
        game = Open(window, () => PlayerPrefs.SetInt("SettingsLanguage", (int)language, ignorePes: true));
    }

    public IReadOnlyList<Move> Done => done;

    public List<string> Notes { get; } = [];
    public List<string> Trail { get; } = [];

    GameHost Open((int, int) window, Action? before = null)
    {
        var opened = GameHost.Open(saves, clock: clock, size: window, before: before);
        opened.MostFrames = int.MaxValue;
        (this.before, popups) = (default, []);
        return opened;
    }

    public void Photograph(string name)
    {
        try
        {
            game.Screenshot(name);
        }
        catch (TestFailure e)
        {
            Notes.Add(e.Message);
        }
    }

    public void Dispose()
    {
        try
        {
            game.Dispose();
        }
        finally
        {
            Directory.Delete(saves, recursive: true);
        }
    }

    public void Play(Random dice, int moves)
    {
        for (var i = 0; i < moves; i++) Do(Choose(dice));
        GoHome();
    }

    public void Repeat(IEnumerable<Move> moves)
    {
        foreach (var move in moves) Do(move);
        GoHome();
    }

    readonly HashSet<SceneObject> tapped = [];

    Move Choose(Random dice)
    {
        int Share() => dice.Next(1000);
        var (x, y, toX, toY) = (Share(), Share(), Share(), Share());
        switch (dice.Next(200))
        {
            case < 110: return new(Deed.Tap, AnyButton(dice));
            case < 125: return new(Deed.DoubleTap, AnyButton(dice));
            case < 140: return new(Deed.Poke, "", x, y);
            case < 148: return new(Deed.Drag, "", x, y, toX, toY);
            case < 153: return new(Deed.Wheel, "", x, y, dice.Next(-9, 10));
            case < 163: return new(Deed.Press, "", (int)Known[dice.Next(Known.Length)]);
            case < 171: return new(Deed.Press, "", (int)Key.Escape);
            case < 175: return new(Deed.Type, Written[dice.Next(Written.Length)]);
            case < 185: return new(Deed.Wait, "", dice.Next(3) == 0 ? dice.Next(1, 2500) : dice.Next(1, 60));
            case < 191: return new(Deed.Resize, "", dice.Next(360, 1921), dice.Next(500, 1201));
            case < 194: return new(Deed.Sleep, "", Minutes(dice));
            case < 197: return new(Deed.PutAway, "", Minutes(dice));
            case < 198: return new(Deed.Kill, "", Minutes(dice));
            default: return new(Deed.Reopen, "", dice.Next(2) * Minutes(dice), dice.Next(3) == 0 ? dice.Next(1, 100) : 0);
        }
    }

    static int Minutes(Random dice) => (int)Math.Pow(10, dice.NextDouble() * 4.3) - 1;

    string AnyButton(Random dice)
    {
        var all = Places.Shown().Where(static o => o.Get<Button>() != null && !o.Path.Contains("Debug", StringComparison.Ordinal)).ToList();
        // What lies on top is what one sees.
        var seen = all.Where(static o => Pointer.Reaches(o)).ToList();
        if (seen.Count > 0 && dice.Next(8) > 0) all = seen;
        if (all.Count == 0) return "";
        // What is new is more tempting.
        var fresh = all.Where(o => !tapped.Contains(o)).ToList();
        if (fresh.Count > 0 && dice.Next(3) > 0) all = fresh;
        var chosen = all[dice.Next(all.Count)];
        tapped.Add(chosen);
        return Places.IdOf(chosen);
    }

    void Do(Move move)
    {
        done.Add(move);
        lastMove = frame;
        var pixel = new Vector2(move.X, move.Y) / 1000 * game.Host.Screen.Pixels;
        switch (move.Deed)
        {
            case Deed.Wait: Frames(move.X); break;
            case Deed.Tap or Deed.DoubleTap:
                if (Places.Find(move.Place) is not { IsShown: true } o) break;
                game.Host.Layout.Run();
                var corners = o.WorldCorners;
                Click(game.Host.Screen.ToPixels((corners[0] + corners[2]) / 2), move.Deed == Deed.DoubleTap);
                break;
            case Deed.Poke: Click(pixel, isTwice: false); break;
            case Deed.Drag:
                var to = new Vector2(move.ToX, move.ToY) / 1000 * game.Host.Screen.Pixels;
                game.Host.Input.PointerMoved(0, pixel);
                game.Host.Input.PointerPressed(0, pixel);
                for (var i = 1; i <= 10; i++)
                {
                    Frames(1);
                    game.Host.Input.PointerMoved(0, Vector2.Lerp(pixel, to, i / 10f));
                }
                game.Host.Input.PointerReleased(0, to);
                break;
            case Deed.Wheel: game.Host.Input.Wheel(pixel, new Vector2(0, move.ToX)); break;
            case Deed.Press: game.Press((Key)move.X); break;
            case Deed.Type: game.Type(move.Place); break;
            case Deed.Resize: game.Resize(move.X, move.Y); break;
            case Deed.Sleep: clock.Advance(TimeSpan.FromMinutes(move.X)); break;
            case Deed.PutAway:
                game.Pause();
                clock.Advance(TimeSpan.FromMinutes(move.X));
                game.Resume();
                break;
            case Deed.Reopen or Deed.Kill: Reopen(move); break;
        }
        Frames(1 + done.Count * 7 % 13);
        if (game.WasQuit) Reopen(new(Deed.Reopen));
        Trail.Add($"{move}  [{string.Join(", ", OpenPopups())}]");
        Compare(move);
        LookAround();
    }

    void Click(Vector2 pixel, bool isTwice)
    {
        var input = game.Host.Input;
        input.PointerMoved(0, pixel);
        input.PointerPressed(0, pixel);
        Frames(1);
        input.PointerReleased(0, pixel);
        Frames(2);
        if (!isTwice) return;
        input.PointerPressed(0, pixel, isRepeated: true);
        Frames(1);
        input.PointerReleased(0, pixel);
    }

    void Reopen(Move move)
    {
        var (owned, isHome) = (Count(), IsReady && !Universe.PES);
        var window = ((int)game.Host.Screen.Pixels.X, (int)game.Host.Screen.Pixels.Y);
        var left = saves;
        if (move.Deed == Deed.Kill) GameHost.CopySaves(left, saves = Directory.CreateTempSubdirectory("swoonly").FullName);
        else game.Close();
        game.Dispose();
        if (left != saves) Directory.Delete(left, recursive: true);
        clock.Advance(TimeSpan.FromMinutes(move.X));
        game = Open(window);
        if (move.Y > 0) return;
        for (var i = 0; i < 1800 && !IsReady; i++) game.Frame();
        if (!isHome) return;
        if (!IsReady) throw new TestFailure("the game doesn't start");
        for (var i = 0; i < 300 && !KorvaneIntegration.KorvaneLoaded.Value; i++) game.Frame();
        game.Frame(20);
        // What was paid for is on the disk at once; the rest may be a minute old.
        if (move.Deed == Deed.Kill) owned = default(Amounts) with { Tickets = owned.Tickets, Items = owned.Items };
        Compare(owned with { Game = null }, Count() with { Game = null }, move.Deed.ToString());
    }

    static bool IsReady => GameState.UniverseReady.Value && GameState.currentState is { Exists: true } && Scenes.First<TitleScreen>(hiddenToo: true) == null;

    Amounts Count() => new(GameState.currentState, PlayerResources.Cash, PlayerResources.Diamonds, PlayerResources.Tickets, Girl.ActiveGirls.Sum(static g => g?.Love ?? 0), Skills.SkillLevel.Sum(),
        Achievements.AchievementCount, KorvaneInventory.Names.Count, FreeTime.PurchasedTime, GameState.TimeMultiplier.Value)
    {
        At = clock.GetUtcNow(),
        Minutes = PlayerResources.TotalTime,
        Income = Job2.GetTotalIncomePerSecond(),
        PayDay = Job2.ActiveJobs.Where(static j => j.IsActive).Sum(static j => (double)j.States[j.Level].Income * (j.Gilded ? Job2.GildedMultipler : 1)),
    };

    void Compare(Move move)
    {
        if (!IsReady)
        {
            before = default;
            return;
        }
        var now = Count();
        if (!double.IsFinite(now.Cash) || now.Cash < 0 || now.Diamonds < 0 || now.Tickets < 0) throw new TestFailure($"impossible amount: {now}");
        if (before.Game == now.Game)
        {
            // A season asks for the time first, and counts later.
            uncounted = Math.Max(0, uncounted) + (now.At - before.At).TotalMinutes - (now.Minutes - before.Minutes);
            if (uncounted < -2) throw new TestFailure($"{-uncounted:0} minutes too many after {move}");
            var idle = move.Deed is Deed.Wait or Deed.Sleep or Deed.PutAway or Deed.Resize or Deed.Wheel or Deed.Type;
            if (idle) Compare(before, now, move.Deed.ToString());
            else Compare(before with { Cash = 0, Diamonds = 0, Tickets = 0 }, now, move.ToString());
            if (now.Diamonds < before.Diamonds) Notes.Add($"{before.Diamonds} to {now.Diamonds} diamonds by {move}");
        }
        before = now;
    }

    static void Compare(Amounts before, Amounts now, string after)
    {
        var lost = new StringBuilder();
        void Less(string what, double was, double isNow)
        {
            if (isNow < was) lost.Append(CultureInfo.InvariantCulture, $" {what} {was} to {isNow}");
        }
        Less("cash", Math.Floor(before.Cash), now.Cash);
        Less("diamonds", before.Diamonds, now.Diamonds);
        Less("tickets", before.Tickets, now.Tickets);
        Less("love", before.Love, now.Love);
        Less("skills", before.Skills, now.Skills);
        Less("achievements", before.Achievements, now.Achievements);
        Less("items", before.Items, now.Items);
        Less("blocks", before.Blocks, now.Blocks);
        Less("boost", before.Boost, now.Boost);
        if (before.Game == null && now.At - before.At < TimeSpan.FromMinutes(1) && now.Achievements > before.Achievements) lost.Append(CultureInfo.InvariantCulture, $" achievements only now {before.Achievements} to {now.Achievements}");
        var away = (now.At - before.At).TotalSeconds;
        // A finished task may bring some hours more.
        var earned = Math.Max(now.Income, before.Income) * away;
        if (before.Cash > 0 && earned > 0 && away > 20_000 && now.Cash - before.Cash > 1.8 * earned + Math.Max(now.PayDay, before.PayDay)) lost.Append(CultureInfo.InvariantCulture, $" earned {now.Cash - before.Cash:g4} in place of {earned:g4}");
        if (lost.Length > 0) throw new TestFailure($"lost by {after}:{lost}");
    }

    void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            game.Frame();
            frame++;
            if (game.WasQuit) return;
            // Who watches an ad waits for what it brings.
            if (Scenes.Find("Commercial") != null) lastMove = frame;
            Watch();
        }
    }

    /// <summary>One speaks at a time.</summary>
    void Watch()
    {
        var now = OpenPopups();
        if (frame - lastMove > Reaction && now.Except(popups).FirstOrDefault() is { } uninvited && popups.Intersect(now).FirstOrDefault() is { } other)
            throw new TestFailure($"{uninvited} opened by itself while {other} was open");
        popups = now;
        Seen.UnionWith(now);
    }

    public static SortedSet<string> Seen { get; } = [];

    static HashSet<string> OpenPopups() => [.. (GameState.currentState?.Object.Find("Popups")?.Children ?? []).Where(static p => p.IsShown && p.GetBelow<BackButtonView>(hiddenToo: false) != null).Select(static p => p.Name)];

    /// <summary>Looks closer whenever something else is open.</summary>
    void LookAround()
    {
        var now = string.Join(' ', Places.Shown().Where(static o => o.Get<BackButtonView>() != null || o.Parent == null || o.Parent.Name is "Canvas" or "Popups" or "Content" or "Dialog").Select(static o => o.Name)) + game.Host.Screen.Pixels;
        if (now == open) return;
        open = now;
        Frames(25);
        if (game.WasQuit) return;
        if (Faults() is not { Count: > 0 } first)
        {
            if (done.Count % 40 == 0) game.Screenshot("hands/last");
            return;
        }
        Frames(40);
        if (game.WasQuit) return;
        first.IntersectWith(Faults());
        if (first.Count > 0) throw new TestFailure($"{Translations.SelectedLanguage} {game.Host.Screen.Pixels}: {string.Join('\n', first)}");
    }

    HashSet<string> Faults() => [.. Inspector.Faults(game).Select(static f => f.ToString())];

    bool IsHome => IsReady && GameState.GetGirlScreen() is { Object.IsShown: true } && OpenPopups().Count == 0 && !StoryTime.IsOn;

    /// <summary>With Escape, and where that does nothing with whatever can be tapped.</summary>
    void GoHome()
    {
        var dice = new Random(1);
        for (var round = 0; round < 100 && !IsHome; round++)
        {
            lastMove = frame;
            var shown = string.Join(' ', OpenPopups());
            game.Press(Key.Escape);
            Frames(20);
            if (game.WasQuit) throw new TestFailure($"Escape ended the game at {shown}");
            var isStuck = shown == string.Join(' ', OpenPopups());
            if (Scenes.Find("Canvas/Popups/Quit Popup") is { IsShown: true } quit)
            {
                game.Press(Key.Enter);
                Frames(20);
                if (quit.IsShown) throw new TestFailure("Enter doesn't stay");
                isStuck = true;
            }
            if (!isStuck || IsHome || AnyButton(dice) is not { Length: > 0 } id) continue;
            // The way on may have been scrolled away.
            Do(round % 5 == 4 ? new(Deed.Wheel, "", 500, 500, 20) : new(Deed.Tap, id));
        }
        if (!IsHome) throw new TestFailure($"no way home from {string.Join(' ', OpenPopups())}");
    }
}
