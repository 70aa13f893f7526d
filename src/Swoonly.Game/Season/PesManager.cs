namespace Swoonly.Game;

/// <summary>One event season.</summary>
public sealed partial class PesManager
{
    /// <summary>The season being played.</summary>
    public static PesManager? ActivePES { get; set; }

    /// <summary>"pes" and the season's number.</summary>
    public string? Id { get; init; }
    public string? Name { get; init; }

    /// <summary>The bundle with its content sheets.</summary>
    public string? m_pesBundleName { get; init; }

    /// <summary>The sheet of its goals.</summary>
    public string GoalsVersion { get; init; } = "Goals.csv";
    public bool IsLoaded { get; init; }

    /// <summary>One word that bundles of the season's own looks and voices end in.</summary>
    public string? pesTheme { get; init; }
    public static string? PesTheme => ActivePES?.pesTheme;
    public bool AllowsBundles { get; init; }
    public string CurrencyNameSingular { get; init; } = "";
    public string CurrencyNamePlural { get; init; } = "";

    /// <summary>Bundles with its texts, by lower-case language code.</summary>
    public Dictionary<string, string>? LocalizationBundles { get; init; }

    public Dictionary<string, string>? GetLocalizationBundles() => LocalizationBundles;

    internal static void StartRun()
    {
        ActivePES = null;
        LoadedPES = [];
        Initialized = false;
    }

    /// <summary>From here on names in the save are those of the main game.</summary>
    internal static void Leave()
    {
        ActivePES = null;
        Universe.PES = false;
    }
}
