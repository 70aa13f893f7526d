namespace Swoonly.Game;

/// <summary>Every few ads bring a diamond.</summary>
public sealed partial class AdManager
{
    const string DiamondsKey = "AdDiamonds";

    /// <summary>Ads watched towards the next diamond.</summary>
    static ReactiveProperty<int> diamonds = new();

    public static ReadOnlyReactiveProperty<int> Diamonds { get; private set; } = diamonds.ToReadOnlyReactiveProperty();

    /// <summary>Enough was watched for it, and nobody has taken it yet.</summary>
    internal static bool IsDiamondWaiting => diamonds.Value >= Config.AdsRequiredForDiamond;

    public static void CollectDiamond()
    {
        if (!IsDiamondWaiting) return;
        diamonds.Value = 0;
        Utilities.ForceAwardDiamondsPlayerInitiated(1, "ad_reward", lastAdType.ToString());
    }

    static void StartDiamonds()
    {
        diamonds = new();
        diamonds.AddLateListener(static count => PlayerPrefs.SetInt(DiamondsKey, count, ignorePes: true));
        Diamonds = diamonds.ToReadOnlyReactiveProperty();
    }

    /// <summary>They belong to the save, and that may be another one than before.</summary>
    static void LoadDiamonds() => diamonds.Value = PlayerPrefs.GetInt(DiamondsKey, ignorePes: true);

    /// <summary>Surprise offers and the ads of a season don't count.</summary>
    static void CountTowardsDiamond(AdType type)
    {
        if (Universe.PES || IsSurprise(type)) return;
        diamonds.Value = Math.Min(diamonds.Value + 1, Config.AdsRequiredForDiamond);
    }
}
