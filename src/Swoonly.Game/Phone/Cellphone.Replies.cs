namespace Swoonly.Game;

/// <summary>The player's side of a chat.</summary>
public sealed partial class Cellphone
{
    const string Replies = Messenger + "/Reply";
    const string TapToReply = Messenger + "/Divider/Highlight";

    /// <summary>
    /// How high the area below the messages is, closed and with both replies, in canvas units. Without anything to wait for it is gone.
    /// </summary>
    const float ClosedReplies = 170;
    const float OpenReplies = 372;

    /// <summary>The row with the way to the next picture lies above it.</summary>
    const float ProgressRow = 84;
    const float EmptyRow = 24;

    void OfferReply(PhoneModel.PhoneResponse? reply)
    {
        Object.Show(TapToReply, reply != null);
        if (reply != null) Object.Find<Button>(TapToReply).Rebind(() => AddReplies(reply));
    }

    void AddReplies(PhoneModel.PhoneResponse reply)
    {
        var isChoice = reply.Response2.HasMessage;
        Offer("Reply 1", reply, FirstReply, isChoice);
        Offer("Reply 2", reply, SecondReply, isChoice);
        Offer("Action", reply, FirstReply, !isChoice);
        Object.Show(Replies + "/Divider", isChoice);
        SetReplies(open: true);
    }

    void Offer(string button, PhoneModel.PhoneResponse reply, int choice, bool shown)
    {
        var path = $"{Replies}/{button}";
        Object.Show(path, shown);
        Object.Write(path + "/Text", (choice == FirstReply ? reply.Response1 : reply.Response2).GetTranslatedMessage(CurrentGirl!));
        Object.Find<Button>(path).Rebind(() => Choose(reply, choice));
    }

    void Choose(PhoneModel.PhoneResponse reply, int choice)
    {
        // Two quick clicks, one answer.
        if (message != reply) return;
        CloseReplies();
        // The choices leave more room than the answer takes: nothing jumps.
        Answer(reply, choice)?.Get<BubbleArrival>()?.Begin(FromReplies, OpenReplies - ClosedReplies + (time?.Height ?? 0));
        Utilities.PlaySound(Audio.AudioFile.PhoneBubble);
        // Whoever answers from far above wants to see the answer.
        Bubbles?.At = Vector2.Zero;
        GoOn(reply);
        // It would lie in the way of the flying bubble.
        HideTime();
        ShowAdButton(fromNewMessage: false);
    }

    /// <summary>A single action is done, not said.</summary>
    SceneObject? Answer(PhoneModel.PhoneResponse reply, int choice)
    {
        choices.Add(choice);
        return reply.Response2.HasMessage
            ? AddMessage((choice == SecondReply ? reply.Response2 : reply.Response1).GetTranslatedMessage(CurrentGirl!), ReplyMessage)
            : null;
    }

    void CloseReplies()
    {
        Object.Show(TapToReply, false);
        SetReplies(open: false);
    }

    void SetReplies(bool open)
    {
        Object.Show(Replies, open);
        Arrange();
    }

    /// <summary>The sheet is as high as what lies on it, and the messages end where it begins.</summary>
    void Arrange()
    {
        var replies = IsOpen(Replies) ? OpenReplies : message != null ? ClosedReplies : 0;
        var row = IsOpen(Progress) ? ProgressRow : EmptyRow;
        Object.Show(Messenger + "/Divider", replies == ClosedReplies);
        Object.Show(Messenger + "/Status Bar/Field", replies == ClosedReplies);
        if (Object.Find(Messenger + "/Status Bar") is { } status) status.At = status.At with { Y = replies };
        if (Object.Find(Messenger + "/Status Bar/Sheet") is { } sheet)
        {
            sheet.Active = replies > 0;
            sheet.OffsetMin = sheet.OffsetMin with { Y = -replies };
            sheet.OffsetMax = sheet.OffsetMax with { Y = row - ProgressRow };
        }
        if (Object.Find(Messenger + "/Messages") is { } messages) messages.OffsetMin = messages.OffsetMin with { Y = replies + row };
    }
}
