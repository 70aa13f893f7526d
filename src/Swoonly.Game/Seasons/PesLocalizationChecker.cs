namespace Swoonly.Game;

/// <summary>
/// Tells the people who prepare a season when its English table no longer says what its sheets say: translations are made from the
/// table. Runs on test devices only, and never keeps anybody out.
/// </summary>
public static class PesLocalizationChecker
{
    const string English = "en-US";

    static string rootAssetBundleName = "";

    /// <summary>What the last check found.</summary>
    public static bool PesLocalizationsAreValid { get; private set; }

    public static IEnumerator CheckIfPESLocalizationsAreValid(PesManager pes)
    {
        rootAssetBundleName = pes.RootAssetBundleName ?? "";
        var root = GameState.AssetManager!.GetBundleAsync(rootAssetBundleName, downloadWithoutPrompt: true);
        yield return root;
        if (GenerateEnglishFileFromDataFolder(root.AssetBundle) is not { } sheets)
        {
            yield return ShowFeedBackPopup("The PES bundle provided was invalid or missing");
            yield break;
        }
        if (pes.GetLocalizationBundles()?.GetValueOrDefault(English.ToLowerInvariant()) is not { } name)
        {
            yield return ShowFeedBackPopup("No english file in PesData, can't check localization validity");
            yield break;
        }
        var english = GameState.AssetManager.GetBundleAsync(name, downloadWithoutPrompt: true);
        yield return english;
        if (english.AssetBundle?.Load<string>(English + ".txt") is not { } source)
        {
            yield return ShowFeedBackPopup("No english file on the server, can't check localization validity");
            yield break;
        }
        var table = ReadTable(source);
        var outdated = sheets.Where(line => table.GetValueOrDefault(line.Key) != line.Value).Select(static line => line.Key).ToArray();
        PesLocalizationsAreValid = outdated.Length == 0;
        if (PesLocalizationsAreValid) yield break;
        Log.Warning($"[PES] Outdated in {name}: {string.Join(", ", outdated)}");
        yield return ShowFeedBackPopup("There was a mismatch between the Universe files and the Localizations");
    }

    /// <summary>The English texts of all its sheets, by translation key.</summary>
    public static Dictionary<string, string>? GenerateEnglishFileFromDataFolder(Bundle? bundle)
    {
        if (bundle != null) return SeasonTexts.Of(bundle, isTimeWarp: rootAssetBundleName.Contains("timewarp", StringComparison.Ordinal));
        Log.Warning("[PES] Localizations Check Failed, PES AssetBundle could not be loaded");
        return null;
    }

    public static IEnumerator ShowFeedBackPopup(string errorBodyText)
    {
        PesLocalizationsAreValid = false;
        if (GameState.currentState?.Object.Get<FeedbackPopup>() is not { } popup) yield break;
        popup.Show(new FeedbackPopupData { CenterPopup = true }.SetText("The Localizations for this PES are outdated!", "Please tell whoever prepares this season.\n" + errorBodyText));
        yield return Wait.Until(static () => GameState.FindChild("Popups/Feedback Popup") is not { Active: true });
    }

    static Dictionary<string, string> ReadTable(string source)
    {
        var table = new Dictionary<string, string>();
        foreach (var line in source.Split('\n'))
            if (line.IndexOf(' ') is > 0 and var blank) table[line[..blank]] = line[(blank + 1)..].TrimEnd('\r');
        return table;
    }
}
