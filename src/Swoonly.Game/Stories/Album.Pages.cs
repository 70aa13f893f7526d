namespace Swoonly.Game;

/// <summary>Its pages: one for every girl who has left a memory, then those with what was won in events.</summary>
public sealed partial class Album
{
    /// <summary>How far a page slides, a little more than its width.</summary>
    const float Away = 1100;

    /// <summary>Pages a second.</summary>
    const float SlideSpeed = 2;

    static readonly int[] LevelsOfPinups = [0, 4, 7, 9];

    static readonly Requirement.DateType[] Dates = [Requirement.DateType.MoonlightStroll, Requirement.DateType.MovieTheater, Requirement.DateType.Sightseeing, Requirement.DateType.Beach];

    int[] _pages = [];

    /// <summary>What lies on the exclusive page that is shown. A picture that nothing brings leaves no gap.</summary>
    int[] exclusive = [];

    int _currentPage;
    int _currentImage;
    float startingPosition;
    float currentTime;

    public Text? NameText { get; set; }

    /// <summary>The page that is shown.</summary>
    AlbumSlot[] Slots => field ??= SlotsOf("Images 1");

    /// <summary>Its predecessor, which slides out.</summary>
    AlbumSlot[] OldSlots => field ??= SlotsOf("Images 2");

    public int Page => _currentPage;

    /// <summary>The number of a girl, or from here on an exclusive page.</summary>
    int Shown { get; set; }

    /// <summary>Pages of girls come first.</summary>
    static int _girlCount => Universe.Girls.Count;

    SceneObject? Window => Object.Find("Dialog/Slider Mask");

    public void InitPage0()
    {
        FindPages();
        InitPage(_pages.FirstOrDefault());
    }

    /// <summary>The menu lies above the album.</summary>
    public static void OpenFromMenu()
    {
        Popup.Show("More", false);
        GameState.FindChild<Album>("Popups/Memory Album")?.InitPage0();
    }

    /// <param name="page">A girl's number, or that of an exclusive page.</param>
    public void InitPage(int page)
    {
        FindPages();
        _currentPage = Math.Max(0, Array.IndexOf(_pages, page));
        Shown = Math.Max(0, page);
        Object.Active = true;
        if (currentTime <= 0) UnloadAssets();
        LeavePictures();
        LoadFailure.Hide(Window);
        Object.Write("Dialog/Page Text", Translations.Format("everything_else_42_10", "Page {0}", _currentPage + 1));
        foreach (var name in new[] { "Previous Button", "Next Button" })
            Object.Show("Dialog/" + name, _pages.Length > 1);
        if (Shown < _girlCount) ShowGirl((Balance.GirlName)Shown);
        else ShowExclusive(Shown - _girlCount);
    }

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    protected override void OnCreated()
    {
        for (var i = 0; i < Slots.Length; i++)
        {
            var slot = i;
            Slots[i].Object.Get<Button>()?.Clicked.Add(() => InitPopup(slot));
        }
    }

    protected override void OnFrame()
    {
        if (currentTime <= 0 || Window is not { } window || window.Find("Images 1") is not { } page || window.Find("Images 2") is not { } old) return;
        var before = page.At.X;
        currentTime = Math.Max(0, currentTime - SlideSpeed * Time.Delta);
        page.At = new(startingPosition * (1 - ZestroEasings.Cubic.Out(1 - currentTime)), 0);
        old.At += new Vector2(page.At.X - before, 0);
        if (currentTime == 0) UnloadAssets();
    }

    protected override void OnDisabled()
    {
        LeavePictures();
        EndSlide();
        foreach (var slot in Slots) slot.Clear();
    }

    AlbumSlot[] SlotsOf(string page) => [.. Window?.Find(page)?.AllBelow<AlbumSlot>() ?? []];

    void FindPages()
    {
        var girls = AlbumPictures.Where(static p => p < FirstDate).Select(static p => p / PinupsOfGirl).Distinct().Order();
        var exclusive = Enumerable.Range(0, MaximumPinupCount).Where(IsPinupUnlocked).Select(static p => _girlCount + p / IMAGES_PER_PAGE).Distinct();
        _pages = [.. girls, .. exclusive];
    }

    void Turn(int way)
    {
        if (_pages.Length < 2 || Window is not { } window) return;
        EndSlide();
        for (var i = 0; i < Slots.Length; i++) OldSlots[i].Take(Slots[i]);
        startingPosition = way * Away;
        currentTime = 1;
        window.Find("Images 1")?.At = new(startingPosition, 0);
        window.Find("Images 2")?.At = Vector2.Zero;
        InitPage(_pages[(_currentPage + way + _pages.Length) % _pages.Length]);
    }

    void EndSlide()
    {
        currentTime = 0;
        Window?.Find("Images 1")?.At = Vector2.Zero;
        UnloadAssets();
    }

    void ShowGirl(Balance.GirlName name)
    {
        NameText?.Value = Translations.TranslateGirlName(name);
        ShowHeadings(true);
        for (var i = 0; i < Slots.Length; i++)
        {
            if (AlbumPictures.Contains(NumberOf(Shown, i))) Slots[i].Wait();
            else Slots[i].Lock(i < PinupsOfGirl ? ((Girl.LoveLevel)LevelsOfPinups[i]).ToFriendlyString() : Translations.TranslateDate(Dates[i - PinupsOfGirl]));
        }
        if (Girl.FindGirl(name) is { } girl) GameState.currentState?.Run(LoadAlbumAssets(girl));
    }

    void ShowExclusive(int page)
    {
        // These pages move.
        var english = page is 3 or 5 or 7 ? "Animated Pin-Ups" : "Pin-Ups";
        NameText?.Value = Translations.GetTranslation("everything_else_42_11", english);
        ShowHeadings(false);
        exclusive = [.. Enumerable.Range(page * IMAGES_PER_PAGE, IMAGES_PER_PAGE).Where(static p => HasExclusive(p) || WayTo(p) != null)];
        for (var i = 0; i < Slots.Length; i++)
        {
            if (i >= exclusive.Length) Slots[i].LeaveEmpty();
            else if (HasExclusive(exclusive[i])) Slots[i].Wait();
            else Slots[i].Lock(WayTo(exclusive[i])!);
        }
        GameState.currentState?.Run(InitMiscPage());
    }

    /// <returns>Null where nothing brings a picture.</returns>
    internal static string? WayTo(int pinup)
    {
        // Several events of a year share a name: the day tells them apart.
        if (EventOf(pinup) is { } e) return Translations.Format("album_comes_with", "Comes with\n{0},\n{1}", TaskManager.TitleOf(e), Translations.DayOf(Time.OnPlayersClock(e.StartTimeUTC)));
        var isSold = Store2.TicketBoothItems?.Any(i => i.Key == $"pinup_{pinup}") == true;
        return isSold ? Translations.GetTranslation("the_rest_ticketbooth_2", "Ticket Booth") : null;
    }

    static bool HasExclusive(int pinup) => sfwPinupNames[pinup].Length > 0 && IsPinupUnlocked(pinup);

    void ShowHeadings(bool shown)
    {
        foreach (var name in new[] { "Memories", "Dates" })
            Object.Show("Dialog/" + name, shown);
    }
}
