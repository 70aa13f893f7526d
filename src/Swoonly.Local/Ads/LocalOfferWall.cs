namespace Swoonly.Local;

/// <summary>The makers of the commercials want to know what people like. They ask one question a day and pay for the answer.</summary>
public sealed class LocalOfferWall(LocalBackend backend) : IOfferWall
{
    const int Diamonds = 2;

    ulong user;

    public IOfferWallListener? Listener { get; set; }

    public void Connect(string user)
    {
        this.user = ulong.Parse(user, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        App.Post(Pay);
    }

    public void RequestContent() => App.Post(() => Listener?.OnContent(backend.Adverts.Count > 1 && backend.HasQuestion(user)));

    public void Show()
    {
        var screen = Scenes.Template("survey")!.CopyTo(null, "Survey");
        var choice = backend.ShuffledAdverts.Take(2);
        foreach (var (card, advert) in new[] { "Dialog/Left", "Dialog/Right" }.Zip(choice))
        {
            screen.Find<Image>(card + "/Picture")?.Sprite = Assets.Find<Sprite>(advert.Picture);
            screen.Write(card + "/Name", () => advert.Texts[1]);
            OnTap(card, Answer);
        }
        var back = screen.Add<BackButtonView>();
        back.SetOnPopOnlyFromBackButton(true);
        back.SetDoOnPopAction(Close);
        OnTap("Close Button", Close);
        OnTap("Background Transparent", Close);
        Listener?.OnShown();

        void OnTap(string button, Action action) => screen.Find<Button>(button)?.Clicked.Add(action);

        void Answer()
        {
            if (backend.TakeAnswer(user)) Pay();
            Close();
        }

        void Close()
        {
            screen.Destroy();
            Listener?.OnDismissed();
        }
    }

    /// <summary>Again after the next login, until the game has it on the disk.</summary>
    void Pay()
    {
        if (backend.UnpaidAnswer(user) is not { } answer || Listener == null) return;
        Listener.OnEarned(answer.ToString("s", CultureInfo.InvariantCulture), Diamonds);
        Preferences.Player.WhenSaved(isKept =>
        {
            if (isKept) backend.SettleAnswer(user);
        });
    }
}
