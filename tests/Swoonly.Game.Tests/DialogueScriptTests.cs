namespace Swoonly.Game.Tests;

/// <summary>The files that a dialogue date is written in.</summary>
public sealed class DialogueScriptTests
{
    const string Date = "vedova_deluxe_date";

    static string Read(string file) => File.ReadAllText(Path.Combine(Checkout.Content, "dates", "vedova", file + ".txt"));

    [Fact]
    public void A_script_becomes_lines_answers_and_ways()
    {
        var first = DialogueParser.Parse("""
            {Label start}
            {mood +1}
            It rains.

            {voiceover  v1 }
            [Elle]: Hello
            	there,
            	- you.
            {set late True}
            - Hi.
            	So.
            	{jump after}
            - Bye.

            	[Elle]:no name
            	{Jump start}
            {label after}
            {multiselect}
            What now?
            - Tea
            - Tea
            	Hot.
            Over.
            {JUMP End}
            Never read.
            """.Replace("\r", ""));
        Assert.Equal(["It rains.", "Hello there, - you."], first.Text.Select(static t => t.MainText));
        Assert.Equal((DialogueText.Kind.Exposition, DialogueText.Kind.Character, "Elle"), (first.Text[0].Type, first.Text[1].Type, first.Text[1].CharacterName));
        Assert.True(first.Text[0].TryGetMeta("mood", out var mood) && !first.Text[1].TryGetMeta("mood", out _) && !first.Text[1].TryGetMeta("set", out _));
        Assert.True(first.Text[1].TryGetMeta("voiceover", out var voice));
        Assert.Equal(("+1", "v1"), (mood, voice));
        var (hi, bye) = (first.Responses![0].Next!, first.Responses[1].Next!);
        var ask = first.Next!;
        Assert.Same(ask, hi.Next);
        Assert.Same(first, bye.Next);
        Assert.Equal(("[Elle]:no name", null), (bye.Text[0].MainText, bye.Responses));
        Assert.True(ask.IsMultiselect);
        Assert.NotEqual(ask.Responses![0], ask.Responses[1]);
        Assert.Equal((0, "Hot."), (ask.Responses[0].Next!.Text.Length, ask.Responses[1].Next!.Text[0].MainText));
        Assert.Equal((true, "Never read."), (ask.Next!.IsTerminal, ask.Next.Next!.Text[0].MainText));
        // It leads back to itself, and the log still ends.
        Assert.Contains("[Elle]: Hello there, - you.\n- Hi.\n\tNext: <", first.ToString());
        Assert.Empty(DialogueParser.Parse(" \n\t\n").Text);
    }

    [Theory]
    [InlineData("Hi.\n{jump nowhere}", "Invalid jump label nowhere")]
    [InlineData("{label A}\nHi.\n{jump a}", "Invalid jump label a")]
    [InlineData("{jump x}", "Unexpected reserved meta tag jump, expected label or multiselect on line 1")]
    [InlineData("Hi.\n\tDeep.", "Invalid indentation on line 2 while parsing dialogue text")]
    [InlineData("[A]: Hi.\n\t\tDeep.", "Invalid indentation on line 2 while parsing dialogue text")]
    [InlineData("[A]: Hi.\n\n\tLate.", "Invalid indentation on line 3 while parsing dialogue text")]
    [InlineData("Hi.\n- Yes\n\tA\n\t{jump END}\n\tB", "Invalid indentation on line 5 while parsing dialogue response")]
    [InlineData("Hi.\n{mood 1}\n{mood 2}\nHo.", "Duplicate metadata key mood on line 3")]
    [InlineData("Hi.\n{voiceover v}\nHo.", "Non-character text cannot contain voiceovers (on line 3)")]
    [InlineData("Hi.\n{voiceover v}\n- Ho", "Non-character text cannot contain voiceovers (on line 3)")]
    [InlineData("{multiselect}\nHi.\n{jump END}", "Multiselect node cannot also contain a jump")]
    [InlineData("{multiselect}\nHi.", "Multiselect nodes must contain text and responses")]
    [InlineData("{label a}\nHi.\n{jump END}\n\n{label a}\nHo.", "Duplicate node label a on line 5")]
    public void A_mistake_is_named_with_its_line(string script, string message) =>
        Assert.Equal(message, Assert.Throws<DialogueParserException>(() => DialogueParser.Parse(script)).Message);

