namespace Swoonly.Game;

/// <summary>The season's last pack: first an offer, then the four time skips that come with it.</summary>
public sealed class StrongFinish : Component
{
    // One bit for each skip that is left.
    const string SkipsLeft = "StrongFinish";
    const int Blocks = 5;

    static readonly int[] Seconds = [3600, 3600, 14400, 43200];

    SceneObject? _buttonBackground;
    SceneObject? _button;
    SceneObject? _timeSkipInventory;
    Button[] _skips = [];

    /// <summary>All that is in the pack.</summary>
    public static void Give()
    {
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + Blocks);
        foreach (var job in Job2.ActiveJobs) job.AddMultiplierSilent();
        foreach (var hobby in Hobby2.ActiveHobbies) hobby.AddMultiplierSilent();
        PlayerPrefs.SetInt(SkipsLeft, (1 << Seconds.Length) - 1);
        GameState.GetStore()?.Object.GetBelow<StrongFinish>()?.UpdateState();
    }

    public void Init()
    {
        _buttonBackground = Object.Find("Button Background");
        _button = Object.Find("Button");
        _timeSkipInventory = Object.Find("Time Skip Inventory");
        _skips = [.. (_timeSkipInventory?.Find("Layout")?.Children ?? []).Select(static skip => skip.Find<Button>("Button")!)];
    }

    public void UpdateState()
    {
        if (_skips.Length == 0) Init();
        var isOwned = KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESFinishPack);
        _buttonBackground?.Active = !isOwned;
        _button?.Active = !isOwned;
        _timeSkipInventory?.Active = isOwned;
        var left = PlayerPrefs.GetInt(SkipsLeft);
        foreach (var (i, skip) in _skips.Index())
        {
            skip.Interactable = (left & 1 << i) != 0;
            // He may have stopped working, and would use it for nothing.
            var hours = skip.Interactable ? Seconds[i] / (double)TimeSpan.SecondsPerHour : 0;
            skip.Object.Parent!.Write("Gain", () => hours > 0 ? Job2.GainIn(hours) : "");
            skip.Object.Write("Price", () => skip.Interactable ? Translations.GetTranslation("text_use_now", "Use Now") : Translations.GetTranslation("text_used", "Used"));
        }
    }

    public void UseSkip(int i)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(i);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(i, Seconds.Length);
        var left = PlayerPrefs.GetInt(SkipsLeft);
        if ((left & 1 << i) != 0)
        {
            PlayerPrefs.SetInt(SkipsLeft, left & ~(1 << i));
            GameState.currentState?.UpdateOfflineProgress(Seconds[i], Seconds[i], OfflineProgress.ProgressReason.Timeskip);
            // What was earned and the skip that it cost are saved together.
            GameState.currentState?.QueueQuickSave();
        }
        UpdateState();
    }

    protected override void OnCreated()
    {
        if (_skips.Length == 0) Init();
        foreach (var (i, skip) in _skips.Index()) skip.Rebind(() => UseSkip(i));
    }

    protected override void OnEnabled() => UpdateState();
}
