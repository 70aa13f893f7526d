namespace Swoonly.Game;

/// <summary>The four groups of the list, and its order.</summary>
public sealed partial class Girls
{
    enum Tab { Core, Event, Dlc, Phone }

    const string NewsKey = "GirlsNotSeen";

    static readonly string[] TabButtons = ["CoreGirls", "EventGirls", "DLCGirls", "Phone Flings"];

    /// <summary>The phone girls share theirs with the store girls.</summary>
    readonly float[] scrollValues = new float[3];

    HashSet<Balance.GirlName>? news;
    Tab? openTab;

    /// <summary>Who has come and was not looked at yet, those of yesterday included.</summary>
    HashSet<Balance.GirlName> News => news ??= [.. Enum.GetValues<Balance.GirlName>().IntersectBy(PlayerPrefs.GetString(NewsKey).Split(','), static girl => $"{(int)girl}")];

    /// <summary>Everybody on the list, met or not.</summary>
    internal IEnumerable<Girl> Rows => (Object.Find("Girl List/Scroll View/Viewport/Content Panel")?.Children ?? []).Select(static r => r.Get<Girl>()).OfType<Girl>();

    ScrollView? List => Object.Find<ScrollView>("Girl List/Scroll View");

    /// <summary>The group that is open isn't opened again for its mark.</summary>
    public void ChooseGroup()
    {
        ShowNewcomer();
        Popup.Show("Girl Tabs Popup");
    }

    public void SetCoreGirlsVisible() => Open(Tab.Core);
    public void SetEventGirlsVisible() => Open(Tab.Event);
    public void SetDlcGirlsVisible() => Open(Tab.Dlc);
    public void SetPhoneFlingGirlsVisible() => Open(Tab.Phone);

    public void ShowGroupOf(Girl girl)
    {
        if (TabOf(girl.GirlName) != openTab) Open(TabOf(girl.GirlName));
    }

    void Open(Tab tab)
    {
        if (List is { } list && openTab is { } before) scrollValues[Slot(before)] = list.Scrolled.X;
        var isFirst = openTab == null;
        openTab = tab;
        foreach (var girl in Rows)
            if (girl.GirlName != Balance.GirlName.Velvora) girl.Object.Active = Universe.PES || TabOf(girl.GirlName) == tab;
        for (var i = 0; i < TabButtons.Length; i++)
        {
            TabButton((Tab)i)?.Get<Button>()?.Interactable = (Tab)i != tab;
            TabButton((Tab)i).Show("Chosen", (Tab)i == tab);
        }
        Popup.Show("Girl Tabs Popup", false);
        // The rows that are shown now have no places before the next frame.
        GameState.currentState?.Run(RestoreScrollNextFrame(scrollValues[Slot(tab)], isFirst));
    }

    static Tab TabOf(Balance.GirlName girl)
    {
        if (Girl.IsDlcGirl(girl)) return Tab.Dlc;
        if (Girl.IsCoreGirl(girl) && girl != Balance.GirlName.Vedova) return Tab.Core;
        return Girl.IsPhoneGirl(girl) ? Tab.Phone : Tab.Event;
    }

    static int Slot(Tab tab) => Math.Min((int)tab, (int)Tab.Dlc);
    static SceneObject? TabButton(Tab tab) => GameState.currentState?.Object.Find($"Popups/Girl Tabs Popup/Dialog/{TabButtons[(int)tab]}");

    IEnumerator RestoreScrollNextFrame(float value, bool isFirst)
    {
        yield return null;
        List?.Scrolled = new Vector2(value, 0);
        if (!isFirst) ShowNewcomer();
        // Whoever was shown last is in sight again.
        else if (CurrentGirl is { } girl) List?.Show(girl.Object, ListMargin);
    }

    /// <summary>The mark says in which group somebody is new, and a group can be ten times as wide as the window.</summary>
    void ShowNewcomer()
    {
        if (Rows.FirstOrDefault(girl => girl.Object.Active && News.Contains(girl.GirlName)) is { } girl) List?.Show(girl.Object, ListMargin);
    }

    /// <summary>In the group of whoever came last.</summary>
    internal void ShowNewcomers()
    {
        if (!Universe.PES && Unlocked().LastOrDefault(girl => News.Contains(girl.GirlName)) is { } girl) ShowGroupOf(girl);
        ShowNewcomer();
    }

    void AddNotificationToGirlTab(Girl unlockedGirl)
    {
        if (!Object.Active) GameState.currentState?.Object.Show("Bottom UI/GirlsBTN/Notification", true);
        News.Add(unlockedGirl.GirlName);
        KeepNews();
    }

    /// <summary>However she came to be shown.</summary>
    void ForgetNews(Girl girl)
    {
        if (News.Remove(girl.GirlName)) KeepNews();
    }

    void KeepNews()
    {
        PlayerPrefs.SetString(NewsKey, string.Join(',', News.Select(static girl => (int)girl)));
        ShowNews();
    }

    /// <summary>From the button to her card.</summary>
    void ShowNews()
    {
        foreach (var girl in Rows) girl.Object.Show("Notification", News.Contains(girl.GirlName));
        Object.Show("Girl List/GirlTabsButton/Alert", News.Count > 0);
        for (var i = 0; i < TabButtons.Length; i++) TabButton((Tab)i).Show("Alert", News.Any(girl => TabOf(girl) == (Tab)i));
    }

    public void SortGirls()
    {
        foreach (var model in Universe.Girls.Values.Order()) Universe.GirlList.GetValueOrDefault(model.Id)?.Object.MoveToTop();
    }
}
