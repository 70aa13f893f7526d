namespace Swoonly.Game;

/// <summary>The phone platform's achievements; nobody is signed in on a computer.</summary>
public sealed partial class MobileAchievements : Component
{
    public static bool IsSignedIn => false;
    public void Init() { }
    public void OnAchievementsLoaded(string json) { }
    public void CheckAchievements() { }
    public void ShowAchievements() { }
}
