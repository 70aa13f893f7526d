namespace Swoonly.Game;

/// <summary>The game's one message box. What comes while it is open waits until that was read or answered.</summary>
public sealed class FeedbackPopup : Component
{
    const float UsualTop = 730;

    // A low window has less room above its middle.
    const float TopMargin = 100;

    readonly Queue<FeedbackPopupData> next = [];
    bool isCentred;
    Vector2 placedFor;

    Popup Popup => Object.Find<Popup>("Popups/Feedback Popup") ?? throw new InvalidOperationException("the scene has no Feedback Popup");

    /// <summary>Says something that asks nothing, in the middle of the screen; at the title too, where there is no game yet.</summary>
    public static void Tell(string title, string text) =>
        (GameState.currentState?.Object ?? Scenes.Find("Title Screen"))?.Get<FeedbackPopup>()?.Show(new FeedbackPopupData().Center(true).SetText(title, text));

    public void ShowFeedbackPopup() => Popup.Object.Active = true;
    public void HideFeedbackPopup() => Popup.Close();

    public void Show(FeedbackPopupData data)
    {
        var (question, popup) = (Popup, Popup.Object);
        if (popup.Active)
        {
            next.Enqueue(data);
            return;
        }
        var box = popup.Find("Dialog")!;
        Write(box, data);

        popup.Find("Background Transparent")!.Active = data.BackgroundDismissable;
        popup.Find("Background Transparent Blocker")!.Active = !data.BackgroundDismissable;
        var cross = popup.Find("Close Button")!;
        cross.Active = data.BackgroundDismissable;

        // What asks nothing goes with Enter.
        cross.Get<MainButton>()!.Enabled = data.YesButtonAction == null;
        box.Find("Buttons")!.Active = data.YesButtonAction != null;
        question.WhenClosed(data.NoButtonAction);
        box.Find<Button>("Buttons/Yes Button").Rebind(() => question.Accept(data.YesButtonAction));

        if (data.EnablePopup) popup.Active = true;
        isCentred = data.CenterPopup;
        Place(box);
    }

    protected override void OnFrame()
    {
        if (next.Count > 0 && !Popup.Object.Active)
        {
            Show(next.Dequeue());
            // It has the same buttons, and a double click on the one before is no answer to it.
            Pointer.Ignore();
        }
        if (placedFor != Screen.Canvas && Popup.Object.Active) Place(Popup.Object.Find("Dialog")!);
    }

    void Place(SceneObject box)
    {
        placedFor = Screen.Canvas;
        box.LayoutNow();
        box.At = new(0, isCentred ? box.Height * PopupMotion.FullSize / 2 : Math.Min(UsualTop, Screen.Canvas.Y / 2 - TopMargin));
    }

    static void Write(SceneObject box, FeedbackPopupData data)
    {
        box.Find<Text>("Title")!.Value = data.Title;
        var content = box.Find<Text>("Content")!;
        content.Value = data.Content;
        content.Object.Get<LayoutItem>()?.PreferredHeight = content.HeightAt(content.Object.Size.X, data.Content);
    }
}
