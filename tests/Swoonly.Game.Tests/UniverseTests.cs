namespace Swoonly.Game.Tests;

/// <summary>Loading a second time, and the season beside the main game.</summary>
public sealed class UniverseTests
{
    /// <summary>Whatever a broken first try left behind would stand in the way as a row with the same id.</summary>
    [Fact]
    public void A_second_try_begins_anew()
    {
        using var host = Worlds.Start();
        var gamedata = GameState.AssetManager!.GetBundleAsync(Universe.UNIVERSE_DATA_BUNDLE_NAME, downloadWithoutPrompt: false).AssetBundle!;
        foreach (var sheet in new[] { Universe.LoadOutfits(gamedata), Universe.LoadAchievements(gamedata), Universe.LoadCredits(gamedata), Universe.LoadTasks(gamedata), Universe.LoadEvents(gamedata) }) Worlds.Wait(host, sheet);
        var sizes = Sizes();
        Worlds.Wait(host, Universe.InitFirst());
        Assert.Equal(sizes, Sizes());
        Assert.True(Universe.IsLoaded);

        static int[] Sizes() => [Universe.Outfits.Count, Universe.Achievements.Count, Universe.Credits.Count, Universe.Tasks.Count, Universe.Events.Count, Achievements.Categories.Count()];
    }

    [Fact]
    public void A_season_without_its_bundle_is_empty_and_leaves_the_main_game_alone()
    {
        using var host = Worlds.Load();
        var girls = Universe.Girls.Count;
        host.Expect("*No hash existed for the bundle pes/none*");
        host.Expect("Failed to load PES bundle (pes/none)");
        Worlds.Wait(host, Universe.InitPes(new PesManager(new() { AssetBundle = "pes/none" })));
        Assert.Empty(Universe.ParallelUniverse!.Girls);
        Assert.Equal(girls, Universe.Girls.Count);

        Universe.CurrentUniverse = Universe.ParallelUniverse;
        Universe.PES = true;
        host.Expect("Tried to load a PES while in the PES.  Keeping the original PES loaded.");
        Worlds.Wait(host, Universe.InitPes(new PesManager()));
        Assert.True(Universe.TryGetGirlFromKorvaneItemId("kaiju", out var girl));
        Assert.Equal("Mortha", girl!.Name);
        Assert.Throws<ArgumentException>(() => Universe.IsPhoneFlingCompleted(1));
    }

    /// <summary>A season comes from the network, and may come without half of its sheets.</summary>
    [Fact]
    public void A_bundle_without_sheets_is_an_empty_season()
    {
        using var host = Worlds.Load();
        host.Expect("*universe/dates has no sheet*");
        Worlds.Wait(host, Universe.InitPes(new PesManager(new() { AssetBundle = "universe/dates" })));
        Assert.Empty(Universe.ParallelUniverse!.Girls);
        Assert.Empty(Universe.Goals);
    }

    /// <summary>Only three girls have an era to travel to. An error here would stop a change of language.</summary>
    [Theory]
    [InlineData(Balance.GirlName.Honey, "<b>Requires:</b>\nTravel To ")]
    [InlineData(Balance.GirlName.Quill, "<b>Requires:</b>\n")]
    public void In_the_time_warp_a_girl_without_an_era_asks_for_nothing(Balance.GirlName name, string said)
    {
        using var host = Worlds.Load();
        var girl = SceneObject.New("Girl").Add<Girl>();
        girl.GirlName = name;
        girl.Data = Universe.Girls[(short)(name + 1)];
        Universe.PES = true;
        PesManager.ActivePES = new PesManager(data: new() { name = "Time Warp Event" });
        var text = Translations.GetGirlRequirement(girl);
        Assert.StartsWith(said, text);
        Assert.Equal(name == Balance.GirlName.Honey, text.Length > said.Length);
    }

    [Fact]
    public void A_chat_is_complete_behind_its_last_message()
    {
        using var host = Worlds.Load();
        var vedova = Universe.CellphoneGirls[1];
        Assert.False(After(""));
        Assert.False(After(Steps(vedova.MessageCount - 1)));
        Assert.True(After(Steps(vedova.MessageCount)));
        Assert.False(After(Steps(vedova.MessageCount - 1) + "`3600"));
        Assert.True(After(Steps(vedova.MessageCount) + "`-4"));

        static string Steps(int count) => string.Join('`', Enumerable.Repeat("0", count));
        bool After(string path)
        {
            vedova.PathPref.SetString(path);
            return Universe.IsPhoneFlingCompleted(1);
        }
    }
}
