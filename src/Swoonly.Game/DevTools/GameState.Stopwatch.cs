namespace Swoonly.Game;

/// <summary>The stopwatch of test devices.</summary>
public sealed partial class GameState
{
    const string Counting = "DO-NOT-BACKUPDebugCheatStartCounting";
    const string Elapsed = "DO-NOT-BACKUPDebugCheatElapsedTime";
    const string BoostedElapsed = "DO-NOT-BACKUPDebugCheatBoostedElapsedTime";
    const string SpeedSlider = "DO-NOT-BACKUPDebugCheatTimeScaleSlider";

    float UpdateStopwatch(float elapsed)
    {
        if (!KorvaneIntegration.IsTestDevice) return elapsed;
        var factor = Math.Max(1, (Object.Find<ValueSlider>("Top UI/Elapsed Time/Slider")?.Value ?? 0) * 10);
        if (Universe.PES) elapsed *= factor;
        if (!startCounting) return elapsed;
        elapsedTime += elapsed;
        boostedElapsedTime += elapsed * Speed;
        Object.Find<Text>("Top UI/Elapsed Time")?.Value = $"in-game: {Utilities.CreateCountdownPostFix(TimeSpan.FromSeconds(elapsedTime))}\nboosted: {Utilities.CreateCountdownPostFix(TimeSpan.FromSeconds(boostedElapsedTime))}\ntimeScale: {factor}";
        return elapsed;
    }

    /// <summary>Only seasons have it: there a tester may also turn the time faster.</summary>
    void WireStopwatch()
    {
        if (!KorvaneIntegration.IsTestDevice) return;
        Object.Show("Top UI/Elapsed Time", true);
        Object.Find<Button>("Top UI/Elapsed Time/Button").Rebind(() =>
        {
            startCounting = true;
            QueueSave();
        });
        if (Object.Find<ValueSlider>("Top UI/Elapsed Time/Slider") is not { } slider) return;
        slider.Changed.Clear();
        slider.Value = PlayerPrefs.GetFloat(SpeedSlider, slider.Value);
        slider.Changed.Add(value =>
        {
            PlayerPrefs.SetFloat(SpeedSlider, value);
            QueueSave();
        });
    }

    void StoreStopwatch()
    {
        PlayerPrefs.SetInt(Counting, startCounting ? 1 : 0);
        PlayerPrefs.SetFloat(Elapsed, elapsedTime);
        PlayerPrefs.SetFloat(BoostedElapsed, boostedElapsedTime);
    }

    static void ForgetStopwatch()
    {
        foreach (var key in new[] { Counting, Elapsed, BoostedElapsed, SpeedSlider }) PlayerPrefs.DeleteKey(key);
    }

    void LoadStopwatch()
    {
        var isUsed = KorvaneIntegration.IsTestDevice && Universe.PES;
        startCounting = isUsed && PlayerPrefs.GetInt(Counting) == 1;
        elapsedTime = isUsed ? PlayerPrefs.GetFloat(Elapsed) : 0;
        boostedElapsedTime = isUsed ? PlayerPrefs.GetFloat(BoostedElapsed) : 0;
        if (startCounting) Object.Show("Top UI/Elapsed Time", true);
    }
}
