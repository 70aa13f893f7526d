namespace Swoonly.Game.Tests;

/// <summary>How a sheet of lines is read.</summary>
public sealed class DialogueTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestHost host;

    public DialogueTests()
    {
        host = new TestHost(new HostOptions { Content = folder, Components = [typeof(Run).Assembly] });
        Run.Start();
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    GirlModel Girl(string name, params string[] lines)
    {
        Directory.CreateDirectory(Path.Combine(folder, "lines"));
        File.WriteAllLines(Path.Combine(folder, "lines", name + ".csv"), lines);
        return new GirlModel(Bundles.Open("lines").Bundle, new Universe.UniverseData("test"), [[name, "1", "", "", "1", "Heart", "1", "", "", "", "", "", ""]]);
    }

    [Theory]
    [InlineData("2 to 4", 2, 4)]
    [InlineData("Endless", 10, int.MaxValue)]
    [InlineData("7", 7, 7)]
    [InlineData("-1", -1, -1)]
    // Only two single digits make a range.
    [InlineData("Tomato", -1, -1)]
    [InlineData("10 to 12", -1, -1)]
    public void A_line_says_when_it_is_heard(string target, int least, int most)
    {
        var line = Assert.Single(Girl("Doz", "Target`Type`Id`English", target + "`Greet`3,4`Hi.").Text);
        Assert.Equal((3, least, most), (line.ID, line.MinLevel, line.MaxLevel));
    }

    [Fact]
    public void Lines_go_where_they_belong_and_bad_ones_are_left_out()
    {
        host.Expect("Text ID -5 was unexpected (expect ID > 0).");
        var karma = Girl("Karma", "Target`Type`Id`English", "Any`Greet`0`Noted.", "Any`Greet`-5`Never.", "Any`Greet`7", "Any`Greet`x`Never.", "IdleAny`Talk`8`Hm.", "Any`IntroDozod`9`Ow.`picture", "Any`GreetIroBad`10`Iro?");
        Assert.Equal([0, 8, 10], karma.Text.Select(static t => t.ID));
        Assert.Equal("sutra_4", karma.Text[0].LocaContext.Id);
        Assert.Equal("Iro", karma.Text[2].TargetGirl);
        Assert.Equal("Hm.", Assert.Single(karma.OtherText["IdleAny"]).LocaContext.English);
        var scene = Assert.Single(karma.IntroDataList);
        Assert.True(scene is { isDozod: true, Data: "picture", English: "Ow." });
        Assert.Equal("Noted.", karma.GetText(GirlModel.TextType.Greet, 4)?.LocaContext.English);
        Assert.Null(karma.GetText(GirlModel.TextType.Poke, 4));
    }

    /// <summary>A season tells one of several stories; an empty cell repeats the line before it.</summary>
    [Fact]
    public void Recorded_lines_have_a_text_for_every_timeline()
    {
        host.Expect("*had 2 time lines!*");
        var iro = Girl("Iro", "Target`Type`Id`Audio Id`Timeline 1`Timeline no. 3`timeline", "Any`Greet`1`12`FOUL!`GOAL!", "Any`Greet`2`13``Rematch!");
        Assert.Equal(["FOUL!", "GOAL!", "GOAL!", "Rematch!"], iro.Text.Select(static t => t.LocaContext.English));
        Assert.Equal(["iro_1_1", "iro_3_1", "iro_3_1", "iro_3_2"], iro.Text.Select(static t => t.LocaContext.Id));
        Assert.Equal(["iro_12", "iro_12", "iro_12", "iro_13"], iro.Text.Select(static t => t.AudioID));
        Assert.Equal([0, 1, 0, 1], iro.Text.Select(static t => t.Timeline));
    }

    [Fact]
    public void Whoever_has_no_sheet_still_says_one_thing()
    {
        host.Expect("There was no text sheet for Nobody");
        Directory.CreateDirectory(Path.Combine(folder, "lines"));
        var nobody = new GirlModel(Bundles.Open("lines").Bundle, new Universe.UniverseData("test"), [["Nobody", "1", "", "", "1", "Heart", "1", "", "", "", "", "", ""]]);
        Assert.Null(nobody.GetText(GirlModel.TextType.Greet, 1));
        Assert.Equal((156, "Oh my..."), (nobody.GetText(GirlModel.TextType.Ellipses, 1)!.ID, nobody.GetText(GirlModel.TextType.Ellipses, 1)!.LocaContext.English));
    }
}
