namespace Swoonly.Game.Tests;

/// <summary>What must hold whatever the hands do.</summary>
sealed partial class Hands
{
    /// <summary>In frames. What opens later than that after a move has opened by itself.</summary>
    const int Reaction = 90;

    /// <summary>Without the server's time a season stands still, and whatever else is open leads to nothing.</summary>
    const string Standstill = "PES Offline";

    const int LongestWayHome = 100;

    /// <summary>Right to be different after a new start: popups are set up by whoever opens them, clocks and what costs less by the hour go on, and the others show what the player looked at last.</summary>
    static readonly string[] Chosen =
    [
        "/Popups/", "/Touch Particles", "/Store Revamp/Top", " Viewer/", "/Interaction Box", "/Stats/Stats/Summary Popup", "/Stats/Stats/View Stats",
        "/Stats/Achievements/", "/Girl Information", "/Cellphone/", "/Top UI/Task Blocker", "/Rewards/Days", "/Purchase/Cost", "/EventsBTN/Countdown",
    ];

    int frame, lastMove;
    HashSet<string> popups = [];
    string seen = "";

    /// <summary>He may have asked the servers to forget him, and after a week they do.</summary>
    bool isLeaving;

    /// <summary>What he had after the move before, and in which game.</summary>
    (GameState? Game, Belongings Owned)? known;

    static bool IsReady => GameState.UniverseReady.Value && GameState.currentState != null && !IsOpen("Title Screen");

    static bool IsHome => IsReady && GameState.GetGirlScreen() is { Object.IsShown: true } && Turn.IsFree;

    /// <summary>Asked in every frame: whoever looks below the roots as well takes longer than the game.</summary>
    static bool IsOpen(string root) => Scenes.All.Any(s => s.Roots.Any(r => r.Name == root));

    static HashSet<string> OpenPopups() =>
        [.. (GameState.currentState?.Object.Find("Popups")?.Children ?? []).Where(static p => p.GetBelow<BackButtonView>(hiddenToo: false) != null).Select(static p => p.Name)];

    void Frames(int count)
    {
        for (var i = 0; i < count && !game.WasQuit; i++)
        {
            game.Frame();
            frame++;
            // Who watches an ad waits for what it brings.
            if (IsOpen("Commercial")) lastMove = frame;
            OneSpeaksAtATime();
        }
    }

    void OneSpeaksAtATime()
    {
        var now = OpenPopups();
        if (frame - lastMove > Reaction && now.Except([.. popups, Standstill]).FirstOrDefault() is { } uninvited && popups.Intersect(now).FirstOrDefault() is { } other)
            throw new TestFailure($"{uninvited} opened by itself while {other} was open");
        popups = now;
    }

    void MustBeWhole(Move move)
    {
        isLeaving |= popups.Contains("Delete Data Popup");
        if (IsReady && !isLeaving)
        {
            // A reset and a season begin another game.
            var isSame = known?.Game == GameState.currentState;
            var isIdle = move.Deed is Deed.Wait or Deed.Sleep or Deed.PutAway or Deed.Resize or Deed.Wheel or Deed.Type;
            if (isSame) (isIdle ? known!.Value.Owned : known!.Value.Owned.Unspent).MustStay(move.ToString());
            known = (GameState.currentState, Belongings.Now);
        }
        else known = null;
        LookAround();
    }

    /// <summary>Whenever something else is open. What moves gets a second look.</summary>
    void LookAround()
    {
        var now = $"{Screen.Pixels} {string.Join(' ', Places.Shown().Where(static o => o.Get<BackButtonView>() != null || o.Parent?.Name is null or "Canvas" or "Popups" or "Content" or "Dialog").Select(static o => o.Name))}";
        if (now == seen) return;
        seen = now;
        Frames(25);
        if (game.WasQuit || Faults() is not { Count: > 0 } faults) return;
        // A low window has room for either a toast or the last row, and the toast goes.
        do Frames(40);
        while (!game.WasQuit && Scenes.First<ToastTray>() is { IsUp: true });
        if (game.WasQuit) return;
        faults.IntersectWith(Faults());
        if (faults.Count > 0) throw new TestFailure($"{string.Join('\n', faults)}\nin {Translations.SelectedLanguage}, {Screen.Pixels}");
    }

    HashSet<string> Faults() => [.. Inspector.Faults(game).Select(static f => f.ToString())];

    /// <summary>With Escape, and where that only asks whether to leave with whatever can be tapped.</summary>
    void GoHome()
    {
        var dice = new Random(1);
        for (var round = 0; round < LongestWayHome && !IsHome; round++)
        {
            var before = OpenPopups();
            Do(new(Deed.Press, "", (int)Key.Escape));
            if (Scenes.Find("Canvas/Popups/Quit Popup") is { IsShown: true } quit)
            {
                Frames(20);
                Do(new(Deed.Press, "", (int)Key.Enter));
                if (quit.IsShown) throw new TestFailure("Enter doesn't stay");
            }
            else if (!before.SetEquals(OpenPopups())) continue;
            // The way on may have been scrolled away.
            if (!IsHome) Do(round % 5 == 4 ? new(Deed.Wheel, "", 500, 500, 20) : new(Deed.Tap, AnyButton(dice)));
        }
        if (!IsHome) throw new TestFailure($"no way leads home from {string.Join(", ", OpenPopups())}");
    }

    /// <summary>A fresh start leads out of a season, and past what the guide still has to say.</summary>
    void NothingMayWaitForANewStart()
    {
        if (isLeaving || !IsReady || Universe.PES || IntroScreen.TutorialState < IntroScreen.State.HobbiesActive) return;
        // Nobody is promoted while the game starts.
        foreach (var job in Job2.ActiveJobs.Where(static j => j.IsActive).ToArray()) job.OnJobClicked();
        foreach (var hobby in Hobby2.ActiveHobbies.Where(static h => h.Enabled).ToArray()) hobby.ToggleHobby();
        // Some buttons rest for five seconds after a purchase.
        Frames(400);
        var shown = Pages();
        PlayAgain(new(Deed.Reopen));
        Frames(200);
        if (Sight.Differences(Pages(), shown) is { Length: > 0 } differences) throw new TestFailure($"other than after a new start: {differences}");
    }

    Dictionary<string, string> Pages()
    {
        FreshStartTests.OpenEverything(game);
        return Sight.AtRest(game, game.Get("Canvas")).Where(static o => !Array.Exists(Chosen, part => o.Key.Contains(part, StringComparison.Ordinal)))
            // Lists are scrolled, and their rows change places.
            .ToDictionary(static o => o.Key, static o => o.Value[(o.Value.IndexOf(',', StringComparison.Ordinal) + 1)..]);
    }
}
