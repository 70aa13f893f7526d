namespace Swoonly.Game;

/// <summary>Counts down to an end date in the server's time, once a second, and hides when it is over.</summary>
public sealed class CountdownBehaviour : Component
{
    DateTime endDate;
    CachedObject<Text>? text;
    float tick = 1;
    bool isAsking;

    /// <summary>English, with "{0}" for the time.</summary>
    public string Format { get; set; } = "";
    public string translationKey { get; set; } = "";

    /// <summary>Letters after the numbers: 2d 05h.</summary>
    public bool TimePostFix { get; set; }

    /// <summary>With letters only: no seconds while there are days.</summary>
    public bool HideSeconds { get; set; }

    /// <summary>With letters only: the two largest units.</summary>
    public bool DaysAndHoursOverride { get; set; }

    /// <summary>Called instead of hiding, at every refresh after the end.</summary>
    public Action? OnCompleted { get; set; }
    public Action? OnEndTimeSet { get; set; }

    /// <summary>In UTC; the default date means none.</summary>
    public DateTime EndDate
    {
        get => endDate;
        set
        {
            endDate = value;
            tick = 1;
            isAsking = false;
            OnEndTimeSet?.Invoke();
        }
    }

    protected override void OnStart()
    {
        text = Object.Get<Text>() is { } own ? new(own) : new(Object, "Text");
        Translations.CurrentLanguage.AddLateListener(OnLocaleUpdate);
    }

    protected override void OnFrame()
    {
        if (endDate.Ticks == 0 || !KorvaneClient.LoggedIn) return;
        tick += Time.Delta;
        if (tick < 1 || isAsking) return;
        isAsking = true;
        Utilities.CheckCachedServerTime(Refresh, this);
    }

    void OnLocaleUpdate(int language) => tick = Math.Max(tick, 1);

    void Refresh(bool valid)
    {
        isAsking = false;
        if (!valid && Object.Exists) Object.Active = false;
        tick %= 1;
        var (english, format) = (Translations.WithLineBreaks(Format), Translations.GetTranslation(translationKey, Translations.WithLineBreaks(Format)));
        var remaining = endDate - Utilities.ServerTimeWithOffset;
        if (remaining < TimeSpan.Zero) Finish();
        else if (text?.Object is { } label)
            label.Value = format.Length == 0 ? Words(remaining) : Translations.Fill(format, english, Words(remaining));
    }

    void Finish()
    {
        if (OnCompleted != null) OnCompleted();
        else if (Object.Exists) Object.Active = false;
        else Log.Error("Game object was null in CountdownBehaviour");
    }

    string Words(TimeSpan remaining) => (TimePostFix, DaysAndHoursOverride, HideSeconds) switch
    {
        (true, true, _) => Utilities.CreateCountdownPostFixShorter(remaining),
        (true, _, true) => Utilities.CreateCountdownPostFixShort(remaining),
        (true, _, _) => Utilities.CreateCountdownPostFix(remaining),
        _ when remaining.TotalDays < 1 => Utilities.CreateCountdownDay(remaining),
        _ => Utilities.CreateCountdown(remaining),
    };
}
