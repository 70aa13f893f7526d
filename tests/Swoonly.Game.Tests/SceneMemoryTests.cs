using System.Runtime.CompilerServices;

namespace Swoonly.Game.Tests;

/// <summary>Whatever listens ends with its scene: a game that runs for weeks holds one world, not all it ever showed.</summary>
public sealed class SceneMemoryTests
{
    /// <summary>The present one, and one that somebody was still looking at when the scene changed.</summary>
    const int MayLive = 2;

    readonly List<WeakReference> seen = [];

    [Fact]
    public void Resets_seasons_and_loaded_saves_leave_the_memory()
    {
        using var game = GameHost.Start(taught: true, clock: new TestClock(new DateTimeOffset(2027, 2, 14, 10, 0, 0, TimeSpan.Zero)));
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        Tenfold(game, "resets", static () => GameState.currentState!.Prestige());
        Tenfold(game, "trips", static () => GameState.currentState!.EnablePES(PesManager.LoadedPES[0]), static () => GameState.currentState!.DisablePES());
        Tenfold(game, "loaded saves", static () => KorvaneIntegration.TakeOver(PlayerPrefs.Import(PlayerPrefs.Export())));
    }

    /// <summary>Tests play hundreds of games in one process.</summary>
    [Fact]
    public void A_new_game_forgets_those_that_ended()
    {
        for (var i = 0; i < 3; i++) Play();
        OnlyTheNewestLive("games");
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void Play()
    {
        using var game = MainScene.Open();
        game.Press(Key.Escape);
        seen.Add(new WeakReference(GameState.currentState));
    }

    void Tenfold(GameHost game, string what, params Action[] changes)
    {
        for (var i = 0; i < 10; i++)
            foreach (var change in changes)
            {
                Change(change);
                game.Until(() => GameState.currentState is { } now && !IsKnown(now) && GameState.UniverseReady.Value, TimeSpan.FromSeconds(60));
                game.Frame(60);
            }
        OnlyTheNewestLive($"ten {what}");
    }

    void OnlyTheNewestLive(string what)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.True(seen.Count(static state => state.IsAlive) <= MayLive, $"{seen.Count(static state => state.IsAlive)} of {seen.Count} scenes live on after {what}");
    }

    // Apart, because the caller would hold what it has seen.
    [MethodImpl(MethodImplOptions.NoInlining)]
    void Change(Action change)
    {
        seen.Add(new WeakReference(GameState.currentState));
        change();
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    bool IsKnown(GameState state) => seen.Exists(known => known.Target == state);
}
