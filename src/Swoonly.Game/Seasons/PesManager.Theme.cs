namespace Swoonly.Game;

/// <summary>The season's colours and pictures. All of them are made while it loads.</summary>
public sealed partial class PesManager
{
    const string NameKey = "pes_name";
    internal static readonly Color Plum = Color.Parse("#4B2346");

    readonly AssetBundleLocalizationData m_assetbundleLocalizations = new();
    readonly Dictionary<string, Sprite?> s_rewardIcons = new(StringComparer.OrdinalIgnoreCase);
    List<Sprite> s_diamondIcons = [];
    List<Sprite> s_goalBackground = [];
    List<Sprite> s_goalDays = [];

    public Color PrimaryColor { get; private set; } = Plum;
    public Color LightColor { get; private set; } = Color.White;
    public Color DarkColor { get; private set; } = Plum;
    public Color BottomNavColor { get; private set; } = Color.White;
    public Color BottomNavSelectedColor { get; private set; } = Color.White;
    public Color TopBarPrimaryColor { get; private set; } = Plum;
    public Color TopBarSecondaryColor { get; private set; } = Color.White;
    public Color IntroBackgroundColor { get; private set; } = Plum;

    public Sprite? ActiveGoalContainerSprite { get; private set; }
    public Sprite? GoalArrowSprite { get; private set; }
    public Sprite? WatermarkIcon { get; private set; }
    public Sprite? TopUiButtonSprite { get; private set; }
    public Sprite? PesIcon { get; private set; }
    public Sprite? PesSalePromoBackgroundImage { get; private set; }
    public Sprite? PesSaleStoreBackgroundImage { get; private set; }

    /// <summary>One of its coins; the series shows ever larger heaps.</summary>
    public Sprite? CurrencyIcon => GetDiamondIcon(0);

    public int DiamondIconCount => s_diamondIcons.Count;
    public int GoalBackgroundCount => s_goalBackground.Count;
    public int GoalDayCount => s_goalDays.Count;

    public Sprite? GetDiamondIcon(int index) => s_diamondIcons.ElementAtOrDefault(index);
    public Sprite? GetGoalBackground(int index) => s_goalBackground.ElementAtOrDefault(index);
    public Sprite? GetGoalDay(int index) => s_goalDays.ElementAtOrDefault(index);
    public Sprite? GetRewardIcon(string key) => s_rewardIcons.GetValueOrDefault(key);

    /// <summary>A colour of its preview.</summary>
    public Color ColorFromPalette(string jsonKey)
    {
        if (PreviewColors?.GetValueOrDefault(jsonKey) is not { } text)
        {
            Log.Error($"[PESPREVIEW] Failed to find color for key {jsonKey} in {PesTheme}'s PesData.json");
            return Color.Black;
        }
        // "#F5A" is short for "#FF55AA".
        var full = text is ['#', .. { Length: 3 or 4 } digits] ? "#" + string.Concat(digits.Select(static d => $"{d}{d}")) : text;
        if (Color.TryParse(full, out var color)) return color;
        Log.Error($"[PESPREVIEW] Failed to parse color for key {jsonKey} from string {text}");
        return Color.Black;
    }

    public string GetLocalizedPesName() =>
        TryGetAssetBundleLocalization(NameKey, Translations.GetCurrentLanguageCode(), out var name) ? name! : FirstFilled(PreviewText?.GetValueOrDefault(NameKey)) ?? "Parallel Event";

    public bool TryGetAssetBundleLocalization(string translationKey, string languageCode, out string? result) =>
        m_assetbundleLocalizations.TryGetTranslation(translationKey, languageCode, out result);

    /// <summary>What a season leaves open is plum, except where plum words stand on it.</summary>
    static Color Mix(string? hex) => hex.IsNullOrWhiteSpace() ? Plum : Utilities.ColorFromHex(hex);

    void MixColours(PesData season)
    {
        PrimaryColor = Mix(season.primaryColor);
        LightColor = Utilities.ColorFromHex(season.lightColor);
        DarkColor = Mix(season.darkColor);
        BottomNavColor = Utilities.ColorFromHex(season.bottomNavColor);
        BottomNavSelectedColor = Utilities.ColorFromHex(season.bottomNavSelectedColor);
        TopBarPrimaryColor = Mix(season.topBarPrimaryColor.IsNullOrWhiteSpace() ? season.bottomNavColor : season.topBarPrimaryColor);
        TopBarSecondaryColor = Utilities.ColorFromHex(season.topBarSecondaryColor);
        IntroBackgroundColor = Mix(season.introBackgroundColor);
    }
}
