namespace Swoonly.Game;

/// <summary>Who spends time with Lydia meets her friends.</summary>
public sealed partial class GirlCustomBehaviours
{
    const float BehindTheEdge = 100;

    float _secondsRemaining;
    int _lydiaInteractionCount;
    DateTime _lydiaTimerStartTime;
    bool _isRatSetup;

    public SceneObject? lydiaRatTemplate { get; set; }

    // Seconds with her until the rats come; the last number is never drawn.
    public int _minLydiaSelectedTime { get; set; } = 30;
    public int _maxLydiaSelectedTime { get; set; } = 120;
    public int _minRatCount { get; set; } = 1;
    public int _maxRatCount { get; set; } = 4;

    /// <summary>How often she must have been talked to, poked, given something …</summary>
    public int _minInteractionCount { get; set; } = 10;

    float SecondsWithHer => (float)(Time.Now - _lydiaTimerStartTime).TotalSeconds;

    void HandleLydiaSelected()
    {
        _lydiaTimerStartTime = Time.Now;
        if (!_isRatSetup) RatReset();
        _isRatSetup = true;
        HandleLydiaInteraction();
    }

    void HandleLydiaDeselected()
    {
        _secondsRemaining -= SecondsWithHer;
        _lydiaTimerStartTime = Time.Now;
        _lydiaInteractionCount++;
    }

    void HandleLydiaInteraction()
    {
        _lydiaInteractionCount++;
        TryUnleashRats();
    }

    void TryUnleashRats()
    {
        var remaining = _secondsRemaining - SecondsWithHer;
        if (KorvaneIntegration.IsTestDevice)
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"[LYDIA][RATS] Exposure Remaining: {Math.Max(0, remaining):F2}s | Interactions: {Math.Min(_minInteractionCount, _lydiaInteractionCount)}/{_minInteractionCount}"));
        if (remaining <= 0 && _lydiaInteractionCount >= _minInteractionCount) UnleashTheRats();
    }

    void RatReset()
    {
        _secondsRemaining = Chance.Range(_minLydiaSelectedTime, _maxLydiaSelectedTime);
        _lydiaInteractionCount = 0;
        _lydiaTimerStartTime = Time.Now;
    }

    /// <summary>They run on the upper edge of the girl list, from right to left.</summary>
    void UnleashTheRats()
    {
        RatReset();
        if (lydiaRatTemplate == null || GameState.FindChild("Street") is not { } street || Object.Find("Girl List") is not { } list) return;
        var ground = street.ToLocal(list.WorldCorners[1]).Y;
        for (var rats = Chance.Range(_minRatCount, _maxRatCount); rats > 0; rats--)
        {
            var rat = lydiaRatTemplate.CopyTo(street);
            rat.Position = new Vector2(street.Width / 2 + BehindTheEdge, ground);
            rat.Active = true;
        }
    }
}
