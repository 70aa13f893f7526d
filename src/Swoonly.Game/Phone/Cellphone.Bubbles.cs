namespace Swoonly.Game;

/// <summary>What is seen of a chat.</summary>
public sealed partial class Cellphone
{
    // Canvas units around the letters of a bubble, its tail included.
    static readonly Vector2 Rim = new(70, 52);
    const float Gap = 18;
    const float PillEnds = 60;

    // To the right of the time that a wait still takes: a minute has no price.
    const float PriceRoom = 290;
    const float NoPriceRoom = 32;

    /// <summary>A reply rises from where it was chosen.</summary>
    static readonly Vector2 FromReplies = new(0, -260);

    SceneObject? typing;
    SceneObject? time;
    int shownWait;

    public SceneObject? GirlMessage { get; set; }
    public SceneObject? ReplyMessage { get; set; }
    public SceneObject? PendingMessage { get; set; }
    public SceneObject? ImageMessage { get; set; }
    public SceneObject? PlayerImageMessage { get; set; }
    public SceneObject? ConversationDivider { get; set; }
    public SceneObject? TimeMark { get; set; }

    /// <summary>As wide as a bubble's text may be: it tells how much room a line takes.</summary>
    public Text? HiddenMessage { get; set; }

    SceneObject? Bubbles => Object.Find(Messenger + "/Messages/Content");

    /// <returns>The bubble.</returns>
    SceneObject? ShowEntry(PhoneModel.PhoneMessage entry)
    {
        if (entry.NewConversation) AddDivider(NewConversation);
        var bubble = entry is PhoneModel.PhoneImage picture ? AddImage(picture) : AddMessage(TextOf(entry), GirlMessage);
        choices.Add(0);
        return bubble;
    }

    SceneObject? AddMessage(string text, SceneObject? template)
    {
        if (template?.CopyTo(Bubbles) is not { } bubble || HiddenMessage == null) return null;
        var size = Measure(HiddenMessage, text) + Rim;
        bubble.Write("Background/Text", text);
        bubble.Find("Background")?.Size = size;
        bubble.Height = size.Y + Gap;
        return bubble;
    }

    /// <summary>As narrow as the lines allow, so that no word stands alone in the last one.</summary>
    static Vector2 Measure(Text ruler, string text)
    {
        const float step = 24;
        ruler.Value = text;
        var (width, height) = (MathF.Ceiling(ruler.TextSize.X) + 2, ruler.TextSize.Y);
        if (ruler.LineCount > 1)
            while (width > step && ruler.HeightAt(width - step) <= height) width -= step;
        return new(width, height);
    }

    void AddDivider(string text)
    {
        if (ConversationDivider?.CopyTo(Bubbles) is not { } divider || divider.Find<Text>("Text (1)") is not { } label) return;
        label.Value = text;
        divider.Find("Pill")?.Width = Math.Min(label.TextSize.X, label.Object.Width) + PillEnds;
    }

    /// <summary>Says in the chat what the next conversation waits for.</summary>
    void AddRequirement()
    {
        if (CurrentGirl is { } girl && GetNameOrRequirement(true, girl.Id) is var text && text.Contains('\n')) AddDivider(Translations.InOneLine(text));
    }

    string TextOf(PhoneModel.PhoneMessage entry) => UsesAlternate(entry) ? entry.GetTranslatedAlternateMessage(CurrentGirl!) : entry.GetTranslatedMessage(CurrentGirl!);

    bool UsesAlternate(PhoneModel.PhoneMessage entry) => entry.HasAlternateMessage && ChoseSecond;

    /// <summary>Whether the player's last choice was the second one.</summary>
    bool ChoseSecond => choices.FindLast(static c => c != 0) == SecondReply;

    void ShowWait(PhoneModel.PhoneMessage next)
    {
        if (typing == null && currentTime < TypingTime && next is not PhoneModel.PhoneImage && !next.IsPhoneCall(CurrentGirl!))
        {
            typing = PendingMessage?.CopyTo(Bubbles);
            typing?.Get<BubbleArrival>()?.Begin(Vector2.Zero);
        }
        var isWait = next.Time > ShortestWait;
        Object.Show(ReplyTimer, isWait);
        var isSold = next.Time > ShortestSold;
        Object.Show(Buy, isSold);
        if (!isWait) return;
        Object.Find<Image>(ReplyTimer + "/Fill")?.Fill = 1 - (float)(currentTime / next.Time);
        // Time and price are told in whole seconds.
        var second = (int)Math.Ceiling(currentTime);
        if (second == shownWait) return;
        shownWait = second;
        if (Object.Find(ReplyTimer) is { } timer) timer.OffsetMax = timer.OffsetMax with { X = isSold ? -PriceRoom : -NoPriceRoom };
        Object.Write(ReplyTimer + "/Text", NextMessageIn(currentTime));
        Object.Write(Buy + "/Text", PriceOf(currentTime).ToString(CultureInfo.InvariantCulture));
    }

    static string NextMessageIn(double seconds)
    {
        var left = TimeSpan.FromSeconds(Math.Ceiling(Math.Max(0, seconds)));
        return Translations.Format("text_cellphone_next_message", "Next message:\n{0}", Utilities.CreateClock(left));
    }

    void HideWait()
    {
        shownWait = 0;
        Object.Show(ReplyTimer, false);
        Object.Show(Buy, false);
        Object.Show(Messenger + "/Purchase", false);
    }

    void RemoveTyping()
    {
        typing?.Destroy();
        typing = null;
    }

    /// <summary>Below the last bubble stands when it came.</summary>
    void ShowTime(DateTime utc)
    {
        time ??= TimeMark?.CopyTo(Bubbles);
        if (time == null) return;
        time.Active = choices.Count > 0;
        time.MoveToTop();
        if (time.Get<Text>() is not { } label) return;
        label.Write(() => TimeOf(utc));
        label.Align = choices.LastOrDefault() < 0 ? TextAlign.Right | TextAlign.Top : TextAlign.Left | TextAlign.Top;
    }

    /// <summary>After midnight the hour alone would be today's.</summary>
    static string TimeOf(DateTime utc)
    {
        var then = utc.ToLocalTime();
        return then.Date == Time.Now.Date ? Translations.ClockOf(then) : Translations.DateOf(then);
    }

    void HideTime() => time?.Active = false;

    void ClearBubbles()
    {
        typing = time = null;
        Bubbles?.DestroyChildren();
    }
}
