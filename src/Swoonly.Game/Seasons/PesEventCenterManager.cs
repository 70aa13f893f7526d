namespace Swoonly.Game;

/// <summary>The event center: seasons, ticket booth and tickets under one roof. In a season its button shows how long that lasts.</summary>
public sealed partial class PesEventCenterManager : Component
{
    const string BoothSeen = "ticketboothSeen";

    /// <summary>Seconds between two looks at the seasons' clocks.</summary>
    const float LookAgainAfter = 5;

    Routine? _pesLiveNotificationRoutine;
    bool isButtonReady;

    public TicketBooth? _ticketBooth { get; set; }

    /// <summary>Belongs to the girls' screen.</summary>
    public Button? _eventCenterBtn { get; set; }
    public PesEventCenterDisplay? PesEventCenterDisplay { get; set; }
    public bool IsInitialized { get; private set; }
    public bool HasSeenTicketBooth { get; private set; }

    /// <summary>Seasons may close it together; without any it is open.</summary>
    public bool TicketBoothDisabled { get; private set; }
    public bool TicketShopActive { get; private set; }

    internal static PesEventCenterManager? Current => GameState.currentState?.Object.Get<PesEventCenterManager>();

    /// <summary>Opens the ticket booth at one of its prizes.</summary>
    public static void ShowTicketBoothDeeplink(string itemId) => Current?._ticketBooth?.ShowWithDeeplink(itemId);

    /// <summary>Opens the event center at one of its pages.</summary>
    public static void ShowPage(string id)
    {
        Current?.ShowEventCenter(true);
        Current?.PesEventCenterDisplay?.ShowTabByName(id);
    }

    /// <summary>A click on a notification does what the button does, if there is one yet.</summary>
    internal static void ShowFromOutside()
    {
        if (Current is { _eventCenterBtn.Object.Active: true } center) center.ShowEventCenter(true);
    }

    /// <summary>Also runs when the list of seasons has changed.</summary>
    public void Initialize()
    {
        var seasons = PesManager.LoadedPES;
        HasSeenTicketBooth = PlayerPrefs.HasKey(BoothSeen, ignorePes: true);
        TicketBoothDisabled = seasons.Count > 0 && seasons.All(static s => s.IsTicketBoothDisabled);
        TicketShopActive = seasons.Any(static s => s.IsTicketShopActive());
        FollowPrizes();
        FollowTabs();
        PesEventCenterDisplay?.Initialize(seasons);
        _eventCenterBtn.Rebind(() => ShowEventCenter(true));
        _pesLiveNotificationRoutine?.Stop();
        _pesLiveNotificationRoutine = Run(FollowSeasons());
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (isKnown) SetupEventCenterButton();
        }, this);
        IsInitialized = true;
        Girl.InitDeeplinking();
    }

    public void ShowEventCenter(bool show)
    {
        if (!show || HasSeenTicketBooth || TicketBoothDisabled) ClearAllNotifications();
        else EnableNotification(PesEventCenterDisplay.TicketBooth, isOncePerSession: true);
        PesEventCenterDisplay?.ShowEventCenter(show);
        if (show) GameState.CountSeasonNews();
    }

    public void ShowTicketBooth(bool show)
    {
        if (!show) _ticketBooth?.Hide();
        else if (!Store2.IsTicketBoothReady) Log.Warning("[TicketBooth] Attempted to show before items ready; ignoring.");
        else
        {
            HasSeenTicketBooth = true;
            PlayerPrefs.SetInt(BoothSeen, 1, ignorePes: true);
            _ticketBooth?.Show();
        }
    }

    protected override void OnCreated()
    {
        PesManager.OnPesLoaded += HandlePesLoaded;
        Translations.CurrentLanguage.AddLateListener(NameSeason);
        ShowButton(false);
    }

    void HandlePesLoaded(IReadOnlyList<PesManager> seasons)
    {
        if (GameState.currentState is { HasProcessedPES: true }) Initialize();
    }

    void SetupEventCenterButton()
    {
        if (_eventCenterBtn?.Object.GetBelow<CountdownBehaviour>() is not { } countdown) return;
        if (Universe.PES && PesManager.ActivePES is { } season)
        {
            if (season.PesIcon is { } icon) _eventCenterBtn.Object.Find<Image>("Icon")?.Sprite = icon;
            countdown.EndDate = season.EndTime;
            NameSeason(0);
        }
        isButtonReady = true;
        ShowButtonInTime();
    }

    void NameSeason(int language)
    {
        if (Universe.PES && PesManager.ActivePES is { } season && _eventCenterBtn?.Object.GetBelow<CountdownBehaviour>() is { } countdown)
            countdown.Format = season.GetLocalizedPesName() + "\n{0}";
    }

    /// <summary>In a first game there is enough to discover.</summary>
    void ShowButtonInTime() => ShowButton(isButtonReady && IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive && (Universe.PES || PesEventCenterDisplay is { HasTabs: true }));

    void ShowButton(bool isShown)
    {
        if (_eventCenterBtn == null) return;
        _eventCenterBtn.Object.Active = isShown;
        if (isShown) ApplyPendingPulseState();
    }

    static bool IsTelling => StoryTime.IsOn || Popup.IsOpen("Affection Milestone") || Popup.IsOpen("Offline Progress");

    /// <summary>Runs whatever panel is open.</summary>
    IEnumerator FollowSeasons()
    {
        // In a season all this begins while the game still loads, and a look would be too early for everything.
        yield return Wait.Until(static () => GameState.UniverseReady.Value);
        while (true)
        {
            if (PesManager.ActivePES is { } season) EndInTime(season);
            else LatePrizes.FetchAll();
            TryNotifyLivePesEvents();
            ShowButtonInTime();
            yield return Wait.Seconds(LookAgainAfter);
        }
    }

    /// <summary>A season closes behind its last player, too, and what he hasn't claimed follows him home.</summary>
    void EndInTime(PesManager season) => Utilities.CheckCachedServerTime(isKnown =>
    {
        // Whom the last goal brings has something to say, and who slept over the end reads what he earned: the way home must not cut that short.
        if (isKnown && season == PesManager.ActivePES && season.HasEnded && !IsTelling && GameState.currentState is { } state) GoHome(state, season);
    }, this);

    /// <summary>Who looked at anything but the clock reads why he is at home.</summary>
    static void GoHome(GameState state, PesManager season)
    {
        var name = season.GetLocalizedPesName();
        state.DisablePES();
        Notifications.AddNotification(Notifications.NotificationType.Message, "season_over", "{0} is over", name);
    }
}
