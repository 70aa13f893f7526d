using System.Text;

namespace Swoonly.Game;

/// <summary>Plays through an event the way a tester would: presses the real buttons, travels from day to day, and reports.</summary>
public sealed class LteTest : Component
{
    const string Task = "Task System/Dialog/Tasks/Layout/Task 1/Description";
    const string Missed = "Task System/Dialog/Miss Reward/Purchase Last Event";
    const string MissedPay = "Task System/Confirm Previous Purchase/Dialog/Pay Button";
    const string PurchaseNow = "Task System/Dialog/Rewards/Purchase Now";
    const string PurchasePay = "Popups/Confirm Purchase/Dialog/Pay Button";
    const string Accept = "Popups/Affection Milestone/Accept Button";

    // Seconds.
    const float Step = 0.1f;

    /// <summary>The panel looks at the clock once a second.</summary>
    const float PanelTick = 1.2f;
    const float LongestWait = 5;
    const float ReportStays = 100;

    readonly StringBuilder _output = new();
    EventData? _eventData;
    string _testType = "All Tokens";
    bool _testResult = true;
    double _startTime;
    int _startDiamonds;

    /// <summary>−1 when the price could not be read.</summary>
    int _cost;

    static DebugCanvasController? Debug => DebugCanvasController.Current;
    static TaskManager Events => GameState.GetTaskSystem()!;

    public void TestCheckCompleted() => Run(RunTest(partialRun: false, missedLastEvent: false));
    public void TestPartialRun() => Run(RunTest(partialRun: true, missedLastEvent: false));
    public void TestMissedLastEvent() => Run(RunTest(partialRun: false, missedLastEvent: true));

    IEnumerator RunTest(bool partialRun, bool missedLastEvent)
    {
        if (Debug == null) Log.Error("[LTE TESTS] Unable to locate DebugCanvasController");
        _testType = partialRun ? "Some Tokens" : missedLastEvent ? "Missed Last Event" : _testType;
        (_startDiamonds, _startTime, _eventData) = (PlayerResources.Diamonds, Time.RealSinceStart, Events.CurrentEvent);
        if (_eventData == null || Events.CurrentDay > 0) Fail("Please start the test at first LTE day");
        else yield return Play(partialRun, missedLastEvent);
        ShowReport();
    }

    IEnumerator Play(bool partialRun, bool missedLastEvent)
    {
        PanelScript.Current!.ClickLTE();
        yield return null;
        var days = _eventData!.EventDuration.TotalDays * (partialRun ? 0.5 : 1) + (missedLastEvent ? 1 : 0);
        for (var i = 0; i < days && _testResult; i++)
        {
            var isSkipped = missedLastEvent && (days - 1) * 0.5 > i;
            if (!isSkipped) yield return PlayDay();
            if (_testResult && (isSkipped || days > i + 1)) yield return NextDay();
        }
        if (_testResult && partialRun) yield return Buy(PurchaseNow, PurchasePay, "Purchase Dialog.");
        if (!_testResult || !missedLastEvent) yield break;
        if (GameState.FindChild(Missed) is { IsShown: true }) yield return Buy(Missed, MissedPay, "Confirm Previous Purchase Dialog..");
        else Fail("Test failed:\nMissed Reward Buyout button is not present.\n\nIs the previous event already Claimed?");
    }

    IEnumerator PlayDay()
    {
        Press(Task);
        // The tester may have travelled on, to a day without tasks.
        yield return WaitWhile(static () => Events.EventTasks.ElementAtOrDefault(3 * Events.CurrentDay) is not { DateStart: not 0 }, "Claim.");
        // Nobody waits for hours in a test.
        Events.AdSkipTask(0, 24 * 60);
        yield return WaitWhile(static () => !Reads("limited_time_events_24_0", "Claim!"), "Claim.");
        if (!_testResult) yield break;
        Press(Task);
        yield return WaitWhile(static () => !IsShown(Accept), "Affection Dialog.");
        Press(Accept);
        yield return Wait.Seconds(Step);
    }

    IEnumerator NextDay()
    {
        var today = Utilities.ServerTimeWithOffset.Day;
        Debug?.NextLTEDay();
        yield return WaitWhile(() => Utilities.ServerTimeWithOffset.Day == today, "new LTE Day.");
        yield return Wait.Seconds(PanelTick);
    }

    IEnumerator Buy(string button, string pay, string question)
    {
        var price = GameState.FindChild<Text>(button + "/Cost")?.Value;
        _cost = int.TryParse(price, CultureInfo.InvariantCulture, out var cost) ? cost : -1;
        Press(button);
        yield return WaitWhile(() => !IsShown(pay), question);
        if (!_testResult) yield break;
        Press(pay);
        yield return WaitWhile(static () => !IsShown(Accept), "Affection Dialog.");
        Press(Accept);
    }

    IEnumerator WaitWhile(Func<bool> condition, string awaited)
    {
        for (var time = 0f; _testResult && condition(); time += Time.Delta)
        {
            if (time > LongestWait)
            {
                Fail("Test failed:\n Timed out waiting for " + awaited);
                yield break;
            }
            yield return null;
        }
    }

    void Fail(string reason)
    {
        _output.AppendLine(reason);
        _testResult = false;
    }

    void ShowReport()
    {
        var duration = (Time.RealSinceStart - _startTime).ToString("0.##", CultureInfo.InvariantCulture);
        if (_testResult && !TaskManager.HasEquivalent(_eventData!.EventID)) Fail("Test succeeded but LTE code could not be checked...");
        KorvaneClient.GetUserData(new() { Keys = [KorvaneIntegration.LteKey] }, reply =>
        {
            _output.AppendLine("  <b>Local Lte:</b> " + PlayerPrefs.GetString("CompletedEvents", ignorePes: true));
            _output.AppendLine("<b>Remote Lte:</b> " + (reply.Succeeded ? reply.Data?.GetValueOrDefault(KorvaneIntegration.LteKey) : ""));
            if (_cost > 0)
                _output.AppendLine().AppendLine($"<b>Cost:</b> {_cost}").AppendLine($"<b>Diamonds before:</b> {_startDiamonds}").AppendLine($"<b>Diamonds after:</b> {PlayerResources.Diamonds}")
                    .AppendLine($"Diamond cost {(PlayerResources.Diamonds == _startDiamonds - _cost ? "is a match!" : "is NOT a match.")}");
            else if (_cost < 0) _output.AppendLine("Something went wrong when parsing the cost.");
            _output.AppendLine().Append($"<b>Test Duration:</b> {duration} seconds.");
            Debug?.EnablePanel();
            Debug?.ShowTemporaryPopup($"LTE {_testType} Test: {(_testResult ? "Success!" : "Failed!")}", _output.ToString(), ReportStays);
            Log.Info("QNL Test output:\n" + _output);
            if (Object.Exists) Object.Destroy();
        });
    }

    static void Press(string path) => GameState.FindChild<Button>(path)?.Press();
    static bool IsShown(string path) => GameState.FindChild(path) is { IsShown: true };
    static bool Reads(string key, string english) => GameState.FindChild<Text>(Task + "/Start")?.Value == Translations.GetTranslation(key, english);
}
