using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>The seasons that the backend announces, and the content of each of them.</summary>
public sealed class SeasonTests
{
    static readonly PESData BeachBash = new() { Id = 28, AssetBundle = "pes/beachbash", StartOfPES = new DateTime(2026, 12, 18, 0, 0, 0, DateTimeKind.Utc).ToBinary() };

    [Fact]
    public void A_season_brings_its_look_and_its_people()
    {
        using var host = Worlds.Load();
        host.Finish(PesManager.LoadPes([BeachBash]));
        var season = Assert.Single(PesManager.LoadedPES);
        Assert.Equal(("pes28", "Beach Bash", "Shells", 6), (season.Id, season.GetLocalizedPesName(), season.StoreTabLabel, season.DiamondIconCount));
        Assert.Equal(new DateTime(2026, 12, 18), season.StartTime);
        Assert.All(new[] { season.CurrencyIcon, season.PesIcon, season.WatermarkIcon, season.GoalArrowSprite, season.ActiveGoalContainerSprite, season.PesSalePromoBackgroundImage }, Assert.NotNull);
        Assert.Null(season.GetDiamondIcon(6));

        host.Finish(Universe.InitPes(season));
        var universe = Universe.ParallelUniverse!;
        Assert.Equal((6, 5, 6, 10, 4, 16), (universe.Girls.Count, universe.Jobs.Count, universe.Hobbies.Count, universe.Gifts.Count, universe.Dates.Count, Universe.Goals.Count));
        foreach (var girl in universe.Girls.Values)
        {
            Assert.Equal(Requirement.OutfitType.BathingSuit, girl.OutfitType);
            Assert.DoesNotContain(girl.Levels.SelectMany(static l => l.Requirements), static r => r.Kind == Requirement.RequirementType.Unknown);
            Assert.True(girl.IntroDataList.Count >= 3);
            Assert.NotNull(universe.Stats[girl.Id].FavouriteSkill);
            GirlModel.TextType[] always = [GirlModel.TextType.Greet, GirlModel.TextType.Talk, GirlModel.TextType.Poke, GirlModel.TextType.Gift, GirlModel.TextType.MovieTheater, GirlModel.TextType.Beach];
            for (var level = 0; level <= 9; level++)
                foreach (var kind in level < 9 ? always.Append(GirlModel.TextType.LevelText1).Append(GirlModel.TextType.LevelText2) : always)
                    Assert.True(girl.GetText(kind, level) != null, $"{girl.Name} has no {kind} at level {level}");
        }
        // Every prize has a picture.
        Assert.All(Universe.Goals.Values, g => Assert.NotNull(season.GetRewardIcon(g.RewardType.ToLowerInvariant())));
    }

    [Fact]
    public void A_season_that_fails_leaves_the_others_and_its_save()
    {
        using var host = Worlds.Load();
        PlayerPrefs.SetString("LastPesId2", "pes5", ignorePes: true);
        PlayerPrefs.SetInt("pes7GameStateDiamonds", 3, ignorePes: true);
        PlayerPrefs.SetInt("pes5GameStateDiamonds", 3, ignorePes: true);
        host.Expect("*No hash existed for the bundle pes/none*");
        host.Expect("*Skipping PES 7 ('pes/none') because it failed to load*");
        host.Finish(PesManager.LoadPes([new() { Id = 7, AssetBundle = "pes/none" }, BeachBash]));
        var loaded = Assert.Single(PesManager.LoadedPES);
        Assert.Equal(["pes7", "pes28", ""], Enumerable.Range(0, 3).Select(static i => PlayerPrefs.GetString($"LastPesId{i}", ignorePes: true)));
        Assert.Equal((3, false), (PlayerPrefs.GetInt("pes7GameStateDiamonds", ignorePes: true), PlayerPrefs.HasKey("pes5GameStateDiamonds", ignorePes: true)));

        // The same list again loads nothing, and neither does none at all.
        var raised = 0;
        PesManager.OnPesLoaded += _ => raised++;
        host.Finish(PesManager.LoadPes([BeachBash]));
        host.Finish(PesManager.LoadPes(null));
        Assert.Equal((2, true), (raised, PesManager.Initialized));
        Assert.Same(loaded, Assert.Single(PesManager.LoadedPES));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(-2000)]
    public void One_start_on_a_wrong_date_takes_no_season(int ahead)
    {
        using var host = Worlds.Load();
        foreach (var (season, days) in new[] { (55, ahead + 30), (57, ahead) })
        {
            PlayerPrefs.SetLong($"pes{season}GameStateDateUTC", Time.UtcNow.AddDays(-days).ToBinary(), ignorePes: true);
            PlayerPrefs.SetInt($"pes{season}GameStateDiamonds", 3, ignorePes: true);
        }
        host.Finish(PesManager.LoadPes([BeachBash]));
        Assert.Equal([false, true], new[] { 55, 57 }.Select(static s => PlayerPrefs.HasKey($"pes{s}GameStateDiamonds", ignorePes: true)));
    }

