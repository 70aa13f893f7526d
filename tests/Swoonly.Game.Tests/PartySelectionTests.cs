namespace Swoonly.Game.Tests;

/// <summary>A season for which the player chooses the girls.</summary>
public sealed class PartySelectionTests
{
    const string Panel = "Party Selection/Selection/Panel";
    const string Cards = Panel + "/Cards/Card Row/";

    static readonly PESData BeachBash = new() { Id = 28, AssetBundle = "pes/beachbash" };

    [Fact]
    public void The_party_is_picked_once()
    {
        // Where there is little room between the title and the buttons.
        using var game = GameHost.Start(taught: true, size: (1100, 760));
        game.Until(static () => KorvaneIntegration.OnEventDataReady.Value != null);
        KorvaneIntegration.OnEventDataReady.Value = new() { EventData = [BeachBash] };
        game.Until(static () => PesManager.Initialized && PesManager.LoadedPES is [{ StartTime.Ticks: 0 }]);
        PesManager.LoadedPES[0].PesSystemMode = PesManager.PesSystem.PlayerChoice;
        PlayerResources.Diamonds = 77;

        Enter(game);
        game.Tap(Panel + "/Cancel Button");
        game.UntilReady();
        Assert.Equal((false, 77), (Universe.PES, PlayerResources.Diamonds));

        Enter(game);
        var confirm = game.Get<Button>(Panel + "/Confirm Button");
        Assert.False(confirm.Interactable);
        PickEverybody(game, photograph: true);
        Assert.Equal(("6/6 Selected", true), (game.Get<Text>(Panel + "/Selected").Value, confirm.Interactable));
        game.Tap(Panel + "/Confirm Button");
        game.Frame(20);
        game.Press(Key.Escape);
        Assert.False(game.Get(Panel + "/Sure Popup").Active);
        Confirm(game);
        Assert.Equal(["Bearverly", "Kira", "Iro", "Rudi", "Shelly", "Nixie"], Universe.Girls.Values.Select(static g => g.Name));
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Null(Scenes.Find("Party Selection"));

        // The next time everybody is there already.
        GameState.currentState!.DisablePES();
        game.UntilReady();
        SeasonPlace.Jump(game);
        Assert.Equal((6, true), (Universe.Girls.Count, PesManager.ActivePES!.HasSelectedParty));

        // A party that no longer fits today's season is picked anew.
        PlayerPrefs.SetString("pes28_party_members", """{"Names":["Rudi","Shelly"]}""");
        GameState.currentState!.DisablePES();
        game.UntilReady();
        Enter(game);
        Assert.Equal("0/6 Selected", game.Get<Text>(Panel + "/Selected").Value);
        game.Press(Key.Escape);
        game.UntilReady();
        Assert.False(Universe.PES);
        Enter(game);

        // Whatever breaks on the way in, nobody is left standing there.
        PickEverybody(game);
        PesManager.SelectedPes = null;
        game.Expect("routine of GirlSelectSceneController*");
        game.Expect("PES Preparation Failed*");
        Confirm(game);
        Assert.False(Universe.PES);
    }

