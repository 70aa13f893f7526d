namespace Swoonly.Game;

/// <summary>The jump into another era begins the season anew, only faster and with one more girl.</summary>
public sealed partial class TimeWarp
{
    public void SwitchTimeline(int timeline)
    {
        if (timeline == Era || GameState.currentState is not { } state) return;
        var crystals = Math.Max(0, Crystals - CrystalsPerLevel[Math.Clamp(timeline - 1, 0, CrystalsPerLevel.Length - 1)]);

        state.EndRun();
        GameState.StoreDate(null);
        PlayerPrefs.SetInt("GameStateTimeline", Math.Min(timeline, CrystalsPerLevel.Length - 1));
        StoreCrystals(crystals);
        Meet(timeline + 1);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack)) GameState.StoreMoney(StarterGift.Season.Money);
        PlayerPrefs.Save();
        Portal.Open();
    }

    /// <summary>For the developer panel, which may also go back.</summary>
    public void DebugTimeLineSwitch(int timelineIndex)
    {
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>()) girl.ForgetCrystals();
        PlayerPrefs.SetInt(Completed, 0);
        SwitchTimeline(timelineIndex);
    }

    /// <summary>The first girls need no introduction any more; the one after them is shown.</summary>
    static void Meet(int count)
    {
        Girls.RememberShown(count + 1);
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(g => g.Data.Id <= count)) girl.StoreMet();
    }
}
