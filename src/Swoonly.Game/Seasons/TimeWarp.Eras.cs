namespace Swoonly.Game;

/// <summary>How the eras are drawn.</summary>
public sealed partial class TimeWarp
{
    public void UpdateUI()
    {
        GameState.HideTimeWarpNotification();
        for (var i = 0; i < CrystalsPerLevel.Length; i++)
            SetTimeLineState(i, i < Era || isTimewarpComplete ? TimelineState.Complete : i == Era ? TimelineState.Active : TimelineState.Locked);
        var multiplier = GetMultiplier();
        var current = Math.Clamp(Era, 0, CrystalsPerLevel.Length - 1);
        var row = RowOf(current);
        TimelineImage?.Sprite = row?.Find<Image>("Icon")?.Sprite;
        if (IsRunning) Run(ScrollAfterLayout(row));
        CurrentTimeline?.Value = Translations.Format("the_rest_timewarp_ui_1", "Current Timeline: {0} \nReset Boost: x{1}", Translations.GetTimelineTranslation(current), multiplier);
        Inventory?.Value = $"x{Crystals}";
    }

    public void SetTimeLineState(int timelineIndex, TimelineState state)
    {
        if (RowOf(timelineIndex) is not { } row) return;
        var cost = CrystalsPerLevel[timelineIndex];
        var shown = state switch
        {
            TimelineState.Locked => 0,
            TimelineState.Complete => cost,
            _ => Math.Min(Crystals, cost),
        };
        var isOpen = state == TimelineState.Active && Crystals >= cost;
        row.Write("Reset Icon/Text", $"x{s_multipliers[timelineIndex]}");
        row.Write("Progress/Amount", $"{shown} / {cost}");
        row.Find<Image>("Progress/Fill")?.Fill = shown / (float)cost;
        row.Find<Button>("Button")?.Interactable = isOpen;
        row.Show("Button/Notification", isOpen && !isTimewarpComplete);
        row.Show("Locked", state == TimelineState.Locked);
        row.Show("Complete", state == TimelineState.Complete);
    }

    /// <summary>Brings the row into the middle, as far as the list reaches.</summary>
    public void ScrollToActiveTimeline(SceneObject? row)
    {
        if (ScrollRect is not { } view || ContentPanel is not { } list || row == null)
        {
            Log.Warning("Required component is null, cannot scroll.");
            return;
        }
        list.LayoutNow();
        var window = view.Viewport.Height;
        var scrollable = list.Height - window;
        if (scrollable <= 0)
        {
            view.Scrolled = new(view.Scrolled.X, 1);
            return;
        }
        var middle = row.Position.Y + row.Height * (0.5f - row.Pivot.Y);
        view.Scrolled = new(view.Scrolled.X, Math.Clamp((scrollable + middle + window * 0.5f) / scrollable, 0, 1));
    }

    IEnumerator ScrollAfterLayout(SceneObject? row)
    {
        yield return Wait.EndOfFrame;
        ScrollToActiveTimeline(row);
    }

    SceneObject? RowOf(int era) => ContentPanel?.Children.ElementAtOrDefault(era);
}