    [Fact]
    public void Places_in_the_sheets_become_girls()
    {
        using var host = Worlds.Load();
        var season = new PesManager(new(), new() { playerChoiceOutfitOverrides = new() { ["riraz"] = "BathingSuit" } });
        string[][] Girls(string value = "Girl_Id_2,4") => [["Name", "Id", "", ""], ["First", "1", "OutfitType", "x"], ["", "", "UnlockRequirement", value], ["Second", "2", "OutfitType", "x"]];
        Dictionary<string, List<string[]>> Sheets(string value = "Girl_Id_2,4", string goal = "Girl_Id_1") => new()
        {
            ["girlsData"] = [.. Girls(value)], ["goalsData"] = [["Id", "", "Requirement"], ["1", "", goal]],
            ["statsData"] = [[.. Enumerable.Repeat("", 12), "Name"], Profile("Ruri", "job 1"), Profile("Doz", "job 2"), Profile("Riraz", "job 3")],
        };
        static string[] Profile(string name, string job) => ["9", "", "", "", "", job, "", "", "", "skill of " + job, "", "", name];
        var party = new PartyData { Names = ["Riraz", "Ruri"] };

        var sheets = Sheets();
        PesDataModifier.ModifyPlayerChoiceData(season, party, sheets);
        Assert.Equal([["Riraz", "1", "OutfitType", "BathingSuit"], ["", "", "UnlockRequirement", "Ruri,4"], ["Ruri", "2", "OutfitType", "None"]], sheets["girlsData"].Skip(1));
        Assert.Equal("Riraz", sheets["goalsData"][1][2]);
        Assert.Equal([("1", "job 1", "Riraz"), ("2", "job 2", "Ruri")], sheets["statsData"].Skip(1).Select(static r => (r[0], r[5], r[12])));

        Assert.Equal("Invalid format: 'Girl_Id_2'", Assert.Throws<FormatException>(() => PesDataModifier.ModifyPlayerChoiceData(season, party, Sheets("Girl_Id_2"))).Message);
        Assert.Equal("Invalid ID: 'x' in 'Girl_Id_x,4'", Assert.Throws<FormatException>(() => PesDataModifier.ModifyPlayerChoiceData(season, party, Sheets("Girl_Id_x,4"))).Message);
        Assert.Equal("Unknown Girl_Id: 3", Assert.Throws<KeyNotFoundException>(() => PesDataModifier.ModifyPlayerChoiceData(season, party, Sheets(goal: "Girl_Id_3"))).Message);
        Assert.True(party.TryGetGirlById(1, out _) && !party.TryGetGirlById(0, out _) && !party.TryGetGirlById(3, out _));
    }

    /// <summary>Iro is number five at home, four in the season's tables and one in this party.</summary>
    [Fact]
    public void A_profile_is_hers_in_every_language()
    {
        using var game = SeasonPlace.OpenPage("pes59");
        PlayerPrefs.SetInt("SettingsLanguage", (int)Translations.Language.German, ignorePes: true);
        PlayerPrefs.SetString("pes59pes59_party_members", """{"Names":["Iro","Fumi","Pamu","Zugorra"]}""", ignorePes: true);
        SeasonPlace.Enter(game);
        game.Until(static () => Translations.SelectedLanguage == Translations.Language.German);
        new SeasonPlayer(game).Read();
        GameState.GetGirlScreen()!.ClickStats();
        game.Frame(20);
        var card = game.Get("Girls").GetBelow<GirlStats>()!.Object.Find("Grid")!.Children.Select(static c => c.Find<Text>("Contents")!.Value).ToArray();
        Assert.Equal(["19. Dezember", "Prophezeiungen zu Ende lesen", "Energieriegel"], [card[1], card[2], card[5]]);
    }

    static void Enter(GameHost game)
    {
        GameState.currentState!.EnablePES(PesManager.LoadedPES[0]);
        game.Until(static () => Scenes.Find(Panel) is { IsShown: true } panel && panel.Find("Cards/Card Row")!.Children.Count > 0);
        game.Frame(20);
    }

    static void PickEverybody(GameHost game, bool photograph = false)
    {
        foreach (var girl in new[] { "Rudi", "Shelly", "Bearverly", "Iro", "Kira", "Nixie" })
        {
            game.Get<ScrollView>(Panel + "/Cards").Show(game.Get(Cards + girl));
            game.Frame(2);
            if (photograph && girl == "Iro") game.Screenshot("party-selection");
            game.Tap(Cards + girl);
        }
    }

    static void Confirm(GameHost game)
    {
        game.Tap(Panel + "/Confirm Button");
        game.Frame(20);
        game.Tap(Panel + "/Sure Popup/Dialog/Yes Button");
        game.UntilReady();
    }
}