    /// <summary>Translations are made from this table, so it must say what the sheets say.</summary>
    [Theory, MemberData(nameof(SeasonPlace.Bundles), MemberType = typeof(SeasonPlace))]
    public void The_English_table_is_up_to_date(string bundle)
    {
        using var host = Worlds.Load();
        host.Finish(PesManager.LoadPes([new() { Id = 9, AssetBundle = bundle }]));
        var season = PesManager.LoadedPES[0];
        // A season that was changed: copy these files over those in content/languages.
        var table = Path.Combine(Checkout.Root, "artifacts", "languages", season.GetLocalizationBundles()!["en-us"], "en-us.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(table)!);
        File.WriteAllLines(table, SeasonTexts.Of(FolderBundle(bundle), season.IsTimeWarp).OrderBy(static t => t.Key, StringComparer.Ordinal).Select(static t => $"{t.Key} {t.Value}"));
        host.Finish(PesLocalizationChecker.CheckIfPESLocalizationsAreValid(season));
        Assert.True(PesLocalizationChecker.PesLocalizationsAreValid);
    }

    static Bundle FolderBundle(string name)
    {
        Bundle? found = null;
        GameState.AssetManager!.GetBundle(name, downloadWithoutPrompt: true, bundle => found = bundle);
        return found!;
    }

    /// <summary>There, a while on the beach, and back: at home everything is as it was left.</summary>
    [Fact]
    public void The_main_game_waits_unharmed()
    {
        var saves = Directory.CreateTempSubdirectory("swoonly");
        using var game = GameHost.Start(saves.FullName, clock: GameHost.BeachDays, taught: true);
        PlayerResources.Cash = 123_456_789;
        PlayerResources.Diamonds = 77;
        Girl.FindGirl(Balance.GirlName.Dadive)!.Hearts = 20;
        Skills.SkillLevel[3] = 5;
        GameState.PurchasedMultiplier = 8;
        PlayerPrefs.SetFloat("TimeMultiplier", 3);
        FreeTime.SetPurchasedTime(2);
        GameState.currentState!.Run(PesManager.LoadPes([BeachBash]));
        game.Until(static () => PesManager.LoadedPES.Count == 1 && PesManager.Initialized);
        GameState.currentState.SaveNow();
        // What was given here opens a few things at the next start.
        GameState.currentState.PrepareReset();
        Portal.Open();
        game.UntilReady();
        GameState.currentState.SaveNow();
        var home = MainKeys();

        Enter(game);
        Assert.Equal((0, 0, 6), ((int)PlayerResources.Cash, PlayerResources.Diamonds, Universe.Girls.Count));
        game.Frame(40);
        game.Screenshot("season-first-meeting");
        for (var panel = 0; panel < 8 && game.Get("Popups/Modern Intro").Active; panel++)
        {
            game.Until(() => !game.Get("Popups/Modern Intro").Active || game.Get("Popups/Modern Intro/Accept Button").IsShown);
            if (game.Get("Popups/Modern Intro").Active) game.Tap("Popups/Modern Intro/Accept Button");
            game.Frame(20);
        }
        game.Frame(60);
        game.Screenshot("season-tutorial");
        PlayerResources.Cash = 5000;
        PlayerResources.Diamonds = 3;
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>()) (girl.Love, girl.Hearts) = (4, 100);
        GameState.TimeMultiplier.Value = 4;
        PlayerPrefs.SetFloat("TimeMultiplier", 4);
        GameState.PurchasedMultiplier = 64;
        FreeTime.SetPurchasedTime(9);
        game.Frame(120);
        GameState.currentState!.SaveNow();

        GameState.currentState.DisablePES();
        game.UntilReady();
        Assert.False(Universe.PES);
        Assert.Equal((123_456_789, 77, 20, 5), ((long)PlayerResources.Cash, PlayerResources.Diamonds, Girl.FindGirl(Balance.GirlName.Dadive)!.Hearts, Skills.SkillLevel[3]));
        var back = MainKeys();
        Assert.Equal("", string.Join("\n", home.Keys.Union(back.Keys).Order().Where(k => !Equals(home.GetValueOrDefault(k), back.GetValueOrDefault(k))).Select(k => $"{k}: {home.GetValueOrDefault(k)} -> {back.GetValueOrDefault(k)}")));

        // The beach remembers too.
        Enter(game);
        Assert.Equal((5000, 3, 4, 4f), ((int)PlayerResources.Cash, PlayerResources.Diamonds, Girl.FindGirl(Balance.GirlName.Shelly)!.Love, GameState.TimeMultiplier.Value));

        // What is saved there is as new as it is, though the main game stands still.
        game.Skip(TimeSpan.FromHours(2));
        GameState.currentState!.SaveNow();
        Assert.Equal(0, (Time.UtcNow - SavedGame.Date(PlayerPrefs.Import(PlayerPrefs.Export()))!.Value.ToUniversalTime()).TotalMinutes, 0);

        // A program that ends there begins at home.
        game.Close();
        using var next = GameHost.Start(saves.FullName);
        Assert.Equal((false, 123_456_789L, 77, 3f, 8, 2), (Universe.PES, (long)PlayerResources.Cash, PlayerResources.Diamonds, GameState.TimeMultiplier.Value, GameState.PurchasedMultiplier, FreeTime.PurchasedTime));
        next.Close();
        saves.Delete(recursive: true);
    }

