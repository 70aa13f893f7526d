namespace Swoonly.Game.Tests;

/// <summary>Every translated line in the box that shows it. What doesn't fit is said in fewer words, and keeps its joke.</summary>
public sealed class LongLinesTests : IDisposable
{
    const string Speech = "Canvas/Girls/Interaction Box/Content/";
    const string Replies = "Canvas/Cellphone/Phone UI/Messenger/Reply/";

    /// <summary>Letters of this size, on a canvas 1080 wide.</summary>
    const float Readable = 24;

    readonly SortedSet<string> tooLong = new(StringComparer.Ordinal);
    TestHost? game;

    public void Dispose() => game?.Dispose();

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
        Look();
        Assert.True(tooLong.Count == 0, $"{tooLong.Count} don't fit:\n{string.Join('\n', tooLong)}");
    }

    void Listen(IReadOnlyList<GirlModel> people)
    {
        var box = game!.Get<InteractionBox>("Canvas/Girls/Interaction Box");
        var story = game.Get<Text>("Canvas/Popups/Girl Introduction/Intro Text Box/Line");
        // The offer of a level takes a third of the room.
        foreach (var isOffer in new[] { false, true })
        {
            box.Init(Girl.FindGirl(Balance.GirlName.Dadive)!, new("", ""), animateSpeechBox: false, 0, isOffer, "");
            foreach (var girl in people.Where(static g => g.Name != nameof(Balance.GirlName.RerodiVevore)))
                foreach (var line in girl.Text.Where(t => IsOffer(t) == isOffer)) Read(box.SpeechText!, line.LocaContext);
        }
        foreach (var girl in people)
            foreach (var line in girl.IntroDataList.Concat(girl.SexyDataList)) Read(story, line.GirlText.LocaContext);
        foreach (var line in people.Where(static g => g.Name == nameof(Balance.GirlName.RerodiVevore)).SelectMany(static g => g.Text))
        {
            Read(box.GingerSpeechText!, line.LocaContext);
            if (line.AltLocaContext != null) Read(box.WasabiSpeechText!, line.AltLocaContext);
        }

        static bool IsOffer(GirlModel.GirlText line) => line.Type is GirlModel.TextType.LevelText1 or GirlModel.TextType.LevelText2 or GirlModel.TextType.LevelText3;
    }

    /// <summary>Bubbles grow with what they say, buttons don't.</summary>
    void Chat()
    {
        var bubble = game!.Get<Cellphone>("Canvas/Cellphone").HiddenMessage!;
        var (reply, action) = (game.Get<Text>(Replies + "Reply 1/Text"), game.Get<Text>(Replies + "Action/Text"));
        foreach (var contact in Universe.CellphoneGirls.Values)
            foreach (var message in contact.Messages)
            {
                if (message is PhoneModel.PhoneResponse choice)
                {
                    Read(choice.Response2.HasMessage ? reply : action, choice.Response1.GetTranslatedMessage(contact), $"{contact.Name} {message.Id} reply 1");
                    Read(reply, choice.Response2.GetTranslatedMessage(contact), $"{contact.Name} {message.Id} reply 2");
                }
                else
                {
                    Read(bubble, message.GetTranslatedMessage(contact), $"{contact.Name} {message.Id}");
                    Read(bubble, message.GetTranslatedAlternateMessage(contact), $"{contact.Name} {message.Id} alternative");
                }
            }
    }

    /// <summary>Whatever the scene itself says, shown or not.</summary>
    void Look()
    {
        foreach (var text in Scenes.All.SelectMany(static s => s.Roots).SelectMany(static r => r.AllBelow<Text>(hiddenToo: true)).Where(static t => t.Key != null)) Check(text, $"{text.Key} in {text.Object.Path}");
    }

    void Read(Text box, LocalizationContext line) => Read(box, Translations.GetDialogueTranslation(line.Id, line.English), line.Id);

    void Read(Text box, string text, string name)
    {
        box.Value = text;
        Check(box, name);
    }

    void Check(Text box, string name)
    {
        // What takes its width from its row has none before it is shown.
        if (box.Value.Length == 0 || box.Object.Width < 2 * box.Size) return;
        var (size, least) = (box.TextSize, box.AutoSize ? box.MinSize : Math.Min(box.Size, Readable));
        if (Inspector.IsWhole(box) && box.ShownSize >= least && (box.LineCount == 1 || size.Y <= box.Object.Height + 1) && (box.Wrap || size.X <= box.Object.Width + 1)) return;
        tooLong.Add($"{name}: {box.Value.ReplaceLineEndings(" ")} ({box.ShownSize:0}, {size.X:0} x {size.Y:0} in {box.Object.Width:0} x {box.Object.Height:0})");
    }
}
