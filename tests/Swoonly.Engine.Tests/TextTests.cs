using System.Numerics;

namespace Swoonly.Engine.Tests;

public sealed class TextTests : IDisposable
{
    readonly TestHost test = TestHost.Start();

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("One.  Two:  3： 4", "One. Two:  3：4")]
    [InlineData("a <b>b</b> c", "a |b:b| c")]
    [InlineData("<i>a<b>b</b></i>", "i:a|bi:b")]
    [InlineData("<b>a<i>b</b>c", "b:a|bi:b|c")]
    [InlineData("<color=red>a</color><color=\"black\">b</color>", "#FF0000FF:a|#000000FF:b")]
    [InlineData("<color=#11223344>a<color=#556677>b</color>c", "#11223344:a|#556677FF:b|#11223344:c")]
    [InlineData("<size=36>a</size><voffset=0.08em>b</voffset>", "36:a|^0.08:b")]
    [InlineData("5<sprite=6> <sprite index=4>", "5|@6:\u00A0| |@4:\u00A0")]
    [InlineData("1 < 2 > 0 <3 <b", "1 < 2 > 0 <3 <b")]
    [InlineData("<nope>a</nope> <color=mud>b <size=big>c <sprite=x>", "<nope>a</nope> <color=mud>b <size=big>c <sprite=x>")]
    public void Tags(string text, string expected) => Assert.Equal(expected, string.Join('|', Markup.Read(text).Select(Written)));

    [Theory]
    [InlineData("<b>me</b> <sprite=1>")]
    [InlineData("a<b <<b>>")]
    public void Escaped_texts_are_shown_as_written(string plain) =>
        Assert.Equal(plain, string.Concat(Markup.Read("<i>" + Text.Escape(plain) + "</i>").Select(static s => s.Text)));

    [Fact]
    public void Letters_are_what_a_reader_sees_and_typing_moves_nothing()
    {
        var text = Label("<b>Hi</b> <sprite=2> 😀!\nYou", 400, 200);
        Assert.Equal((11, 2), (text.LetterCount, text.LineCount));
        var size = text.TextSize;
        text.VisibleLetters = 3;
        Assert.Equal(size, text.TextSize);
        text.Tags = false;
        Assert.Equal("<b>Hi</b> <sprite=2> 😀!\nYou".Length - 1, text.LetterCount);
    }

    [Fact]
    public void Heights_are_known_without_showing()
    {
        var text = Label("one two three four five six seven", 200, 50);
        Assert.Equal(text.TextSize.Y, text.HeightAt(200), 0.01);
        Assert.Equal(text.HeightAt(5000, "one") * 3, text.HeightAt(5000, "one\ntwo\nthree"), 0.01);
        Assert.True(text.HeightAt(150) > text.HeightAt(300));
        Assert.Equal(text.HeightAt(100, "x"), text.HeightAt(100, ""), 0.01);
    }

    /// <summary>French puts them before its marks, and between the thousands.</summary>
    [Theory]
    [InlineData('\u00A0')]
    [InlineData('\u202F')]
    public void A_blank_that_does_not_break_keeps_both_sides_together(char blank)
    {
        // Not every system has a font that would help out.
        Assert.Single(new TextLayout(new TextSpec($"1{blank}234", false, Font.Main, 32, 400, false, 1, null, TextAlign.Left, null)).Runs);
        foreach (var (first, second) in new[] { ("Mais", "oui_!"), ("Elle dit", "«_non"), ("Environ", "1_234") })
        {
            var together = second.Replace('_', blank);
            var text = Label($"{first} {together}", Width($"{first} {together}") - 4, 200);
            Assert.Equal(2, text.LineCount);
            Assert.Equal(Math.Max(Width(first), Width(together)), text.TextSize.X, 0.5f);
        }
        // Where there is no room for both, they get smaller together.
        var button = Label($"Comment{blank}?", Width("Comment") + 2, 100);
        button.Overflow = TextOverflow.Shrink;
        Assert.Equal((1, false), (button.LineCount, button.IsCut));
    }

    [Fact]
    public void No_line_begins_with_the_mark_that_ends_a_word()
    {
        var text = Label("Population: one", Width("Population") + 2, 100);
        text.Overflow = TextOverflow.Shrink;
        Assert.InRange(Width("Population:") * text.ShownSize / text.Size, 0, Width("Population") + 2.5f);
    }

    [Theory]
    [InlineData(5, "あなたのお金です", "あなたの|お金です")]
    [InlineData(5, "照れる親友", "照れる親友")]
    [InlineData(4, "照れる親友", "照れる|親友")]
    [InlineData(6, "豪華ウェディングドレス", "豪華|ウェディング|ドレス")]
    [InlineData(7, "レベル25のミステリアス", "レベル25の|ミステリアス")]
    [InlineData(13, "ダディーヴが我慢してくれている！", "ダディーヴが|我慢してくれている！")]
    [InlineData(13, "ダディーヴがちょっと気に入ってくれた！", "ダディーヴがちょっと|気に入ってくれた！")]
    [InlineData(10, "その日のスープ、どの日でも", "その日のスープ、|どの日でも")]
    [InlineData(6, "リセットボーナス", "リセット|ボーナス")]
    [InlineData(7, "モンスターセット", "モンスター|セット")]
    [InlineData(13, "おはよう！「いい天気」と言ったよね", "おはよう！|「いい天気」と言ったよね")]
    [InlineData(12, "満員よ、ダーリン。…あら、満月。", "満員よ、ダーリン。|…あら、満月。")]
    [InlineData(12, "「それは…」最後のページは？", "「それは…」|最後のページは？")]
    [InlineData(6, "ゆっくりゆっくりゆっくり", "ゆっくり|ゆっくり|ゆっくり")]
    [InlineData(9, "まわりにだれもいないとき。", "まわりに|だれもいないとき。")]
    [InlineData(9, "この椅子はふかふかですよ", "この椅子は|ふかふかですよ")]
    [InlineData(6, "育ちのいいりんご", "育ちのいい|りんご")]
    [InlineData(5, "これは贈り物", "これは|贈り物")]
    [InlineData(21, "あとでスキルを上げれば、もっといい仕事につけるよ。でも今は、これをやってみない？", "あとでスキルを上げれば、|もっといい仕事につけるよ。|でも今は、これをやってみない？")]
    public void Japanese_lines_end_between_words(int letters, string value, string lines)
    {
        var text = Label(value, Width(value[..letters]) + 1, 400);
        Assert.Equal(lines.Replace("|", "", StringComparison.Ordinal), value);
        var placed = text.Runs.SelectMany(static r => r.Letters.Zip(r.Places)).OrderBy(static l => l.First).ToArray();
        var baselines = placed.Where(l => value[l.First] != '…').Select(static l => l.Second.Y).Distinct().Order().ToArray();
        var rows = placed.GroupBy(l => baselines.First(b => b >= l.Second.Y)).Select(row => string.Concat(row.Select(l => value[l.First])));
        Assert.Equal(lines, string.Join('|', rows));
        for (var i = 2; i < baselines.Length; i++) Assert.Equal(baselines[1] - baselines[0], baselines[i] - baselines[i - 1], 0.01f);
    }

    [Theory]
    [InlineData("Yes…", 0, 0)]
    [InlineData("はい…", 0.2f, 0.5f)]
    public void Japanese_dots_stand_in_the_middle_of_their_line(string value, float least, float most)
    {
        var places = Label(value, 300, 100).Runs.SelectMany(static r => r.Places).ToArray();
        Assert.InRange((places[0].Y - places[^1].Y) / 32, least, most);
    }

    /// <summary>The letters may come from a font that would set its lines closer.</summary>
    [Fact]
    public void Lines_keep_their_distance_in_every_script()
    {
        Assert.Equal(Step("one\ntwo"), Step("日本\n語"), 0.01f);

        static float Step(string value) => Label(value, 200, 200).Runs.SelectMany(static r => r.Places).Select(static p => p.Y).Distinct().Order().ToArray() is [var first, var second] ? second - first : 0;
    }

    [Fact]
    public void An_icon_stays_with_the_word_before_it()
    {
        var text = Label("pay now 25<sprite=0>", 10, 50);
        text.Object.Width = Width("pay now 25") + 4;
        Assert.Equal(2, text.LineCount);
        text.Object.Width = Width("pay now 25<sprite=0>") + 4;
        Assert.Equal(1, text.LineCount);
    }

    [Theory]
    [InlineData("Hello", 300, 60, true)]
    [InlineData("Hello", 300, 60, false)]
    [InlineData("A good deal of text that needs some lines", 300, 160, true)]
    [InlineData("A good deal of text in one line", 300, 160, false)]
    [InlineData("Achievements unlocked", 260, 300, true)]
    [InlineData("Requires: $100,000,000", 260, 300, true)]
    public void Auto_size_is_the_largest_that_fits(string value, float width, float height, bool wrap)
    {
        var text = Label(value, width, height);
        (text.Wrap, text.MinSize, text.MaxSize, text.AutoSize) = (wrap, 8, 200, true);
        var size = text.ShownSize;
        Assert.InRange(size, 9, 199);
        Assert.True(FitsAt(size));
        Assert.False(FitsAt(size + 4));

        bool FitsAt(float at)
        {
            var fixedSize = Label(value, width, height);
            (fixedSize.Wrap, fixedSize.Size) = (wrap, at);
            return fixedSize.TextSize.X <= width + 1 && fixedSize.TextSize.Y <= height + 1 && value.Split(' ').All(word => Width(word, at) <= width + 1);
        }
    }

    [Theory]
    [InlineData("Short", true, 1, 40, false)]
    [InlineData("A somewhat longer title", true, 1, 34, false)]
    [InlineData("Rather a lot of text for this title", true, 2, 36, false)]
    [InlineData("Very much more text than this small title can ever hold on two lines", true, 3, 26, false)]
    [InlineData("Rather a lot of text for this title", false, 1, 32, true)]
    [InlineData("Rather a lot of text for 1,234,567", false, 1, 24, false)]
    [InlineData("Mondscheinspaziergangsbegleitung", true, 1, 24, false)]
    public void What_does_not_fit_shrinks_then_wraps_and_only_a_title_ends_in_dots(string value, bool wrap, int lines, float size, bool cut)
    {
        var text = Label(value, 380, 100);
        (text.Size, text.Wrap, text.Overflow) = (40, wrap, TextOverflow.Shrink);
        Assert.Equal((lines, cut), (text.LineCount, text.IsCut));
        Assert.Equal(size, text.ShownSize, 3f);
        Assert.InRange(text.TextSize.X, 0, 381);
    }

    /// <summary>In a popup of four fifths, 32.5 of its own units are 26 on the canvas.</summary>
    [Theory]
    [InlineData(380, 32.5)]
    [InlineData(250, 30)]
    public void What_a_low_window_makes_smaller_grows_where_there_is_room(float width, float size)
    {
        var text = Label("Just enough room", width, 60);
        (text.Size, text.Wrap, text.Overflow) = (28, false, TextOverflow.Shrink);
        Assert.Equal(28, text.ShownSize);
        text.Object.RestingScale = 0.8f;
        Assert.Equal(size, text.ShownSize, 2f);
    }

    [Theory]
    [InlineData(TextAlign.Top | TextAlign.Left, 0, 0)]
    [InlineData(TextAlign.Middle | TextAlign.Centre, 0.5, 0.5)]
    [InlineData(TextAlign.Bottom | TextAlign.Right, 1, 1)]
    public void Texts_stand_where_they_are_aligned(TextAlign align, float across, float down)
    {
        foreach (var wrap in new[] { true, false })
        {
            var text = Label("Hi", 300, 200);
            (text.Align, text.Wrap) = (align, wrap);
            var run = text.Runs[0];
            var at = text.Origin(300, 200);
            Assert.Equal((300 - text.TextSize.X) * across, at.X + run.Places[0].X, 0.1);
            Assert.Equal((200 - text.TextSize.Y) * down, at.Y, 0.1);
        }
    }

    [Theory]
    [InlineData(TextAlign.Baseline, 0)]
    [InlineData(TextAlign.Midline, 0.535)]
    [InlineData(TextAlign.CapLine, 0.714)]
    public void First_lines_stand_on_the_middle(TextAlign align, float letterHeight)
    {
        var text = Label("Hi\nyou", 300, 200);
        (text.Align, text.Size) = (TextAlign.Centre | align, 50);
        Assert.Equal(100, text.Origin(300, 200).Y + text.Runs[0].Places[0].Y - 50 * letterHeight / 2, 0.1);
    }

    [Fact]
    public void Justified_lines_reach_both_edges_except_the_last()
    {
        var text = Label("one two three four five six seven eight nine", 300, 300);
        text.Align = TextAlign.Justified | TextAlign.Top;
        var ends = text.Runs.Select(static r => r.Places[^1].X).ToArray();
        Assert.True(ends.Length > 2);
        Assert.All(ends[..^1], static x => Assert.InRange(x, 270, 300));
        Assert.InRange(ends[^1], 0, 260);
    }

    [Fact]
    public void Missing_letters_come_from_fallback_fonts_which_may_change_while_shown()
    {
        var russian = Width("Привет");
        var text = Label("日本語 नमन Привет", 2000, 60);
        text.Size = 100;
        Font.Main.Fallbacks.Add(Boxes("square"));
        var rest = Width("  Привет", 100);
        Assert.Equal(600 + rest, text.TextSize.X, 2f);
        Assert.Equal(russian, Width("Привет"));

        Font.Main.Fallbacks.Clear();
        Font.Main.Fallbacks.Add(Boxes("wide"));
        Assert.Equal(1200 + rest, text.TextSize.X, 2f);

        // The font's own fallbacks go before those of the main font.
        var own = Font.Shipped();
        own.Fallbacks.Add(Boxes("square"));
        text.Value = "日 a";
        text.Font = own;
        Assert.Equal(100 + Width(" a", 100), text.TextSize.X, 2f);
    }

    [Fact]
    public void Damaged_texts_are_shown_without_the_damage()
    {
        foreach (var (damaged, clean) in new[] { ("a\uD83D b", "a b"), ("\uDE00a", "a"), ("a\0\u0007b\tc", "ab c"), ("a\r\nb", "a\nb") })
        {
            var text = Label(damaged, 300, 100);
            Assert.Equal((Label(clean, 300, 100).TextSize, clean.Length), (text.TextSize, text.LetterCount));
            text.Object.Width = 0;
            Assert.True(text.LineCount > 0);
        }
    }

    [Fact]
    public void Only_texts_that_no_code_has_changed_are_translated()
    {
        var builder = new SceneBuilder(new ScenePlan([new PlanReader("test", static _ => null).Object(System.Xml.Linq.XElement.Parse("""
            <Object Name="Canvas">
              <Object Name="Kept"><Text Key="hello">Hello</Text></Object>
              <Object Name="Changed" Active="false"><Text Key="hello">Hello</Text></Object>
              <Object Name="Own"><Text>Hello</Text></Object>
            </Object>
            """))]), "test");
        while (!builder.IsFinished) builder.Step();
        var canvas = builder.Scene.Roots[0].CopyTo(null);
        canvas.Find<Text>("Changed")!.Value = "$5";

        Text.Translate = static (key, english) => $"{key}: {english} (de)";
        Text.TranslateAll();
        Text.Translate = static (key, english) => $"{key}: {english} (fr)";
        var copy = canvas.CopyTo(null, "Copy");
        Text.TranslateAll();
        foreach (var tree in new[] { canvas, copy })
        {
            tree.Find("Changed")!.Active = true;
            Assert.Equal(["hello: Hello (fr)", "$5", "Hello"], tree.AllBelow<Text>().Select(static t => t.Value));
        }
    }

    [Fact]
    public void Shared_styles_and_icons_redraw_the_texts_that_show_them()
    {
        var (styled, iconic, plain) = (Label("a", 100, 50), Label("<sprite=0>", 100, 50), Label("b", 100, 50));
        var style = new TextStyle { Outline = Color.Black, OutlineWidth = 0.1f };
        styled.Style = style;
        AssertRedrawn(() => style.OutlineWidth = 0.2f, styled);
        AssertRedrawn(() => styled.Style = new TextStyle { Outline = Color.White, OutlineWidth = 0.2f }, styled);
        AssertRedrawn(() => TextIcons.Current = TextIcons.Of(Sprite.Plain), iconic);

        void AssertRedrawn(Action change, Text expected)
        {
            var texts = new IDrawn[] { styled, iconic, plain };
            var before = texts.Select(static t => t.Version).ToArray();
            change();
            Assert.Equal([expected], texts.Where((t, i) => t.Version != before[i]));
        }
    }

    [Fact]
    public void One_icon_may_be_exchanged_for_another()
    {
        static Sprite Square(byte alpha)
        {
            var texture = Texture.OfAlpha(4, 4);
            texture.Alpha.Fill(alpha);
            return Sprite.Of(texture, "square");
        }

        var icons = TextIcons.Of(Square(100), null, Square(200));
        Assert.Equal([100, 0, 200], Alphas(icons));
        Assert.Equal([100, 0, 50], Alphas(icons.With(2, Square(50))));
        Assert.Null(icons.Picture(3, 10));

        static int[] Alphas(TextIcons icons) => [.. Enumerable.Range(0, 3).Select(i => (int)icons.Picture(i, 10)!.PeekPixels().GetPixelColor(5, 5).Alpha)];
    }

    static Text Label(string value, float width, float height)
    {
        var o = SceneObject.New("Label");
        o.Size = new Vector2(width, height);
        var text = o.Add<Text>();
        text.Value = value;
        return text;
    }

    static float Width(string value, float size = 32)
    {
        var text = Label(value, 10000, 100);
        text.Size = size;
        return text.TextSize.X;
    }

    static Font Boxes(string name)
    {
        using var file = typeof(TextTests).Assembly.GetManifestResourceStream(name + "-boxes")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return Font.FromBytes(bytes, name);
    }

    static string Written(Stretch s)
    {
        var look = (s.Bold ? "b" : "") + (s.Italic ? "i" : "") + (s.Size?.ToString() ?? "") + (s.Lift != 0 ? FormattableString.Invariant($"^{s.Lift}") : "") + (s.Icon >= 0 ? $"@{s.Icon}" : "");
        if (s.Color is { } c) look += $"#{(int)(c.R * 255):X2}{(int)(c.G * 255):X2}{(int)(c.B * 255):X2}{(int)MathF.Round(c.A * 255):X2}";
        return look.Length == 0 ? s.Text : $"{look}:{s.Text}";
    }
}
