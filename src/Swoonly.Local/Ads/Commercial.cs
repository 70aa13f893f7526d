namespace Swoonly.Local;

/// <summary>A few seconds of advertising over everything else. Who leaves early is asked first, and gets nothing.</summary>
sealed class Commercial : Component
{
    const float Length = 7;

    // When something comes, in seconds.
    const float ProductAt = 2.6f;
    const float SloganAt = 3.6f;
    const float Rise = 0.45f;

    /// <summary>What moves into the picture: when, and from how far away.</summary>
    static readonly (string Part, float At, Vector2 From)[] entrances = [("Presenter", 0, new(0, -1300)), ("Line", 0.5f, new(0, 420)), ("Card", 2.4f, new(0, -760))];

    readonly List<(SceneObject Moved, Vector2 Place, float At, Vector2 From)> moves = [];
    Action<bool>? done;
    BackButtonView? back;
    float time;
    bool isAsking;

    public static void Play(Advert advert, Action<bool> done)
    {
        var screen = Scenes.Template("commercial")!.CopyTo(null, "Commercial");
        Fill(screen, advert);
        var player = screen.Add<Commercial>();
        player.done = done;
        foreach (var (part, at, from) in entrances)
            if (screen.Find(part) is { } moved) player.moves.Add((moved, moved.At, at, from));
        player.Listen();
        player.Show();
    }

    static void Fill(SceneObject screen, Advert advert)
    {
        screen.Find<Figure>("Presenter")?.Skeleton = Assets.Find<Skeleton>(advert.Who);
        foreach (var (part, picture) in new[] { ("Place", advert.Place), ("Card/Product/Picture", advert.Picture) })
            screen.Find<Image>(part)?.Sprite = Assets.Find<Sprite>(picture);
        foreach (var (i, part) in new[] { "Line/Text", "Card/Name", "Card/Slogan", "Card/Small Print" }.Index()) screen.Write(part, () => advert.Texts[i]);
    }

    void Listen()
    {
        back = Object.Add<BackButtonView>();
        back.SetOnPopOnlyFromBackButton(true);
        back.SetDoOnPopAction(GoBack);
        OnTap("Close Button", () => Ask(true));
        OnTap("Question/Dialog/Stay Button", () => Ask(false));
        OnTap("Question/Background Transparent", () => Ask(false));
        OnTap("Question/Dialog/Leave Button", () => End(wasWatched: false));

        void OnTap(string button, Action action) => Object.Find<Button>(button)?.Clicked.Add(action);
    }

    protected override void OnFrame()
    {
        if (!isAsking) time += Time.RealDelta;
        Show();
        if (time >= Length) End(wasWatched: true);
    }

    /// <summary>The back key is still ours afterwards, not that of what lies below.</summary>
    void GoBack()
    {
        Ask(!isAsking);
        back!.Enabled = false;
        back.Enabled = true;
    }

    /// <summary>Time stands still while somebody thinks about it.</summary>
    void Ask(bool isAsking)
    {
        this.isAsking = isAsking;
        Object.Find("Question")?.Active = isAsking;
    }

    void End(bool wasWatched)
    {
        var tell = done;
        done = null;
        Object.Destroy();
        tell?.Invoke(wasWatched);
    }

    // The scene below may end first, and the next commercial waits for this one.
    protected override void OnDestroyed() => done?.Invoke(false);

    void Show()
    {
        Object.Write("Progress/Text", Translations.Format("advert_reward_in", "Your reward in {0}", Math.Max(1, (int)MathF.Ceiling(Length - time))));
        // Whoever springs too far is seen to end at the knees.
        foreach (var (moved, place, at, from) in moves) moved.At = place + from * (1 - Come(at, springs: moved.Get<Figure>() == null));
        Object.Find("Card/Product")?.Scale = new(Come(ProductAt));
        foreach (var late in new[] { "Card/Slogan", "Card/Small Print" })
            Object.Find(late)?.Active = time >= SloganAt;
        Object.Find<Image>("Progress/Fill")?.Fill = time / Length;
    }

    /// <summary>How far something has come that started then: a little too far, and back, if it springs.</summary>
    float Come(float start, bool springs = true)
    {
        var share = Math.Clamp((time - start) / Rise, 0, 1);
        return springs ? ZestroEasings.Back.Out(share) : ZestroEasings.Cubic.Out(share);
    }
}
