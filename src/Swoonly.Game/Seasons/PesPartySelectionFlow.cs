namespace Swoonly.Game;

/// <summary>Finds the party of a season that lets the player choose: the saved one, or a new one after the season's story.</summary>
/// <param name="modernIntro">Tells the story.</param>
/// <param name="partySelectionUi">Lets the player pick.</param>
/// <param name="portal">Shown while a saved party is looked for.</param>
/// <param name="sceneAudio">Music and effects of the scene.</param>
public sealed class PesPartySelectionFlow(ModernIntro modernIntro, PesPartySelectionUI partySelectionUi, SceneObject? portal, Audio? sceneAudio)
{
    public const string INTRO_DIALOG_FILENAME = "Dialog";
    public const string INTRO_DIALOG_ID = "intro";
    public const string GIRL_PORTRAIT_BUNDLE_NAME = "universe/portraits";

    const int OfferedName = 12;

    /// <summary>The player thought better of it.</summary>
    public bool WasCancelled { get; private set; }

    /// <param name="pes">The season, with its prefix on the save already.</param>
    /// <param name="paralleldata">Its sheets' bundle.</param>
    /// <param name="pesData">Its sheets; they are rewritten for the party.</param>
    /// <param name="onComplete">Hears whether there is a party.</param>
    public IEnumerator PreparePlayerChoicePes(PesManager pes, Bundle paralleldata, Dictionary<string, List<string[]>> pesData, Action<bool> onComplete)
    {
        var saveKey = pes.Id + "_party_members";
        portal?.Active = true;
        sceneAudio?.PlayOnce(Audio.AudioFile.GuideLeaves);
        yield return Wait.Seconds(2);
        var party = ReadParty(saveKey);
        // The season may have changed since then: whoever has no place any more is asked for anew.
        if (party != null && !Fill(pes, party, pesData)) party = null;
        pes.HasSelectedParty = party != null;
        if (party == null)
        {
            portal?.Active = false;
            PlayMusic(pes);
            yield return TellStory(paralleldata);
            var forced = pes.PlayerChoiceForcedPartyMembers;
            var offered = Offered(pesData["statsData"], forced);
            yield return SelectPesPartyMembers(Places(pesData["girlsData"]) - forced.Length, offered, pes, (chosen, picked) => party = chosen ? InOrder(picked.Names, offered, forced) : null);
            if (party != null && !Fill(pes, party, pesData)) party = null;
            if (party != null)
            {
                PlayerPrefs.SetRecord(saveKey, party);
                Report(party);
            }
        }
        onComplete(party != null);
    }

    IEnumerator SelectPesPartyMembers(int partySize, List<string> availableGirls, PesManager pes, Action<bool, PartyData> onComplete)
    {
        partySelectionUi.Object.Active = true;
        var request = GameState.AssetManager!.GetBundleAsync(GIRL_PORTRAIT_BUNDLE_NAME, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle is not { } portraits)
        {
            Log.Error("[FANTASY] Unable to find girl portrait bundle");
            onComplete(false, new());
            yield break;
        }
        List<string>? picked = null;
        var isOver = false;
        try
        {
            partySelectionUi.Show(portraits, pes, partySize, availableGirls, names => (picked, isOver) = (names, true), () => WasCancelled = isOver = true);
            yield return Wait.Until(() => isOver);
        }
        finally
        {
            GameState.AssetManager?.UnloadBundle(portraits);
        }
        onComplete(picked != null, new() { Names = picked ?? [] });
    }

    /// <summary>A party that nobody can read is picked anew.</summary>
    static PartyData? ReadParty(string saveKey)
    {
        if (!PlayerPrefs.HasKey(saveKey)) return null;
        if (PlayerPrefs.GetRecord<PartyData>(saveKey) is { Names.Count: > 0 } party) return party;
        Log.Warning("No valid party data found.");
        return null;
    }

    void PlayMusic(PesManager pes) => GameState.AssetManager!.GetBundle(pes.DataAssetBundleName ?? "", downloadWithoutPrompt: true, data =>
    {
        if (sceneAudio.IsAlive() && pes.MusicTrack is { Length: > 0 } track) sceneAudio.PlayMusic(data?.Load<Clip>(track) ?? Assets.Find<Clip>(track));
    });

    IEnumerator TellStory(Bundle paralleldata)
    {
        var dialog = paralleldata.LoadAsync<string>(INTRO_DIALOG_FILENAME);
        yield return dialog;
        if (dialog.Asset != null) modernIntro.Init(ModernIntro.BuildPanelsFromCsv(dialog.Asset, INTRO_DIALOG_ID), null, null);
    }

    internal static List<string> Offered(List<string[]> stats, string[] forced) =>
        [.. stats.Skip(1).Where(static r => r.Length > OfferedName).Select(static r => r[OfferedName].Trim()).Where(name => name.Length > 0 && !forced.Contains(name, StringComparer.OrdinalIgnoreCase))];

    internal static int Places(List<string[]> girls) => girls.Count(static r => r[0].Length > 0 && !r[0].Trim().Equals("name", StringComparison.OrdinalIgnoreCase));

    /// <summary>In the order of the sheet, whatever order they were tapped in; who always comes is last.</summary>
    static PartyData InOrder(List<string> picked, List<string> offered, string[] forced) =>
        new() { Names = [.. offered.Where(name => picked.Contains(name, StringComparer.OrdinalIgnoreCase)).Distinct(StringComparer.OrdinalIgnoreCase).Concat(forced).Select(static name => name.ToTitleCase()!)] };

    static void Report(PartyData party)
    {
        if (party.Names.TrueForAll(static name => name.Length >= 2)) KorvaneClient.AddApiCount("Pick" + string.Join('_', party.Names.Select(static name => name[..2])));
    }

    /// <summary>Writes the party into the sheets, or leaves them as they are.</summary>
    static bool Fill(PesManager pes, PartyData party, Dictionary<string, List<string[]>> pesData)
    {
        var filled = pesData.ToDictionary(static sheet => sheet.Key, static sheet => sheet.Value.ConvertAll(static row => (string[])[.. row]));
        try
        {
            if (Places(pesData["girlsData"]) is var places && places != party.Names.Count) throw new FormatException($"{party.Names.Count} girls for {places} places");
            PesDataModifier.ModifyPlayerChoiceData(pes, party, filled);
        }
        catch (Exception e) when (e is FormatException or KeyNotFoundException)
        {
            Log.Warning($"[PES] {pes.Id}: the party {string.Join(", ", party.Names)} does not fit: {e.Message}");
            return false;
        }
        foreach (var (name, sheet) in filled) pesData[name] = sheet;
        return true;
    }
}
