namespace Swoonly.Game.Tests;

/// <summary>What only one season has.</summary>
public sealed class SeasonThemeTests
{
    /// <summary>A sheriff alone has one; the last friend fills the street.</summary>
    [Fact]
    public void Every_friend_lights_a_window_in_the_ghost_town()
    {
        using var game = SeasonPlace.OpenPage("pes57");
        SeasonPlace.Enter(game);
        foreach (var popup in new[] { "Popups/Modern Intro", "Popups/Intro Tutorial" }) game.Get(popup).Active = false;
        var street = game.Get<Image>("Girls/Place");
        var looks = new HashSet<Sprite?>();
        foreach (var girl in Universe.GirlList.Values.Prepend(null))
        {
            girl?.Love = (int)Girl.LoveLevel.Friendzoned;
            game.Frame(40);
            looks.Add(street.Sprite);
            if (looks.Count is 1 or 6) game.Screenshot($"season-pes57-windows-{looks.Count}");
        }
        Assert.Equal(6, looks.Count);
    }

    [Fact]
    public void The_sea_is_as_loud_as_all_effects()
    {
        using var game = SeasonPlace.OpenPage("pes28");
        SeasonPlace.Enter(game);
        var sea = game.Get("Season Theme").GetBelow<EffectVolume>()!.Object.Get<SoundSource>()!;
        Assert.Equal((true, 0.2f), (sea.IsPlaying, sea.Volume));
        Settings.SetData(Settings.GetData() with { EffectsVolume = 0 });
        game.Frame();
        Assert.Equal(0, sea.Volume);
    }

    [Fact]
    public void Tumbleweeds_cross_every_panel_of_the_ghost_town()
    {
        using var game = SeasonPlace.OpenPage("pes57");
        SeasonPlace.Enter(game);
        new SeasonPlayer(game).Read();
        var street = game.Get("Street");
        var west = game.Get("Season Theme").GetBelow<PesWildWestBehaviour>()!;
        // While somebody speaks, one of them is company enough.
        game.Tap("Girls/Girl Information/Interaction Buttons/Talk Button");
        game.Until(() => street.Children.Count == 0);
        for (var i = 0; i < 5; i++) west.SpawnTumbleweed();
        game.Frame(60);
        var first = Assert.Single(street.Children);
        game.Frame(50);
        game.Screenshot("season-tumbleweed");
        // What is opened over her lies over them, too.
        game.Tap("Girls/Girl Information/Interaction Buttons/Stats Button");
        game.Frame(2);
        Assert.Equal((true, 0), (first.Exists, street.Get<Group>()!.Alpha));
        game.Tap("Girls/Popups/Statistics/Close Button");
        game.Frame(2);
        Assert.Equal(1, street.Get<Group>()!.Alpha);
        // They hide nothing from a finger.
        game.Tap("Bottom UI/JobsBTN");
        Assert.True(game.Get("Jobs").IsShown);
        west.SpawnTumbleweed();
        game.Frame(60);
        game.Screenshot("season-tumbleweed-jobs");
        game.Until(() => !first.Exists, TimeSpan.FromSeconds(6));
        game.Until(() => street.Children.Count == 0);

        Settings.s_data.ParticlesDisabled = true;
        west.SpawnTumbleweed();
        game.Frame(5);
        Assert.Empty(street.Children);
    }
}
