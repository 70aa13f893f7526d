namespace Swoonly.Game;

/// <summary>What a season says about itself.</summary>
public sealed partial class PesManager
{
    const string DefaultGoals = "Goals.csv";
    const string DefaultGoalsInfo = """
        Reach your goals and get rewards! Some rewards help you progress through this event, while others travel back to your main game with you.

        Check off ALL your goals before the event ends to unlock the grand prize!
        """;

    public string? Name => s_data?.name;

    /// <summary>The look of the season being played, whichever season is asked.</summary>
    public static string? PesTheme => ActivePES?.s_data?.pesTheme;

    public string? CurrencyNameSingular => s_data?.currencyNameSingular;
    public string? CurrencyNamePlural => s_data?.currencyNamePlural;

    /// <summary>How its money is called in the store.</summary>
    public string? StoreTabLabel => FirstFilled(s_data?.storeTabLabel, CurrencyNamePlural);

    public PesSystem PesSystemMode
    {
        get => string.Equals(s_data?.pesSystem, nameof(PesSystem.PlayerChoice), StringComparison.OrdinalIgnoreCase) ? PesSystem.PlayerChoice : PesSystem.Classic;
        set
        {
            s_data?.pesSystem = value.ToString();
        }
    }

    /// <summary>Its girls pass through four eras.</summary>
    public bool IsTimeWarp => Name?.Contains("time warp", StringComparison.OrdinalIgnoreCase) == true;

    public string? MusicTrack => s_data?.musicTrack;
    public string? DataAssetBundleName => s_data?.dataAssetBundleName;
    public string[] Assets => s_data?.assets ?? [];

    /// <summary>The sheet of its goals.</summary>
    public string GoalsVersion => FirstFilled(m_instanceData?.GoalsVersion, s_data?.goalsVersion) ?? DefaultGoals;
    public string GoalsInfoText => FirstFilled(s_data?.goalsInfoText) ?? DefaultGoalsInfo;

    public string? PreviewAnimationName => s_data?.previewAnimationName;
    public string? PreviewAnimationBundle => s_data == null ? null : s_data.previewAnimationBundle + "_mobile";
    public Dictionary<string, float>? PreviewAnimationPosition => s_data?.previewAnimationPositionMobile;
    public Dictionary<string, float>? GoalDecorationPosition => s_data?.goalDecorationPositionMobile;
    public Dictionary<string, string>? PreviewText => s_data?.previewText;
    public Dictionary<string, string>? PreviewColors => s_data?.previewColorsMobile ?? s_data?.previewColors;

    public Dictionary<string, string> PlayerChoiceOutfitOverrides => s_data == null ? [] : s_data.playerChoiceOutfitOverrides ??= [];
    public string[] PlayerChoiceForcedPartyMembers => s_data?.playerChoiceForcedPartyMembers ?? [];

    public Dictionary<string, string>? GetLocalizationBundles() => s_data?.localizations;

    static string? FirstFilled(params string?[] texts) => Array.Find(texts, static t => !string.IsNullOrEmpty(t));
}
