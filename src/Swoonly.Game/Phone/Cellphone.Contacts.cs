namespace Swoonly.Game;

/// <summary>The list of contacts.</summary>
public sealed partial class Cellphone
{
    const int ZeradsPlace = 28;
    const int NumberPrice = 10;

    /// <summary>Letters of a message that fit below a name.</summary>
    const int LongestLine = 46;

    // Where a name begins above the row's lower edge, with a line below it and without one.
    const float AboveLine = 70;
    const float AloneInRow = 22;

    /// <summary>The gap between two rows, as in the scene.</summary>
    const float AboveRow = 14;

    readonly List<short> availableFlings = [];
    readonly Dictionary<short, SceneObject> rows = [];
    readonly Dictionary<short, Sprite> contactIcons = [];
    Bundle? commonBundle;
    bool isBuilding;

    static string NewConversation => Translations.GetTranslation("the_rest_cellphone_newconvo", "New conversation");

    public SceneObject? ContactRow { get; set; }

    /// <summary>Somebody whose picture has not been sent yet.</summary>
    public Sprite? UnknownGirl { get; set; }

    /// <summary>A face is shown from her first picture on. Who was met elsewhere needs no introduction.</summary>
    public static bool ShouldShowContactIcon(short id) => IsUnlocked(id) && (id is > 20 and not PhoneModel.Brie || ChatRule.HasSeen(id, pictures: 1));

    /// <summary>Honey's second conversation takes place years later.</summary>
    public static bool HoneyIsOlder() =>
        Universe.CellphoneGirls.TryGetValue(PhoneModel.Honey, out var honey)
            && honey.Messages.FindIndex(static m => m.ConversationId > 0) is > 0 and var later && honey.PathPref.Tokens > later + 1;

    /// <summary>How a picture's name ends: Honey has others for the later years.</summary>
    static string LaterPicture(PhoneModel girl) => girl.Id == PhoneModel.Honey && HoneyIsOlder() ? "1" : "";

