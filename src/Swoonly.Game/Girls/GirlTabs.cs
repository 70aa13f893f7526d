namespace Swoonly.Game;

/// <summary>The menu that chooses a group of the girl list.</summary>
public sealed class GirlTabs : Component
{
    public void Core() => GameState.GetGirlScreen()?.SetCoreGirlsVisible();
    public void Events() => GameState.GetGirlScreen()?.SetEventGirlsVisible();
    public void Store() => GameState.GetGirlScreen()?.SetDlcGirlsVisible();
    public void Phone() => GameState.GetGirlScreen()?.SetPhoneFlingGirlsVisible();
}
