namespace Swoonly.Game.Tests;

/// <summary>Every translated line in the box that shows it. What doesn't fit is said in fewer words, and keeps its joke.</summary>
public sealed class LongLinesTests : IDisposable
{
    const string Replies = "Canvas/Cellphone/Phone UI/Messenger/Reply/";

    /// <summary>Letters of this size, on a canvas 1080 wide.</summary>
    const float Readable = 24;

    static readonly PESData[] Seasons =
    [
        new() { Id = 28, AssetBundle = "pes/beachbash" }, new() { Id = 57, AssetBundle = "universe/pes/wildwest_dakota" }, new() { Id = 55, AssetBundle = "universe/pes/timewarp_polly" },
        new() { Id = 59, AssetBundle = "universe/pes/highfantasy_zugorra" }, new() { Id = 27, AssetBundle = "universe/pes/fuzzy_rerodivevore" },
    ];

    readonly SortedSet<string> wrong = new(StringComparer.Ordinal);
    TestHost game = null!;

    /// <summary>What the open season's own table says; without one everything counts.</summary>
    HashSet<string>? own;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Translations.Language.English)]
    [InlineData(Translations.Language.German)]
    [InlineData(Translations.Language.Japanese)]
    [InlineData(Translations.Language.French)]
    public void Everybody_can_be_read_to_the_last_word(Translations.Language language)
    {
        game = MainScene.Open(language: language);
        // One has only her picture.
        Listen([.. Universe.Girls.Values.Where(static g => g.Name != nameof(Balance.GirlName.Velvora))]);
        Chat();
        Learn();
        Wish();
        Ask();
        Look();
        Tell();
    }

    /// <summary>The phone and the events come later and leave less room for everybody.</summary>
    [Fact]
    public void The_bottom_bar_is_written_in_one_size()
    {
        game = MainScene.Open(language: Translations.Language.French);
        var bar = game.Get("Canvas/Bottom UI");
        bar.Find("FlingsBTN")!.Active = bar.Find("EventsBTN")!.Active = true;
        game.Frame(3);
        Assert.InRange(Assert.Single(bar.Children.Where(static b => b.Active).Select(static b => b.Find<Text>("Text")!.ShownSize).Distinct()), Readable, float.MaxValue);
    }

    /// <summary>There the letters are larger than the card, and two lines come close to their label.</summary>
    [Theory]
    [InlineData(Translations.Language.German)]
    [InlineData(Translations.Language.Japanese)]
    public void Every_profile_is_whole_in_a_low_window(Translations.Language language)
    {
        game = MainScene.Open(1570, 1004, language);
        var card = game.Get("Canvas/Girls").GetBelow<GirlStats>()!;
        foreach (var girl in Universe.Girls.Values)
        {
            card.Init(girl);
            game.Frame(2);
            wrong.UnionWith(Inspector.Faults(game).Where(static f => f.ToString().Contains("Statistics")).Select(f => $"{girl.Name}: {f}"));
        }
        Assert.Empty(wrong);
    }

    /// <summary>Under the keys of the main game somebody would say what she says at home.</summary>
    [Theory]
    [InlineData(Translations.Language.German)]
    [InlineData(Translations.Language.Japanese)]
    [InlineData(Translations.Language.French)]
    public void So_can_everybody_in_a_season_whose_table_has_all_of_it(Translations.Language language)
    {
        game = MainScene.Open(language: language);
        game.Finish(PesManager.LoadPes(Seasons));
        Assert.Equal(Seasons.Length, PesManager.LoadedPES.Count);
        foreach (var season in PesManager.LoadedPES.ToArray())
        {
            game.Finish(Universe.InitPes(season));
            var isRead = false;
            Translations.LoadPesLocalizations(season, language, () => isRead = true, forceDownload: false);
            game.Until(() => isRead);
            var code = Translations.GetLanguageId(language);
            own = [.. File.ReadLines(Path.Combine(Checkout.Content, "languages", season.GetLocalizationBundles()![code], code + ".txt")).Select(static l => Translations.WithLineBreaks(l[(l.IndexOf(' ') + 1)..].Trim()))];
            (Universe.PES, Universe.CurrentUniverse) = (true, Universe.ParallelUniverse!);
            // The player picks who takes part in one of them.
            Listen([.. SeasonLinesTests.Cast(season.RootAssetBundleName!)]);
            Name();
            (Universe.PES, Universe.CurrentUniverse) = (false, Universe.MainUniverse!);
        }
        Tell();
    }

    void Tell() => Assert.True(wrong.Count == 0, $"{wrong.Count} lines don't fit or aren't found:\n{string.Join('\n', wrong)}");

    void Listen(GirlModel[] people)
    {
        var box = game.Get<InteractionBox>("Canvas/Girls/Interaction Box");
        var hearts = box.Object.Find("Content/Hearts")!;
        var (pairs, others) = (people.Where(IsPair).ToArray(), people.Where(static g => !IsPair(g)).ToArray());
        // The offer of a level takes a third of the room.
        foreach (var isOffer in new[] { false, true })
        {
            box.Init(Girls.CurrentGirl!, LocalizationContext.Empty, animateSpeechBox: false, 0, isOffer, "");
            hearts.Active = !isOffer;
            hearts.Write("Heart Text", $"x {Translations.Number(9999999)}");
            game.Frame(2);
            foreach (var line in others.SelectMany(static g => g.Text).Where(t => IsOffer(t) == isOffer))
            {
                Read(box.SpeechText!, line.LocaContext);
                if (!isOffer && Inspector.Covers(hearts, box.SpeechText!)) wrong.Add($"{line.LocaContext.Id} ends below the hearts: {box.SpeechText!.Value}");
            }
        }
        foreach (var line in pairs.SelectMany(static g => g.Text))
        {
            Read(box.GingerSpeechText!, line.LocaContext);
            Read(box.WasabiSpeechText!, line.AltLocaContext!);
        }
        var story = game.Get<Text>("Canvas/Popups/Girl Introduction/Intro Text Box/Line");
        foreach (var line in people.SelectMany(static g => g.IntroDataList.Concat(g.SexyDataList))) Read(story, line.GirlText.LocaContext);

        static bool IsPair(GirlModel girl) => girl.Name == nameof(Balance.GirlName.RerodiVevore);
        static bool IsOffer(GirlModel.GirlText line) => line.Type is GirlModel.TextType.LevelText1 or GirlModel.TextType.LevelText2 or GirlModel.TextType.LevelText3;
    }

    /// <summary>Bubbles grow with what they say, buttons don't.</summary>
    void Chat()
    {
        var bubble = game.Get<Cellphone>("Canvas/Cellphone").HiddenMessage!;
        var (reply, action) = (game.Get<Text>(Replies + "Reply 1/Text"), game.Get<Text>(Replies + "Action/Text"));
        foreach (var contact in Universe.CellphoneGirls.Values)
            foreach (var message in contact.Messages)
            {
                var name = $"{contact.Name} {message.Id}";
                if (message is PhoneModel.PhoneResponse choice)
                {
                    Read(choice.Response2.HasMessage ? reply : action, choice.Response1.GetTranslatedMessage(contact), name + ", first reply");
                    Read(reply, choice.Response2.GetTranslatedMessage(contact), name + ", second reply");
                }
                else
                {
                    Read(bubble, message.GetTranslatedMessage(contact), name);
                    Read(bubble, message.GetTranslatedAlternateMessage(contact), name);
                }
            }
    }

    /// <summary>What the guide says.</summary>
    void Learn()
    {
        var words = game.Get<Text>("Canvas/Popups/Intro Tutorial/Speech Box/Words");
        for (var i = 0; i < 400; i++)
            if (Translations.TryGetTranslation($"vezara_{i}") is { } line) Read(words, line, $"vezara_{i}");
    }

    /// <summary>What stands in the lists of jobs and hobbies, and in what she asks for.</summary>
    void Wish()
    {
        var wish = game.Get<Text>("Canvas/Girls/Girl Information/Requirements/Row 1/Requirement");
        var (job, hobby) = (game.Get("Canvas/Jobs").AllBelow<Job2>().First().Object.Find<Text>("Title Text")!, game.Get("Canvas/Hobbies").AllBelow<Hobby2>().First().Object.Find<Text>("Hobby Title Text")!);
        foreach (var (type, model) in Universe.Jobs.Values.Select(static j => ((Requirement.JobType)(1 << (j.Id - 1)), j)))
            for (var level = 1; level <= model.States.Length; level++)
            {
                var (name, title) = (Translations.TranslateJob(type, 0), Translations.TranslateJob(type, level));
                Read(wish, $"{title}\n({name})", $"{model.Name} {level}, as a wish");
                Read(job, $"{Translations.ShortLevel(level)} {name} - {title}", $"{model.Name} {level}");
            }
        foreach (var id in Universe.Hobbies.Keys)
        {
            Read(wish, Translations.Format("text_requirement_level", "Level {0} {1}", 75, Translations.TranslateSkill(id)), $"skill {id}");
            Read(hobby, Translations.GetHobbyTitle(id), $"hobby {id}");
        }
        foreach (var gift in Universe.Gifts.Values) Read(wish, Translations.TranslateGift(gift.Id, Balance.GirlName.Dadive), $"gift {gift.Id}");
    }

    /// <summary>What the code puts together from names and numbers.</summary>
    void Ask()
    {
        var wish = game.Get<Text>("Canvas/Girls/Girl Information/Requirements/Row 1/Requirement");
        var ribbon = game.Get<Text>("Canvas/Girls/Level Celebration/Ribbon/Feeling");
        foreach (var level in Enum.GetValues<Girl.LoveLevel>()) Read(game.Get<Text>("Canvas/Girls/Girl Information/Affection Bar/Level"), level.ToFriendlyString(), $"level {level}");
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>())
        {
            var (row, her) = (girl.Object.Find<Text>("Requirement")!, girl.GirlName);
            foreach (var condition in new[] { Translations.GetGirlRequirement(girl), Translations.GetStoreRequirement(her), Translations.GetChatRequirement(her) }) Read(row, condition, $"the way to {her}");
            for (var love = 0; love <= (int)Girl.LoveLevel.Lover; love++)
            {
                girl.SetLove(love);
                Read(ribbon, girl.NewsOfLevel, $"the news of {her} {love}");
                foreach (var asked in love < (int)Girl.LoveLevel.Lover ? girl.Requirements : []) Read(wish, asked.Text, $"{her} {love}");
            }
        }
        var locked = game.Get<Text>("Canvas/Popups/Memory Album/Dialog/Slider Mask/Images 1/Picture 1/Unknown/Needed");
        for (var pinup = 0; pinup < Album.MaximumPinupCount; pinup++)
            if (Album.WayTo(pinup) is { } way) Read(locked, way, $"the way to picture {pinup}");
        foreach (var contact in Universe.CellphoneGirls.Keys)
            for (short conversation = 0; conversation < 6; conversation++) Say(Translations.GetCellphoneConvoRequirement(contact, conversation), $"chat {contact}, {conversation}");
        foreach (var task in Universe.Tasks.Values) Say(new LTE.Task(task).ToDescriptiveString(), $"task {task.TaskID}");
        foreach (var item in Store2.BundleItems ?? []) Say(Store2.GoodsOf(item).Name, item.Id);
    }

    /// <summary>Whatever the scene itself says, shown or not.</summary>
    void Look()
    {
        foreach (var text in Scenes.All.SelectMany(static s => s.Roots).SelectMany(static r => r.AllBelow<Text>(hiddenToo: true)).Where(static t => t.Key != null)) Check(text, $"{text.Key} in {text.Object.Path}");
    }

    /// <summary>What a season's people do, learn, give and win.</summary>
    void Name()
    {
        foreach (var job in Universe.Jobs.Values)
            for (var level = 0; level <= job.States.Length; level++) Find(Translations.TranslateJob((Requirement.JobType)(1 << (job.Id - 1)), level), job.Name);
        foreach (var hobby in Universe.Hobbies.Values)
        {
            Find(Translations.GetHobbyTitle(hobby.Id), hobby.Name);
            Find(Translations.TranslateSkill(hobby.Id), hobby.Name);
        }
        foreach (var gift in Universe.Gifts.Values) Find(Translations.TranslateGift(gift.Id, Balance.GirlName.Unknown), gift.Name);
        foreach (var goal in Universe.Goals.Values) Find(Translations.GetTranslation($"goals_{goal.Id}", goal.RewardText), $"goal {goal.Id}");
        Find(Translations.GetTranslation("currency_name", ""), "one coin");
        Find(Translations.GetTranslation("currency_name_p", ""), "its money");
    }

    void Read(Text box, LocalizationContext line) => Read(box, Translations.GetDialogueTranslation(line.Id, line.English), line.Id);

    void Say(string text, string name)
    {
        if (Inspector.IsForeign(text)) wrong.Add($"{name} is still English: {text}");
    }

    void Read(Text box, string text, string name)
    {
        box.Value = text;
        Say(text, name);
        Find(text, name);
        Check(box, name);
    }

    void Find(string text, string name)
    {
        if (own?.Contains(text.Trim()) == false) wrong.Add($"{name} isn't in the season's table: {text}");
    }

    void Check(Text box, string name)
    {
        // What takes its width from its row has none before it is shown.
        if (box.Value.Length == 0 || box.Object.Width < 2 * box.Size) return;
        var (size, least) = (box.TextSize, box.AutoSize ? box.MinSize : Math.Min(box.Size, Readable));
        if (Inspector.IsWhole(box) && box.ShownSize >= least && (box.LineCount == 1 || size.Y <= box.Object.Height + 1) && (box.Wrap || size.X <= box.Object.Width + 1)) return;
        wrong.Add($"{name}: {box.Value.ReplaceLineEndings(" ")} ({box.ShownSize:0}, {size.X:0} x {size.Y:0} in {box.Object.Width:0} x {box.Object.Height:0})");
    }
}
