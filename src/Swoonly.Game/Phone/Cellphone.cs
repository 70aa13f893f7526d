namespace Swoonly.Game;

/// <summary>The phone: a list of contacts and one open chat. All other chats go on by the clock alone.</summary>
public sealed partial class Cellphone : Component
{
    const string Messenger = "Phone UI/Messenger";
    const string ContactList = "Phone UI/Contacts/List/Content";

    /// <summary>What is shown only while somebody asks for it.</summary>
    static readonly string[] Overlays =
    [
        "Phone UI/Full Image", "Phone UI/Name", Messenger + "/Gallery", Messenger + "/Purchase", Messenger + "/Vote", Messenger + "/Vote Results", Messenger + "/Reset Fling",
    ];

    /// <summary>The contact of the open chat.</summary>
    public PhoneModel? CurrentGirl { get; private set; }

    internal static void StartRun()
    {
        s_unlocked = null;
        s_pfCacheStatus = null;
        NextQueuedMessage = null;
        TimeSkipped = 0;
    }

    protected override void OnCreated()
    {
        EraseAdPrefs();
        CloseReplies();
        Translations.CurrentLanguage.AddLateListener(SayAgain);
    }

    protected override void OnEnabled()
    {
        GameState.Voiceover?.SetCellPhoneActive(true);
        ShowContacts();
        BuildContacts();
        UpdateNotifications();
        SortContacts();
        // The rows stand in a new order, and who wrote is the first of them.
        Object.Find(ContactList)?.At = Vector2.Zero;
    }

    protected override void OnDisabled()
    {
        DisposeGirl();
        ShowContacts();
        GameState.Voiceover?.SetCellPhoneActive(false);
    }

    /// <summary>One step back: out of a picture, out of the gallery, out of the chat.</summary>
    public void BackArrow()
    {
        if (IsOpen("Phone UI/Full Image"))
        {
            Object.Show("Phone UI/Full Image", false);
            Object.Show("Phone UI/Name", false);
            Object.Show(GalleryIcon, !IsOpen(Messenger + "/Gallery"));
        }
        else if (IsOpen(Messenger + "/Gallery"))
        {
            Object.Show(Messenger + "/Gallery", false);
            Object.Show(GalleryIcon, true);
        }
        else LeaveChat();
    }

    void LeaveChat()
    {
        Voiceover.Stop();
        StopRoutines();
        DisposeGirl();
        ShowContacts();
        UpdateNotifications();
        SortContacts();
    }

    /// <summary>Whoever has written is the first of the contacts, however far they were turned.</summary>
    public void ShowNews()
    {
        LeaveChat();
        Object.Find(ContactList)?.At = Vector2.Zero;
    }

    /// <summary>The back key also leaves the phone.</summary>
    public void BackKey()
    {
        if (Array.Find(Overlays, p => p.StartsWith(Messenger, StringComparison.Ordinal) && !p.EndsWith("/Gallery", StringComparison.Ordinal) && IsOpen(p)) is { } dialog)
            Object.Show(dialog, false);
        else if (IsOpen(Messenger)) BackArrow();
        else PanelScript.Current?.ClickGirl();
    }

    void ShowContacts()
    {
        foreach (var overlay in Overlays) Object.Show(overlay, false);
        Object.Show(GalleryIcon, true);
        Object.Show(Messenger, false);
        Object.Show("Phone UI/Contacts", true);
    }

    /// <summary>At the end of the chat, however far the player has read back in the last one.</summary>
    void EnableMessenger()
    {
        Object.Show("Phone UI/Contacts", false);
        Object.Show(Messenger, true);
        // It grows upwards from there. Scrolling would need its height, which the first chat hasn't got yet.
        Bubbles?.At = Vector2.Zero;
    }

    bool IsOpen(string path) => Object.Find(path) is { Active: true };
}
