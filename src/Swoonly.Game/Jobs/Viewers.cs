namespace Swoonly.Game;

/// <summary>What the pictures above the jobs and above the hobbies have in common.</summary>
static class Viewers
{
    public static void ShowGilding(SceneObject panel, string viewer, string overlay, bool isShown, bool isGilded)
    {
        panel.Show($"{viewer}/Gilding FYI", isShown);
        panel.Show($"{viewer}/{overlay}", isShown);
        panel.Show($"{viewer}/{overlay}/Image/Diamond", isGilded);
    }
}
