namespace Swoonly.Game;

/// <summary>The bars: money and diamonds above, badges and buttons below.</summary>
public sealed partial class GameState
{
    bool cellphoneUnlocked;

    public int TimeCrystals { get; private set; }

    public static void ShowJobsNotification()
    {
        if (IntroScreen.TutorialState >= IntroScreen.State.JobsActive) Badge("JobsBTN", true);
    }

    public static void ShowHobbyNotification()
    {
        if (IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive) Badge("HobbyBTN", true);
    }

    public static void ShowTimeWarpNotification()
    {
        if (IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive) Badge("TimeWarpBTN", true);
    }

    public static void ShowStoreNotification() => Badge("StoreBTN", true);

    public static void HideJobsNotification() => Badge("JobsBTN", false);
    public static void HideStoreNotification() => Badge("StoreBTN", false);
    public static void HideHobbyNotification() => Badge("HobbyBTN", false);
    public static void HideTimeWarpNotification() => Badge("TimeWarpBTN", false);
    public static void HideGirlNotification() => Badge("GirlsBTN", false);

    static void Badge(string button, bool shown)
    {
        if (!inInit) currentState?.BottomUI.Show($"{button}/Notification", shown);
    }

    /// <summary>Shows the phone once somebody has written, or was bought and waits for a chat: its list says what that takes. It never goes away again.</summary>
    public void CheckCellphoneUnlock()
    {
        if (Universe.PES) return;
        cellphoneUnlocked |= Universe.CellphoneGirls.Keys.Any(static id => Game.Cellphone.IsUnlocked(id) || Game.Cellphone.IsVisible(id) || Girl.WaitingOnFlingCompletion(PhoneModel.GirlOf(id)));
        if (cellphoneUnlocked) Object.Show("Bottom UI/FlingsBTN", true);
    }

    public void SetNavigationButtonState(bool enabled)
    {
        foreach (var button in Object.Find("Bottom UI")?.Children ?? [])
            button.Get<Button>()?.Enabled = enabled;
    }

    public void AddTimeCrystal() => SetTimeCrystals(TimeCrystals + 1);

    public void SetTimeCrystals(int timeCrystalCount)
    {
        TimeCrystals = timeCrystalCount;
        TimeWarp.StoreCrystals(timeCrystalCount);
        if (timeCrystalCount < TimeWarp.CrystalsPerLevel[Math.Min(Timeline.Value, TimeWarp.CrystalsPerLevel.Length - 1)] || PlayerPrefs.GetInt("GameStateTimelineComplete") == 1) return;
        TimeWarp.ShowTutorial("PreReset");
        ShowTimeWarpNotification();
    }

    /// <summary>Written as prices are: what can be afforded is seen at a glance.</summary>
    void ShowMoney(double cash) => MoneyText?.Value = NumberFormatter.ToPrefixedNumber(cash, shortHand: true);

    void ShowDiamonds(int _) => DiamondText?.Value = Translations.Number(PlayerResources.Diamonds);
}
