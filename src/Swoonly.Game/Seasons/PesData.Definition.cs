namespace Swoonly.Game;

/// <summary>What a season says about itself in the "PesData.json" of its bundle. The names are those of the file.</summary>
public sealed class PesData
{
    public string? name { get; set; }

    /// <summary>One word that bundles of the season's own looks and voices end in.</summary>
    public string? pesTheme { get; set; }

    /// <summary>"playerchoice" when the player picks the girls who take part.</summary>
    public string? pesSystem { get; set; }

    public string? currencyNamePlural { get; set; }
    public string? currencyNameSingular { get; set; }
    public string? storeTabLabel { get; set; }

    // Colours are "#" and six digits.
    public string? primaryColor { get; set; }
    public string? lightColor { get; set; }
    public string? darkColor { get; set; }
    public string? bottomNavColor { get; set; }
    public string? bottomNavSelectedColor { get; set; }
    public string? topBarPrimaryColor { get; set; }
    public string? topBarSecondaryColor { get; set; }
    public string? introBackgroundColor { get; set; }

    /// <summary>Pictures of rewards, by the words in the goals' sheet.</summary>
    public Dictionary<string, string?>? rewardIcons { get; set; }
    public string? starterpackBundlePrefab { get; set; }
    public string? musicTrack { get; set; }

    /// <summary>The bundle with its pictures and sounds.</summary>
    public string? dataAssetBundleName { get; set; }

    /// <summary>Further bundles that must be here before the season can be entered.</summary>
    public string[]? assets { get; set; }
    public string? localizationsHash { get; set; }

    /// <summary>Bundles with its texts, by lower-case language code.</summary>
    public Dictionary<string, string>? localizations { get; set; }
    public string? goalsInfoText { get; set; }
    public string? goalsVersion { get; set; }
    public string? previewAnimationBundle { get; set; }
    public string? previewAnimationName { get; set; }
    public Dictionary<string, float>? goalDecorationPosition { get; set; }
    public Dictionary<string, float>? goalDecorationPositionMobile { get; set; }
    public Dictionary<string, float>? previewAnimationPosition { get; set; }
    public Dictionary<string, float>? previewAnimationPositionMobile { get; set; }
    public Dictionary<string, string>? previewText { get; set; }
    public Dictionary<string, string>? previewColors { get; set; }
    public Dictionary<string, string>? previewColorsMobile { get; set; }

    /// <summary>What a picked girl wears, by her lower-case name.</summary>
    public Dictionary<string, string>? playerChoiceOutfitOverrides { get; set; }

    /// <summary>Always take part, whoever else is picked.</summary>
    public string[]? playerChoiceForcedPartyMembers { get; set; }
}
