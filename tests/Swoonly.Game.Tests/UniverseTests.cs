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
        foreach (var sheet in new[] { Universe.LoadOutfits(gamedata), Universe.LoadAchievements(gamedata), Universe.LoadCredits(gamedata), Universe.LoadTasks(gamedata), Universe.LoadEvents(gamedata) }) host.Finish(sheet);
        var sizes = Sizes();
        host.Finish(Universe.InitFirst());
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
        host.Finish(Universe.InitPes(new PesManager(new() { AssetBundle = "pes/none" })));
        Assert.Empty(Universe.ParallelUniverse!.Girls);
        Assert.Equal(girls, Universe.Girls.Count);

        Universe.CurrentUniverse = Universe.ParallelUniverse;
        Universe.PES = true;
        host.Expect("Tried to load a PES while in the PES.  Keeping the original PES loaded.");
        host.Finish(Universe.InitPes(new PesManager()));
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
        host.Finish(Universe.InitPes(new PesManager(new() { AssetBundle = "universe/dates" })));
        Assert.Empty(Universe.ParallelUniverse!.Girls);
        Assert.Empty(Universe.Goals);
    }

    /// <summary>Everybody says how to meet her: by a skill, or in which age she is at home.</summary>
    [Fact]
    public void In_the_time_warp_one_travels_to_meet_people()
    {
        using var host = Worlds.Load();
        host.Finish(Universe.InitPes(new PesManager(new() { Id = 55, AssetBundle = "universe/pes/timewarp_polly" })));
        (Universe.PES, Universe.CurrentUniverse) = (true, Universe.ParallelUniverse!);
        var wishes = Universe.Girls.Values.OrderBy(static g => g.Id).Select(static data =>
        {
            var girl = SceneObject.New(data.Name).Add<Girl>();
            (girl.GirlName, girl.Data) = (Enum.Parse<Balance.GirlName>(data.Name), data);
            return Translations.GetGirlRequirement(girl).Split('\n')[^1];
        });
        Assert.Equal(["", "Level 2 Tech Savvy", "Travel To Dark Ages", "Travel To Feudal Japan", "Travel To The 90's"], wishes);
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
