namespace Swoonly.Engine;

/// <summary>What only a real window can do.</summary>
interface IPlatform
{
    string Clipboard { get; set; }
    bool OpenLink(string url);

    IReadOnlyList<DisplayMode> Modes { get; }

    /// <summary>Of the display. What is set here counts in full screen.</summary>
    DisplayMode Mode { get; set; }
    WindowMode Window { get; set; }

    /// <summary>Shows the on-screen keyboard of a tablet and composes letters, while a field has the caret.</summary>
    void TakeText(bool wanted);

    void UseVSync(bool wanted);

    /// <summary>The pointer is a hand over what can be pressed.</summary>
    void ShowHand(bool wanted);
    void Vibrate();

    /// <summary>Shows the window above all others. May be called from any thread.</summary>
    void ComeForward();

    /// <summary>Lights up the program's button among those of other windows, until the player looks. May be called from any thread.</summary>
    void Beckon();

    /// <summary>Ends the program as a player does. May be called from any thread.</summary>
    void Close();
}

/// <summary>Tests and programs without a window.</summary>
sealed class HeadlessPlatform : IPlatform
{
    public List<string> OpenedLinks { get; } = [];
    public int Vibrations { get; private set; }
    public bool WasClosed { get; private set; }

    public string Clipboard { get; set; } = "";
    public IReadOnlyList<DisplayMode> Modes { get; } = [new(1080, 1920, 60), new(1080, 1920, 30), new(540, 960, 60)];

    public DisplayMode Mode
    {
        get => Window == WindowMode.FullScreen ? field : Modes[0];
        set;
    } = new(1080, 1920, 60);
    public WindowMode Window { get; set; }

    public bool OpenLink(string url)
    {
        OpenedLinks.Add(url);
        return true;
    }

    public void TakeText(bool wanted) { }
    public void UseVSync(bool wanted) { }
    public void ShowHand(bool wanted) { }
    public void Vibrate() => Vibrations++;
    public void ComeForward() { }
    public void Beckon() { }
    public void Close() => WasClosed = true;
}