    [Fact]
    public void Animations_and_variables_are_read_as_they_stand()
    {
        var table = AnimationData.Parse("smile`a note`nod``books`more\n\n`nobody`x`y`z\ncalm``` sad `");
        table.TryGetInfo("smile", out var smile);
        table.TryGetInfo("calm", out var calm);
        Assert.Equal((new("smile", "nod", null, "books"), new AnimationData.Info("calm", null, " sad ", null)), (smile, calm));
        Assert.False(table.TryGetInfo("Smile", out _));
        Assert.True(AnimationData.Parse("hop````up\r\n").TryGetInfo("hop", out var hop) && hop.Pose == "up");
        Assert.Equal("Malformed input CSV", Assert.Throws<ArgumentException>(static () => AnimationData.Parse("a`b`c`d")).Message);

        Assert.True(DialogueVariable.Parse("met", out var name).GetBoolean());
        Assert.Equal("met", name);
        Assert.False(DialogueVariable.Parse("met False", out _).GetBoolean());
        Assert.Equal("true", DialogueVariable.Parse("met true", out _).GetString());
        Assert.True(DialogueVariable.None.IsNone);
        Assert.Throws<InvalidOperationException>(static () => DialogueVariable.None.GetString());
    }

    [Theory]
    [InlineData(10, "F D D C C B B A A A S")]
    [InlineData(3, "F A A S")]
    public void Grades_follow_the_mood(int best, string grades) => Assert.Equal(grades.Split(' '), Enumerable.Range(0, best + 1).Select(mood => DateEndPopup.GradeOf(mood, best)));

    /// <summary>Whoever writes on learns here what does not fit: an id without a text, a face that nobody can make, an evening that can't be perfect.</summary>
    [Fact]
    public void The_evening_with_Vedova_holds_together()
    {
        var texts = Read("english").Split('\n', StringSplitOptions.RemoveEmptyEntries).ToDictionary(static l => l.Split(' ')[0], static l => l[(l.IndexOf(' ') + 1)..]);
        var animations = AnimationData.Parse(Read("animations"));
        var scene = File.ReadAllText(Path.Combine(Checkout.Content, "scenes", "vedova-date.xml"));
        var nodes = new HashSet<DialogueNode>();
        Collect(DialogueParser.Parse(Read("script")));

        var used = nodes.SelectMany(static n => n.Text.Select(static t => t.MainText.Trim('(', ')')).Concat((n.Responses ?? []).Select(static r => r.Text))).ToHashSet();
        Assert.Empty(used.Except(texts.Keys));
        Assert.Empty(texts.Keys.Except(used));
        Assert.All(texts, static t => Assert.True(t.Key.StartsWith(Date, StringComparison.Ordinal) && t.Value.Length <= 160, t.Value));
        foreach (var line in nodes.SelectMany(static n => n.Text))
        {
            if (line.TryGetMeta("animation", out var id)) Assert.True(animations.TryGetInfo(id, out _), id);
            if (line.TryGetMeta("transition", out var place)) Assert.Contains($"Container=\"{place}\"", scene);
            if (line.TryGetMeta("voiceover", out var voice)) Assert.Equal(line.MainText.Trim('(', ')'), voice);
        }
        // An answer that leads nowhere would end the date.
        Assert.All(nodes.Where(static n => n.Responses is { Length: 0 } && n.Next == null), static n => Assert.True(n.IsTerminal || n.Text.Length > 0));
        Assert.Contains(nodes, static n => n.IsTerminal && n.Text[^1].TryGetMeta("achievement", out _));

        void Collect(DialogueNode? node)
        {
            if (node == null || !nodes.Add(node)) return;
            foreach (var answer in node.Responses ?? []) Collect(answer.Next);
            Collect(node.Next);
        }
    }
}