    /// <summary>Its girls are not there yet, and those of the main game would fill the log.</summary>
    [Fact]
    public void What_is_owned_arrives_in_a_season_and_not_on_the_way()
    {
        using var game = GameHost.Start(taught: true);
        game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value && PesManager.LoadedPES.Count > 0);
        LocalBackend.Current!.Book("ca.quenlow.swoonly.android.ruri");
        GameState.currentState!.EnablePES(PesManager.LoadedPES[0]);
        for (var i = 0; i < 200; i++)
        {
            KorvaneIntegration.ConsumeKorvaneInventory();
            game.Frame();
        }
        SeasonPlace.Arrive(game);
    }

    [Fact]
    public void What_is_missing_is_asked_for_and_nobody_is_pulled_in_later()
    {
        var saves = Directory.CreateTempSubdirectory("swoonly");
        using var game = GameHost.Start(saves.FullName, clock: GameHost.BeachDays, taught: true);
        var hud = game.Get("Girls/HUD Container").AllBelow<Button>().First();
        var popup = game.Get<DownloadContent>("Popups/Download Content Popup");
        PesManager Needing(string bundle) => new(BeachBash, new() { name = "Beach Bash", dataAssetBundleName = "pes/beachbash_data", assets = [bundle] });

        // The player would rather not. What is downloaded afterwards is for something else.
        var season = Needing("polly/polly_preview");
        GameState.currentState!.EnablePES(season);
        game.Until(() => popup.Object.Active);
        Assert.False(hud.Interactable);
        popup.Cancel();
        Assert.True(hud.Interactable);

        // Nobody has it, whatever else is still to be had.
        game.Expect("*No hash existed for the bundle pes/none_mobile*");
        game.Expect("*pes28 can't be entered: content is missing*");
        GameState.currentState.EnablePES(Needing("pes/none"));
        Assert.False(hud.Interactable);
        game.Until(() => hud.Interactable);
        Assert.False(Universe.PES || popup.Object.Active);

        Action[] waiting = [.. popup.OnDownloadComplete];
        foreach (var listener in waiting) listener();
        game.Frame(30);
        Assert.False(Universe.PES);
        popup.OnDownloadComplete.Clear();

        GameState.currentState.EnablePES(season);
        game.Until(() => popup.Object.Active);
        popup.ProcessPendingDownloads();
        game.Until(static () => Universe.PES);
        game.UntilReady();
        game.Close();
        saves.Delete(recursive: true);
    }

    [Fact]
    public void A_season_begins_anew_without_a_trace()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        PlayerResources.Diamonds = 77;
        GameState.currentState!.Run(PesManager.LoadPes([BeachBash]));
        game.Until(static () => PesManager.LoadedPES.Count == 1 && PesManager.Initialized);
        Enter(game);
        Girl.FindGirl(Balance.GirlName.Shelly)!.Hearts = 1L << 40;
        (Girl.FindGirl(Balance.GirlName.Shelly)!.Love, PlayerResources.Diamonds, Skills.SkillLevel[1]) = (4, 9, 6);
        GameState.currentState!.ResetActivePES();
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        var shelly = Girl.FindGirl(Balance.GirlName.Shelly)!;
        Assert.Equal((true, 0L, 0, 0, 0), (Universe.PES, shelly.Hearts, shelly.Love, PlayerResources.Diamonds, Skills.SkillLevel[1]));

        (shelly.Hearts, PlayerResources.Diamonds, Skills.SkillLevel[1]) = (1L << 40, 9, 6);
        foreach (var hobby in Hobby2.ActiveHobbies) hobby.StoreState();
        GameState.currentState!.SaveNow();
        PlayerPrefs.SetInt("pes2GameStateDiamonds", 5, ignorePes: true);
        GameState.ResetPesById(28);
        var left = PlayerPrefs.GetPesKeys(28).Select(static e => e.Key).Where(static k => (k.Contains("Girl") && !k.Contains("Payout")) || k.Contains("Hobby") || k.Contains("Job") || k.Contains("Skill") || k.Contains("GameStateD") || k.Contains("Money"));
        Assert.Equal([], left);
        Assert.Equal((5, 77), (PlayerPrefs.GetInt("pes2GameStateDiamonds", ignorePes: true), PlayerPrefs.GetInt("GameStateDiamonds", ignorePes: true)));
    }

    [Fact]
    public void Every_screen_is_at_the_beach()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        GameState.currentState!.Run(PesManager.LoadPes([BeachBash]));
        game.Until(static () => PesManager.LoadedPES.Count == 1 && PesManager.Initialized);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        Enter(game);
        Assert.True(game.Get("Girls/HUD Container/Event Center Button").Active, "how long the season lasts is told too late");
        (PlayerResources.Cash, PlayerResources.Diamonds) = (48_200, 12);
        foreach (var popup in new[] { "Popups/Modern Intro", "Popups/Intro Tutorial" }) game.Get(popup).Active = false;
        var bearverly = Girl.FindGirl(Balance.GirlName.Bearverly)!;
        (bearverly.Love, bearverly.Hearts) = (5, 300);
        GameState.UnlockedHobbies = 4;
        Skills.SkillLevel[2] = 8;
        GameState.GetGirlScreen()!.UnlockGirls();
        GameState.GetGirlScreen()!.SetGirl(bearverly);
        game.Frame(60);
        game.Screenshot("season-girls");
        Assert.All(Universe.GirlList.Values, static g => Assert.True(g.Object.Active));
        // All but the chosen one.
        Assert.All(Universe.GirlList.Values.Skip(1), static g => Assert.Equal(g.Data.TextColor, g.Object.Find<Text>("Name")!.Tint));
        var shell = PesManager.ActivePES!.CurrencyIcon;
        Assert.Equal(shell, game.Get<Image>("Top UI/Diamonds Button/Icon").Sprite);
        Assert.Equal("scene_note_season_money", game.Get<CounterNote>("Top UI/Diamonds Button").Key);
        foreach (var (button, name) in new[] { ("JobsBTN", "jobs"), ("HobbyBTN", "hobbies"), ("GoalsBTN", "goals"), ("StoreBTN", "store") })
        {
            game.Tap("Bottom UI/" + button);
            // One offer comes by itself, once.
            game.Get("Popups/PES/Strong Finish Popup").Active = false;
            game.Frame(40);
            game.Screenshot("season-" + name);
        }
        game.Tap("Bottom UI/GirlsBTN");
        GameState.GetGirlScreen()!.ClickGift();
        game.Frame(30);
        game.Screenshot("season-gifts");
        GameState.GetGirlScreen()!.HideInteractions();
        GameState.GetGirlScreen()!.ClickDate();
        game.Frame(30);
        game.Screenshot("season-dates");
        GameState.GetGirlScreen()!.HideInteractions();
        GameState.GetGirlScreen()!.ClickStats();
        game.Frame(30);
        game.Screenshot("season-profile");
        GameState.GetGirlScreen()!.HideInteractions();
        GameState.currentState!.Object.Get<PanelScript>()!.ClickMore();
        game.Frame(30);
        game.Screenshot("season-more");
        game.Get("Popups/More").Active = false;
        game.Tap("Bottom UI/ReturnBTN");
        game.UntilReady();
        Assert.False(Universe.PES);
    }

    static void Enter(GameHost game)
    {
        SeasonPlace.Jump(game);
        game.Frame(2);
    }

    static readonly string[] Clocks = ["EndTime", "TotalTime", "TimeL", "CooldownTime", "Date", "Seconds", "ana.", "SEEN_PP", "LastPesId", "LastGreeting", "LatePrizes"];

    /// <summary>What the save holds of the main game, without its clocks, what is counted for the whole program, and her hello.</summary>
    static Dictionary<string, object> MainKeys() => PlayerPrefs.All.Where(static e => !e.Key.StartsWith("pes", StringComparison.Ordinal) && !Clocks.Any(e.Key.Contains)).ToDictionary();

    [Fact]
    public void Colours_and_names_have_something_to_fall_back_to()
    {
        using var host = Worlds.Start();
        var season = new PesManager(new() { Id = 4, DisableBundles = true, StarterpackItemId = "pes4_starterpack" }, new() { currencyNamePlural = "Eggs", pesSystem = "PLAYERCHOICE", previewColors = new() { ["a"] = "#0F0" }, previewColorsMobile = new() { ["b"] = "#F00", ["c"] = "no colour" } });
        Assert.Equal(("Eggs", "Goals.csv", PesManager.PesSystem.PlayerChoice, null, "Parallel Event"), (season.StoreTabLabel, season.GoalsVersion, season.PesSystemMode, season.StarterpackItemId, season.GetLocalizedPesName()));
        Assert.Equal(new Color(1, 0, 0), season.ColorFromPalette("b"));
        host.Expect("*Failed to find color for key a*");
        host.Expect("*Failed to parse color for key c*");
        Assert.Equal((Color.Black, Color.Black), (season.ColorFromPalette("a"), season.ColorFromPalette("c")));
    }
}
