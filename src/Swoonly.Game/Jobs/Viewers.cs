namespace Swoonly.Game;

/// <summary>What the pictures above the jobs and above the hobbies have in common.</summary>
static class Viewers
{
    public static (Sprite? One, Sprite? Other) Frames(string name)
    {
        var bundle = Universe.AvatarBundles.FirstOrDefault(b => b.Load<Sprite>(name) != null);
        return (bundle?.Load<Sprite>(name), bundle?.Load<Sprite>(name + "1"));
    }

    public static void ShowGilding(SceneObject panel, string viewer, string overlay, Button? offer, bool isGilded)
    {
        var isShown = offer != null;
        panel.Show($"{viewer}/Gilding FYI", isShown);
        panel.Find<GildingSign>($"{viewer}/Gilding FYI")?.Offer = offer;
        panel.Show($"{viewer}/{overlay}", isShown);
        panel.Show($"{viewer}/{overlay}/Image/Diamond", isGilded);
    }
}
