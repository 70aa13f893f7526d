namespace Swoonly.Game;

/// <summary>How reports call the ads, by what they were watched for.</summary>
public sealed partial class AdManager
{
    /// <param name="Placement">The ad network's name for it.</param>
    /// <param name="Context">The screen that offered it.</param>
    /// <param name="Detail">What it was about, where there is something to say.</param>
    sealed record Purpose(string Placement, string Context, Func<string?>? Detail = null)
    {
        /// <summary>Null: the same as in the main game.</summary>
        public string? SeasonPlacement { get; init; }
    }

    static readonly Purpose unknown = new("UnknownPlacement", "Unknown");

    static readonly Dictionary<AdType, Purpose> purposes = new()
    {
        [AdType.Skip30Minutes] = new("TimeSkip", "Girls Page", CurrentGirl) { SeasonPlacement = "timeskip_pes" },
        [AdType.Add2xBoost] = new("StackableBoost", "Girls Page", CurrentGirl) { SeasonPlacement = "stackableboost_pes" },
        [AdType.DoubleOfflineProgress] = new("DoubleOffline", "Offline Progress Dialog"),
        [AdType.PhoneFlingsSkip] = new("FlingSkip", "Phone Flings Page", AwaitedMessage),
        [AdType.TotalMoneyIncrease] = new("DoubleCash", "Girls Page", CurrentGirl),
        [AdType.TotalMoneyIncreaseDiamondOnly] = new("DoubleCash", "Girls Page", CurrentGirl),
        [AdType.SkipLTE1] = new("lteskip", "Tasks Page", static () => Task(1)),
        [AdType.SkipLTE2] = new("lteskip", "Tasks Page", static () => Task(2)),
        [AdType.SurpriseOfferMoney] = new("SurpriseOffer", "Money Spend"),
        [AdType.SurpriseOfferTime] = new("SurpriseOffer", "Time Blocks"),
        [AdType.SurpriseOfferJob] = new("SurpriseOffer", "Jobs Page"),
    };

    public static string ContextFromAdType(AdType type) => PurposeOf(type).Context;
    public static string? ContextDetailFromAdType(AdType type) => PurposeOf(type).Detail?.Invoke();

    static string PlacementOf(AdType type) => Universe.PES && PurposeOf(type).SeasonPlacement is { } ofSeason ? ofSeason : PurposeOf(type).Placement;
    static Purpose PurposeOf(AdType type) => purposes.GetValueOrDefault(type, unknown);

    static string? CurrentGirl() => Girls.CurrentGirl?.GetAnalyticsId();
    static string? AwaitedMessage() => Cellphone.NextQueuedMessage is { } message ? $"cellphone_girl_{message.Girl.Id} message_{message.Id}" : null;
    static string? Task(int slot) => GameState.GetTaskSystem() is { } events ? $"task_{events.GetTaskId(slot)}" : null;
}
