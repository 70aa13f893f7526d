namespace Swoonly.Game;

/// <summary>Achievements of the phone platform's games service.</summary>
public sealed partial class GameState
{
    MobileAchievements? platformAchievements;

    public void InitAchievements()
    {
        if (platformAchievements != null) return;
        try
        {
            platformAchievements = Scenes.Lasting<MobileAchievements>("Mobile Achievements");
            platformAchievements.Init();
        }
        catch (Exception e)
        {
            // The game has achievements of its own and starts without those.
            Utilities.SendAnalytic(Utilities.AnalyticType.Exception, $"InitAchievements {e.Message}");
            Log.Exception(e);
        }
    }

    public void OnAchievementsLoaded(string achievementsJson) => platformAchievements?.OnAchievementsLoaded(achievementsJson);
    public void OnAchievementsLoadedError(string error) => Log.Error($"Error loading achievements: {error}");

    public void CheckAchievements()
    {
        if (MobileAchievements.IsSignedIn) platformAchievements?.CheckAchievements();
    }

    public void ShowAchievements() => platformAchievements?.ShowAchievements();

    public void CheckUpdateMobileButtons()
    {
        // Buttons that could never do anything are not shown.
        Object.Show("Popups/More/More Panel/Link Account", GooglePlayWrapper.Platform != null);
        Object.Show("Popups/More/More Panel/Show Achievements", MobileAchievements.IsSignedIn);
        Utilities.CheckConnection(() => DoUpdateMobileButtons(true), () => DoUpdateMobileButtons(false));
    }

    public void DoUpdateMobileButtons(bool isConnected) => UpdateShowAchievementsButton(isConnected);

    public void UpdateShowAchievementsButton(bool isConnected)
    {
        if (Exists && Object.Find<Button>("Popups/More/More Panel/Show Achievements") is { } button)
            button.Interactable = isConnected && MobileAchievements.IsSignedIn;
    }
}
