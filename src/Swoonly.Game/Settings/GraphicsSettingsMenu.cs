namespace Swoonly.Game;

/// <summary>Resolution, window and quality, with the frames a second beside them.</summary>
public sealed class GraphicsSettingsMenu : Component
{
    const string PREFS_QUALITY_KEY = "settings.graphics.quality";
    const string PREFS_VSYNC_KEY = "settings.graphics.vsync";

    /// <summary>How much is seen of what can't be chosen.</summary>
    const float Resting = 0.45f;

    /// <summary>They belong to the screen, not to the game that is played on it.</summary>
    internal static string[] Choices => [PREFS_QUALITY_KEY, PREFS_VSYNC_KEY];

    // A player who chose the whole screen must find the way back.
    static readonly (string Name, WindowMode Mode)[] s_availableWindowModes = [("Fullscreen", Swoonly.Engine.WindowMode.FullScreen), ("Window", Swoonly.Engine.WindowMode.Window)];

    static readonly string[] s_switch = ["On", "Off"];

    WindowMode window;
    (int Width, int Height)[] s_availableResolutions = [];
    int[] s_availableRefreshRates = [];

    /// <summary>Readings a second.</summary>
    public int MaxFpsUpdateRate { get; set; } = 2;
    public Text? FpsText { get; set; }
    public DropDown ResolutionDropdown { get; set; } = null!;
    public DropDown RefreshDropdown { get; set; } = null!;
    public DropDown WindowModeDropdown { get; set; } = null!;
    public DropDown QualityDropdown { get; set; } = null!;

    /// <summary>On, off.</summary>
    public DropDown VSyncDropdown { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;
    public Button OkButton { get; set; } = null!;
    public Button ResetButton { get; set; } = null!;

    protected override void OnCreated()
    {
        CancelButton.Clicked.Add(OnCancel);
        OkButton.Clicked.Add(OnSave);
        ResetButton.Clicked.Add(OnReset);
        WindowModeDropdown.Changed.Add(_ => OfferModes());
        Translations.CurrentLanguage.AddLateListener(NameChoices);
    }

    void NameChoices(int language)
    {
        Fill(WindowModeDropdown, s_availableWindowModes.Select(static m => Named(m.Name)));
        Fill(QualityDropdown, Screen.Qualities.Select(Named));
        Fill(VSyncDropdown, s_switch.Select(Named));
        foreach (var list in new[] { WindowModeDropdown, QualityDropdown, VSyncDropdown }) list.SetQuietly(list.Selected);
    }

    /// <summary>What was chosen in an earlier run counts from the start. Who never chose keeps what the program begins with.</summary>
    public static void ApplyChoices()
    {
        Screen.Quality = PlayerPrefs.GetInt(PREFS_QUALITY_KEY, Screen.Quality, ignorePes: true);
        Screen.VSync = PlayerPrefs.GetInt(PREFS_VSYNC_KEY, 1, ignorePes: true) > 0;
    }

    protected override void OnEnabled()
    {
        NameChoices(0);
        // A screen may be in a mode that it doesn't list.
        DisplayMode[] modes = [Screen.Mode, .. Screen.Modes];
        s_availableResolutions = [.. modes.Select(static m => (m.Width, m.Height)).Distinct()];
        s_availableRefreshRates = [.. modes.Select(static m => m.Rate).Distinct()];
        Fill(ResolutionDropdown, s_availableResolutions.Select(static r => $"{r.Width}x{r.Height}"));
        Fill(RefreshDropdown, s_availableRefreshRates.Select(static r => $"{r}Hz"));
        OnReset();
        Screen.IsMeasured = true;
        Run(CountFrames());
    }

    protected override void OnDisabled() => Screen.IsMeasured = false;

    public void OnCancel() => Object.Active = false;

    public void OnReset()
    {
        var mode = Screen.Mode;
        ResolutionDropdown.SetQuietly(Array.IndexOf(s_availableResolutions, (mode.Width, mode.Height)));
        RefreshDropdown.SetQuietly(Array.IndexOf(s_availableRefreshRates, mode.Rate));
        QualityDropdown.SetQuietly(Screen.Quality);
        VSyncDropdown.SetQuietly(Screen.VSync ? 0 : 1);
        ShowWindow();
    }

    /// <summary>F11 works here, too, and OK must not take it back.</summary>
    protected override void OnFrame()
    {
        if (window != Screen.Window) ShowWindow();
    }

    void ShowWindow()
    {
        window = Screen.Window;
        WindowModeDropdown.SetQuietly(Array.FindIndex(s_availableWindowModes, m => m.Mode == window));
        OfferModes();
    }

    WindowMode ChosenWindow => Chosen([.. s_availableWindowModes.Select(static m => m.Mode)], WindowModeDropdown, Screen.Window);

    /// <summary>A window has the size that the player gives it with the mouse.</summary>
    void OfferModes()
    {
        foreach (var list in new[] { ResolutionDropdown, RefreshDropdown })
        {
            list.Interactable = ChosenWindow == Swoonly.Engine.WindowMode.FullScreen && list.Options.Count > 1;
            list.Label?.Alpha = list.Interactable ? 1 : Resting;
            list.Object.Show("Sign", list.Interactable);
        }
    }

    /// <summary>A list in which nothing is chosen changes nothing.</summary>
    public void OnSave()
    {
        if (ChosenWindow == Swoonly.Engine.WindowMode.FullScreen)
        {
            var mode = Screen.Mode;
            var (width, height) = Chosen(s_availableResolutions, ResolutionDropdown, (mode.Width, mode.Height));
            Screen.Mode = new(width, height, Chosen(s_availableRefreshRates, RefreshDropdown, mode.Rate));
        }
        Screen.Window = ChosenWindow;
        Screen.Quality = QualityDropdown.Selected;
        Screen.VSync = VSyncDropdown.Selected == 0;
        PlayerPrefs.SetInt(PREFS_QUALITY_KEY, Screen.Quality, ignorePes: true);
        PlayerPrefs.SetInt(PREFS_VSYNC_KEY, Screen.VSync ? 1 : 0, ignorePes: true);
        PlayerPrefs.Save();
        Object.Active = false;
    }

    IEnumerator CountFrames()
    {
        var shown = 0;
        var (frame, time) = (Time.Frame, Time.RealSinceStart);
        while (true)
        {
            var passed = Time.RealSinceStart - time;
            var rate = passed <= 0 ? shown : (int)Math.Round((Time.Frame - frame) / passed);
            (frame, time) = (Time.Frame, Time.RealSinceStart);
            if (rate != shown) FpsText?.Value = $"{rate} FPS";
            shown = rate;
            yield return Wait.RealSeconds(1f / MaxFpsUpdateRate);
        }
    }

    static string Named(string choice) => Translations.GetTranslation("display_" + choice.ToLowerInvariant(), choice);

    static T Chosen<T>(T[] all, DropDown list, T otherwise) => list.Selected >= 0 && list.Selected < all.Length ? all[list.Selected] : otherwise;

    static void Fill(DropDown list, IEnumerable<string> options)
    {
        list.Options = [.. options];
        list.Interactable = list.Options.Count > 1;
    }
}
