namespace Swoonly.Game;

/// <summary>The vote between two girls, in the weeks in which there is one.</summary>
public sealed partial class GameState
{
    void ShowVote(DatesData? dates)
    {
        Object.Find<VoteBetween2Button>("Girls/HUD Container/PES 0/Vote Between 2")?.Init(dates ?? new());
        if (dates == null) return;
        // The button takes their place or gives it back.
        foreach (var path in new[] { "Girls/Sale/Button", "Top UI/Starter Pack/Button" })
            Object.Find(path)?.At = Vector2.Zero;
    }
}
