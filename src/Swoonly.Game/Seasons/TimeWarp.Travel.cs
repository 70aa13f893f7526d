namespace Swoonly.Game;

/// <summary>The jump into another era begins the season anew, only faster and with one more girl.</summary>
public sealed partial class TimeWarp
{
    static readonly string[] LeftBehind = ["GameStateHobbies", "GirlsUnlocked", "GameStateMoney", "GameStateDate"];

    public void SwitchTimeline(int timeline)
    {
        if (timeline == Era || GameState.currentState is not { } state) return;
        // After the reset below these lists are empty.
        var girls = state.Object.Find("Girls/Girl List/Scroll View")?.AllBelow<Girl>() ?? [];
        Hobby2[] hobbies = [.. state.Rows<Hobby2>("Hobbies")];
        Job2[] jobs = [.. state.Rows<Job2>("Jobs")];
        var crystals = Math.Max(0, Crystals - CrystalsPerLevel[Math.Clamp(timeline - 1, 0, CrystalsPerLevel.Length - 1)]);

        state.StoreState(force: true);
        state.PrepareReset();
        PlayerPrefs.SetInt("GameStateTimeline", Math.Min(timeline, CrystalsPerLevel.Length - 1));
        PlayerPrefs.SetInt("GameStateTimeCrystalCount", crystals);
        foreach (var key in LeftBehind) PlayerPrefs.DeleteKey(key);
        for (var i = 0; i < Skills.SkillLevel.Length; i++) PlayerPrefs.DeleteKey($"Skill{i}");
        foreach (var girl in girls) girl.ClearState(keepClothing: true);
        foreach (var hobby in hobbies) hobby.ClearState(keepGilding: true);
        foreach (var job in jobs) job.ClearState(keepGilding: true);
        Meet(girls, timeline + 1);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack)) PlayerPrefs.SetString("GameStateMoney", StarterGift.Season.Money.ToString(CultureInfo.InvariantCulture));
        PlayerPrefs.Save();
        Portal.Open();
    }

    /// <summary>For the developer panel, which may also go back.</summary>
    public void DebugTimeLineSwitch(int timelineIndex)
    {
        foreach (var girl in GameState.currentState?.Object.Find("Girls/Girl List/Scroll View")?.AllBelow<Girl>() ?? [])
            PlayerPrefs.DeleteKey($"Girl{girl.GirlName.ToLowerFriendlyString()}LoveHighMark");
        PlayerPrefs.SetInt(Completed, 0);
        SwitchTimeline(timelineIndex);
    }

    /// <summary>The first girls need no introduction any more; the one after them is shown.</summary>
    static void Meet(IEnumerable<Girl> girls, int count)
    {
        PlayerPrefs.SetInt("CurrentGirl", count);
        foreach (var girl in girls.Where(g => g.Data.Id <= count)) PlayerPrefs.SetLong($"Girl{girl.SaveKey}Hearts", 1);
    }
}
