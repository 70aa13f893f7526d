namespace Swoonly.Game;

/// <summary>The two pages of the statistics screen under their tabs. It always opens with the profile.</summary>
public sealed class StatsPages : Component
{
    public SceneObject? Profile { get; set; }
    public SceneObject? Achievements { get; set; }

    /// <summary>What marks the open page's tab.</summary>
    public SceneObject? ProfileMark { get; set; }
    public SceneObject? AchievementsMark { get; set; }

    public void ShowProfile() => Show(achievements: false);
    public void ShowAchievements() => Show(achievements: true);

    protected override void OnDisabled() => ShowProfile();

    void Show(bool achievements)
    {
        Profile?.Active = !achievements;
        ProfileMark?.Active = !achievements;
        Achievements?.Active = achievements;
        AchievementsMark?.Active = achievements;
    }
}