    public Sprite? GetContactIcon(PhoneModel girl)
    {
        if (commonBundle == null) return null;
        var name = "Icon_" + girl.AssetBundle + LaterPicture(girl);
        if (contactIcons.TryGetValue(girl.Id, out var known) && known.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return known;
        if (commonBundle.Load<Sprite>(name) is not { } icon) return null;
        return contactIcons[girl.Id] = icon;
    }

    /// <summary>Her name, or what has to happen before she writes.</summary>
    public static string GetNameOrRequirement(bool unlocked, short id)
    {
        if (!unlocked) return Translations.GetCellphoneRequirement(id);
        var contact = Universe.CellphoneGirls[id];
        var next = contact.PathPref.Tokens > 1 ? contact.NextStored : null;
        var isPaused = contact.DatePref.GetLong(0) is 0 or Waiting || contact.PathPref.Pref!.CurrentTime == PhoneModel.PhonePrefs.Paused;
        return next != null && (isPaused || next.NewConversation) && !HasConversation(id, next.ConversationId)
            ? Translations.GetCellphoneConvoRequirement(id, (short)next.ConversationId)
            : Translations.GetCellphoneName(contact);
    }

    /// <summary>What still stands between a girl and whoever buys her; empty: she comes at once. Brie writes as soon as she is bought.</summary>
    public static string WaitFor(Balance.GirlName girl)
    {
        if (!Girl.CallsFirst(girl) || Universe.CellphoneGirls.Values.FirstOrDefault(c => PhoneModel.GirlOf(c.Id) == girl) is not { Id: var id } contact || Universe.IsPhoneFlingCompleted(id)) return "";
        var ahead = contact.Messages.Skip(contact.PathPref.Tokens - 1).Where(static m => m.NewConversation).Select(static m => m.ConversationId);
        if (!IsUnlocked(id) && id != PhoneModel.Brie) ahead = ahead.Prepend(0);
        // The last hurdle counts: Honey writes at a boost of x25 and comes at x1024, weeks later.
        return ahead.Select(conversation => ChatRule.Of(id, conversation)).LastOrDefault(static rule => rule?.IsMet() == false) is { } hurdle
            ? Translations.InOneLine(Translations.Headed(hurdle.Promise()))
            // "Only": the chat alone doesn't bring everybody, and whoever waited for that would miss the offer.
            : Translations.GetTranslation("girl_calls_first", "She only comes at the end of your phone chat");
    }

    /// <summary>Won or bought before she has written: a lock without a name would not say what is left to do for her.</summary>
    static bool IsAwaited(short id) => !IsUnlocked(id) && Girl.WaitingOnFlingCompletion(PhoneModel.GirlOf(id));

    /// <summary>Whether only the price stands between the player and a number.</summary>
    public static bool NeedsPurchasing(short id) => ChatRule.IsSold(id) && PhoneModel.GirlOf(id) is var girl && ChatRule.IsLover(girl) && !ChatRule.HasNumber(girl);

    /// <summary>The chat that a girl of the first days sells; null when she has none.</summary>
    public static PhoneModel? ContactOf(Balance.GirlName girl) =>
        Universe.CellphoneGirls.Values.FirstOrDefault(c => ChatRule.IsSold(c.Id) && PhoneModel.GirlOf(c.Id) == girl);

    /// <summary>Brings a contact's row to the top, as far as the list goes.</summary>
    /// <returns>False while there is no list yet.</returns>
    public bool ScrollTo(short id)
    {
        if (!rows.TryGetValue(id, out var row) || row.Parent is not { Parent: { } view } list) return false;
        list.LayoutNow();
        var top = -row.At.Y - row.Height * (1 - row.Pivot.Y) - AboveRow;
        list.At = list.At with { Y = Math.Clamp(top, 0, Math.Max(0, list.Height - view.Height)) };
        return true;
    }

    public void UpdateIcons()
    {
        foreach (var (id, row) in rows)
        {
            var contact = Universe.CellphoneGirls[id];
            row.Find<Image>("Icon")?.Sprite = IconOf(contact);
            if (id == PhoneModel.Zerad)
                row.Active = KorvaneIntegration.PromotionReady.Value ? KorvaneInventory.IsPromoted("zeradapf") : IsUnlocked(id);
        }
        if (CurrentGirl != null) Object.Find<Image>(Messenger + "/Top/Contact Icon")?.Sprite = IconOf(CurrentGirl);
    }

    Sprite? IconOf(PhoneModel contact) => (ShouldShowContactIcon(contact.Id) || NeedsPurchasing(contact.Id) ? GetContactIcon(contact) : null) ?? UnknownGirl;

    void ListContacts()
    {
        if (availableFlings.Count > 0) return;
        availableFlings.AddRange(Universe.CellphoneGirls.Keys.Order());
        if (availableFlings.Remove(PhoneModel.Brie)) availableFlings.Add(PhoneModel.Brie);
        if (availableFlings.Remove(PhoneModel.Zerad)) availableFlings.Insert(Math.Min(ZeradsPlace, availableFlings.Count), PhoneModel.Zerad);
    }

    void BuildContacts()
    {
        ListContacts();
        if (rows.Count > 0) UpdateIcons();
        else if (!isBuilding && GameState.AssetManager is { } bundles)
        {
            isBuilding = true;
            bundles.GetBundle("cellphone/common", downloadWithoutPrompt: false, FillList);
        }
    }

    void FillList(Bundle? common)
    {
        isBuilding = false;
        if (common == null || !this.IsAlive() || Object.Find(ContactList) is not { } list) return;
        commonBundle = common;
        foreach (var id in availableFlings)
        {
            if (ContactRow?.CopyTo(list, Universe.CellphoneGirls[id].Name) is not { } row) return;
            rows[id] = row;
            row.Get<Button>()?.Clicked.Add(() => Choose(id));
            row.Find<Button>("Purchase")?.Clicked.Add(() => BuyNumber(id));
        }
        UpdateIcons();
        UpdateNotifications();
        SortContacts();
    }

    /// <summary>Who wrote stands first, then who waits for an answer, then all others whom one knows. Only when the list comes: a row must not run away from the finger.</summary>
    void SortContacts()
    {
        var sorted = availableFlings.OrderBy(static id => (NotificationType)HasNotification(id, out _) switch
        {
            NotificationType.NewMessage => 0,
            NotificationType.PendingReply => 1,
            _ => IsUnlocked(id) || IsAwaited(id) ? 2 : 3,
        });
        foreach (var id in sorted)
            rows.GetValueOrDefault(id)?.MoveToTop();
    }

    void Choose(short id)
    {
        if (IsUnlocked(id)) Open(Universe.CellphoneGirls[id]);
        else if (NeedsPurchasing(id))
        {
            Utilities.PlaySound(Audio.AudioFile.Select);
            BuyNumber(id);
        }
    }

    /// <summary>Japanese letters take the room of two.</summary>
    static string Shortened(string line)
    {
        var longest = line.Any(static c => c >= '\u3000') ? LongestLine / 2 : LongestLine;
        return line.Length > longest ? line[..(longest - 1)].TrimEnd() + "…" : line;
    }

    void UpdateRow(SceneObject row, PhoneModel contact, NotificationType state)
    {
        var unlocked = IsUnlocked(contact.Id);
        var isForSale = !unlocked && NeedsPurchasing(contact.Id);
        var name = IsAwaited(contact.Id) ? Translations.GetCellphoneConvoRequirement(contact.Id, 0) : GetNameOrRequirement(unlocked || isForSale, contact.Id);
        // What has to happen takes both lines.
        var line = unlocked && !name.Contains('\n') ? LastLine(contact, state) : "";
        row.Write("Name", name);
        row.Write("Line", Shortened(line));
        if (row.Find("Name") is { } place) place.OffsetMin = place.OffsetMin with { Y = line.Length > 0 ? AboveLine : AloneInRow };
        row.Show("Notification", state == NotificationType.NewMessage);
        row.Show("Reply", state == NotificationType.PendingReply);
        row.Show("Download", state == NotificationType.DownloadRequired);
        row.Show("Purchase", isForSale);
        row.Show("Lock", !unlocked && !isForSale);
        row.Get<Button>()?.Interactable = unlocked || isForSale;
    }

    /// <summary>What stands below a name: the news, or how long it takes.</summary>
    static string LastLine(PhoneModel contact, NotificationType state)
    {
        var tokens = contact.PathPref.Tokens;
        if (state == NotificationType.PendingReply) return Translations.GetTranslation("phone_your_turn", "Your turn");
        // She begins to write when the chat is opened: nothing of it can be read before.
        if (state == NotificationType.NewMessage && contact.DatePref.GetLong(0) == Waiting) return NewConversation;
        if (state == NotificationType.NewMessage) return Preview(contact, contact.NextStored ?? contact.FirstMessage);
        if (state == NotificationType.DownloadRequired || tokens == 0) return "";
        if (tokens > contact.MessageCount || contact.PathPref.Pref!.CurrentTime < 0)
            return Preview(contact, contact.Messages.ElementAtOrDefault(Math.Min(tokens - 2, contact.MessageCount - 1)));
        return Translations.InOneLine(NextMessageIn(contact.SecondsLeft));
    }

    static string Preview(PhoneModel contact, PhoneModel.PhoneMessage? message) => message switch
    {
        null => "",
        PhoneModel.PhoneImage => Translations.GetTranslation("phone_picture", "A picture"),
        PhoneModel.PhoneResponse reply => reply.Response1.GetTranslatedMessage(contact),
        _ => contact.TextOf(message),
    };

    void BuyNumber(short id)
    {
        if (!Enum.TryParse<KorvaneInventory.PhoneFlingPurchases>(PhoneModel.GirlOf(id).ToString(), out var number)) return;
        var contact = Universe.CellphoneGirls[id];
        var goods = new Utilities.Goods(Translations.Format("phone_number_of", "{0}'s phone number", Translations.GetCellphoneName(contact)), IconOf(contact), IsPhoto: true) { IsSettled = () => KorvaneInventory.FlingPurchases.HasFlag(number) };
        Utilities.ConfirmPurchase(NumberPrice, goods, "purchase_phone_fling", "purchase", $"cellphone_girl_{id}", () =>
        {
            KorvaneInventory.FlingPurchases |= number;
            KorvaneInventory.KeepPhoneNumbers();
            UpdateIcons();
            UpdateNotifications();
            if (Girls.CurrentGirl is { } girl) GameState.GetGirlScreen()?.UpdateRequirements(girl);
        });
    }
}
