namespace Swoonly.Game.Tests;

/// <summary>Sheets are edited by people and seasons come from the network: a bad cell costs its row and says where it stands, never the game.</summary>
public sealed class BadContentTests : IDisposable
{
    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    static List<string[]> Sheet(string name) => Universe.FromCsv(File.ReadAllText(Path.Combine(Checkout.Content, "sheets", "universe", "gamedata", name + ".csv")));

    /// <summary>The sheet's own table is new, all that it may refer to is there.</summary>
    static int Load(string sheet, List<string[]> rows)
    {
        var all = Universe.MainUniverse!;
        var universe = new Universe.UniverseData("test") { Resources = all.Resources, StringToResource = all.StringToResource };
        switch (sheet)
        {
            case "Gifts": Universe.LoadGifts(rows, null, universe); return universe.Gifts.Count;
            case "Hobbies": Universe.LoadHobbies(rows, null, universe); return universe.Hobbies.Count;
            case "Dates": Universe.LoadDates(rows, null, universe); return universe.Dates.Count;
            case "Jobs": Universe.LoadJobs(rows, null, universe); return universe.Jobs.Count;
            default:
                universe = new Universe.UniverseData("test") { StringToResource = all.StringToResource, Gifts = all.Gifts, Hobbies = all.Hobbies, Dates = all.Dates, Jobs = all.Jobs };
                for (var loading = Universe.LoadGirls(rows, null, universe); loading.MoveNext();) { }
                return universe.Girls.Count;
        }
    }

    [Theory]
    [InlineData("Gifts", 4, 6, 1)]
    [InlineData("Hobbies", 3, 3, 1)]
    [InlineData("Dates", 2, 2, 1)]
    // The fourth line is a level of the first job.
    [InlineData("Jobs", 4, 4, 1)]
    // A girl keeps her other steps.
    [InlineData("Girls", 5, 9, 0)]
    public void A_bad_cell_is_named_by_file_and_line(string sheet, int line, int column, int lost)
    {
        var rows = Sheet(sheet);
        var whole = Load(sheet, rows);
        rows[line - 1][column - 1] = "x!";
        Assert.Equal(whole - lost, Load(sheet, rows));
        var said = Assert.Throws<TestFailure>(() => host.Frame()).Message;
        Assert.Contains($"{sheet}.csv, line {line}: column {column} is \"x!\"", said);
    }

    /// <summary>"Heart" is wrong, empty, or the whole line is gone.</summary>
    [Theory]
    [InlineData("Hart")]
    [InlineData("")]
    [InlineData(null)]
    public void A_gap_in_her_ladder_costs_one_step_and_no_hearts(string? heart)
    {
        var rows = Sheet("Girls");
        if (heart != null) rows[5][5] = heart;
        else rows.RemoveAt(9);
        host.Expect("*Girls.csv, line *Dadive level*did not load correctly.");
        var universe = new Universe.UniverseData("test");
        for (var loading = Universe.LoadGirls(rows, null, universe); loading.MoveNext();) { }
        var dadive = universe.Girls[1];
        Assert.Equal(1, dadive.Levels.Count(static l => l.Requirements.Length == 0));

        var girl = SceneObject.New("Dadive").Add<Girl>();
        girl.GirlName = Balance.GirlName.Dadive;
        girl.Data = universe.Girls[2];
        girl.SetHearts(50, playParticles: false);
        girl.Data = dadive;
        girl.SetLove(Array.FindIndex(dadive.Levels, static l => l.Requirements.Length == 0));
        Assert.Equal((50, 50), (girl.Hearts, PlayerPrefs.GetLong("GirlDadiveHearts")));
    }

    [Fact]
    public void Of_two_rows_with_one_id_the_first_stays()
    {
        var rows = Sheet("Gifts");
        var whole = Load("Gifts", rows);
        rows.Add(["Impostor", .. rows[1].Skip(1)]);
        host.Expect($"*Gifts.csv, line {rows.Count}: id 1 is there already");
        Assert.Equal(whole, Load("Gifts", rows));
    }

    [Fact]
    public void One_line_adds_a_gift()
    {
        var rows = Sheet("Gifts");
        var next = (Universe.Gifts.Keys.Max() + 1).ToString(CultureInfo.InvariantCulture);
        Universe.LoadGifts([rows[0], ["Kite", next, "Kite", "Kites", "pebble", "2500", "55", "1", "false", "false"]], null, Universe.MainUniverse!);
        Assert.Equal("Kite", Balance.GetBaseGifts()[^1].Name);
    }

    [Fact]
    public void Gifts_and_contacts_that_no_sheet_has_are_left_out()
    {
        var alpha = SceneObject.New("Alpha").Add<Girl>();
        alpha.GirlName = Balance.GirlName.Alpha;
        alpha.Data = Universe.Girls[12];
        alpha.Love = (int)Girl.LoveLevel.Girlfriend;
        Assert.Equal("USB", Balance.GetGiftTypes(alpha)[^1].Name);
        Universe.Gifts.Remove(Universe.Gifts.Values.Single(static g => g.Name == "USB").Id);
        Assert.DoesNotContain(Balance.GetGiftTypes(alpha), static g => g is null or { Name: "USB" });

        Universe.CellphoneGirls.Clear();
        host.Expect("*Invalid phone fling ID*");
        Assert.False(Universe.Girls.Values.First(static g => g.UnlockType is ["phonefling"]).IsUnlocked());
        Assert.Throws<ArgumentException>(() => Universe.IsPhoneFlingCompleted(1));
    }

    [Fact]
    public void A_chat_goes_on_without_its_bad_rows_and_recordings()
    {
        host.Expect("*nova.csv, line 2: column 1 is \"x\"*");
        host.Expect("*nova.csv, line 3: \"Or so\" has no alternate text");
        host.Expect("*nova.csv, line 4: Sprite_a has no second picture");
        host.Expect("Could not find clip 151 column D");
        var nova = Universe.CellphoneGirls[13];
        var whole = nova.Messages.Count;
        List<string[]> rows =
        [
            new string[11], Said("x", "Hello?"), ["7", "", "", "", "", "", "", "0", "Or so"], ["8", "", "", "", "", "", "", "0", "Sprite_a", "", "b"],
            Said("150", "Listen."), Said("151", "This takes a while to read, does it not?"), Said("152", "Bye."),
        ];
        new PhoneScriptReader(nova).Read(rows);
        Assert.Equal(whole + 3, nova.Messages.Count);

        var call = nova.Messages[^2];
        var next = call.NextMessage!;
        Assert.Equal("This takes a while to read, does it not?", call.GetTranslatedMessage(nova));
        // Looking a line up starts no voice and changes no delay; hearing it does.
        Assert.Equal(0, next.Time);
        call.PlayAudio(nova, "D", call.GetTranslatedMessage(nova));
        Assert.InRange(next.Time, 2, 10);

        static string[] Said(string id, string text) => [id, "", "", text, "", "", "", "0", "", "", ""];
    }
}
