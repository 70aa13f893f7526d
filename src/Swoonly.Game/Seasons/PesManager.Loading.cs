using System.Text.Json;

namespace Swoonly.Game;

/// <summary>From the backend's list to seasons that can be entered. One that fails is left out, and the others still come.</summary>
public sealed partial class PesManager
{
    public const string LAST_PES_ID_KEY = "LastPesId";
    public const int MAXIMUM_ACTIVE_PES = 10;

    static readonly string[] LookAssets = ["activeGoalContainerSprite", "watermarkIconSprite", "topUiButtonSprite", "goalArrowSprite"];
    static readonly string[] OfferAssets = ["pespromobg", "pesstorebundlebg", "pesIcon"];

    /// <summary>The seasons that can be entered, in the backend's order.</summary>
    public static List<PesManager> LoadedPES { get; private set; } = [];

    /// <summary>The list is complete.</summary>
    public static bool Initialized { get; private set; }

    public static event Action<List<PesManager>> OnPesLoaded { add => ListenerList.Add(ref pesLoaded, value); remove => ListenerList.Remove(ref pesLoaded, value); }
    static Action<List<PesManager>>? pesLoaded;

    /// <summary>Everything about it is here.</summary>
    public bool IsPesLoaded { get; private set; } = data != null;

    /// <summary>Whom its goals bring home.</summary>
    public string[] PrizeGirls { get; private set; } = [];

    /// <param name="eventData">The seasons as the backend announces them.</param>
    public static IEnumerator LoadPes(PESData[]? eventData)
    {
        Initialized = false;
        if (eventData is not { Length: > 0 })
        {
            // What was played of them stays in the save: they may come again.
            if (eventData != null && LoadedPES.Count > 0)
            {
                LoadedPES = [];
                GameState.currentState?.ForgetPESPopups();
            }
            Initialized = true;
            ListenerList.Living(ref pesLoaded)?.Invoke(LoadedPES);
            GameState.currentState?.ProcessPESPopups();
            yield break;
        }
        if (!IsSameList(eventData)) yield return LoadList(eventData);
        for (var i = eventData.Length; i < MAXIMUM_ACTIVE_PES; i++) PlayerPrefs.DeleteKey(LAST_PES_ID_KEY + i, ignorePes: true);
        PlayerPrefs.CleanUpActivePes();
        Initialized = true;
        GameState.currentState?.ProcessPESPopups();
        ListenerList.Living(ref pesLoaded)?.Invoke(LoadedPES);
    }

    static bool IsSameList(PESData[] eventData)
    {
        if (LoadedPES.Count != eventData.Length) return false;
        for (var i = 0; i < eventData.Length; i++)
        {
            var (season, entry) = (LoadedPES[i], eventData[i]);
            // The same season may come again, at another time.
            if (season.IdNumber != entry.Id || season.RootAssetBundleName != entry.AssetBundle) return false;
            if (season.StartTime != DateOf(entry.StartOfPES) || season.EndTime != DateOf(entry.EndOfPES)) return false;
            Remember(i, entry);
        }
        return true;
    }

    static IEnumerator LoadList(PESData[] eventData)
    {
        LoadedPES = [];
        GameState.currentState?.ForgetPESPopups();
        for (var i = 0; i < eventData.Length; i++)
        {
            // Before it loads: what was played of it must stay even when its bundle can't be had today.
            Remember(i, eventData[i]);
            var season = new PesManager(eventData[i]);
            yield return season.Load();
            if (season.IsPesLoaded) LoadedPES.Add(season);
            else Log.Warning($"[PesManager] Skipping PES {eventData[i].Id} ('{eventData[i].AssetBundle}') because it failed to load");
        }
    }

    static void Remember(int slot, PESData entry) => PlayerPrefs.SetString(LAST_PES_ID_KEY + slot, IdOf(entry), ignorePes: true);

    /// <summary>Everything that it says and shows of itself.</summary>
    internal IEnumerator Load()
    {
        var root = Get(RootAssetBundleName!);
        yield return root;
        Log.Info($"[PesManager] Loading PES data... {RootAssetBundleName}");
        if (root.AssetBundle is not { } sheets)
        {
            Log.Warning($"[PesManager] AssetBundle '{RootAssetBundleName}' could not be loaded for PES {IdNumber}");
            yield break;
        }
        yield return ReadDefinition(sheets);
        if (s_data is not { dataAssetBundleName: { Length: > 0 } dataBundle }) yield break;
        var data = Get(dataBundle);
        yield return data;
        if (data.AssetBundle is not { } art)
        {
            Log.Error("[PesManager] Could not load asset bundle containing PES assets");
            yield break;
        }
        yield return LoadLook(art);
        MixColours(s_data);
        yield return LoadRewardIcons(art, s_data.rewardIcons ?? []);
        GameState.AssetManager!.UnloadBundle(art);
        IsPesLoaded = true;
    }

    IEnumerator ReadDefinition(Bundle sheets)
    {
        var definition = sheets.LoadAsync<string>("PesData.json");
        yield return definition;
        if (definition.Asset == null)
        {
            Log.Error("[PesManager] Failed to load PesData.json");
            yield break;
        }
        try
        {
            s_data = KorvaneJson.Read<PesData>(definition.Asset);
        }
        catch (JsonException e)
        {
            Log.Error($"[PesManager] {sheets.Name}/PesData.json, line {e.LineNumber + 1}: {e.Message}");
            yield break;
        }
        if (string.IsNullOrEmpty(s_data.dataAssetBundleName)) Log.Error($"[PesManager] {sheets.Name}/PesData.json names no dataAssetBundleName");
        var texts = sheets.LoadAsync<string>("AssetbundleLocalizations.json");
        yield return texts;
        if (texts.Asset != null) m_assetbundleLocalizations.ParseJSON(texts.Asset);
        var goals = sheets.LoadAsync<string>(GoalsVersion);
        yield return goals;
        if (goals.Asset != null) PrizeGirls = [.. Universe.FromCsv(goals.Asset).Where(static row => row is [_, _, _, _, "Girl", _, ..]).Select(static row => row[5])];
    }

    IEnumerator LoadLook(Bundle art)
    {
        var look = new Sprite?[LookAssets.Length];
        yield return LoadAssets(art, look, LookAssets);
        (ActiveGoalContainerSprite, WatermarkIcon, TopUiButtonSprite, GoalArrowSprite) = (look[0], look[1], look[2], look[3]);
        yield return LoadAssetsNumbered(art, s_diamondIcons = [], "diamondBundleSprite");
        // The names of these two are crossed in every season's bundle.
        yield return LoadAssetsNumbered(art, s_goalBackground = [], "goalDaySprite");
        yield return LoadAssetsNumbered(art, s_goalDays = [], "goalBackgroundSprite");
        var offers = new Sprite?[OfferAssets.Length];
        yield return LoadAssets(art, offers, OfferAssets);
        (PesSalePromoBackgroundImage, PesSaleStoreBackgroundImage, PesIcon) = (offers[0], offers[1], offers[2]);
    }

    IEnumerator LoadRewardIcons(Bundle art, Dictionary<string, string?> icons)
    {
        var shared = Get(Achievements.PictureBundle);
        yield return shared;
        foreach (var (key, asset) in icons)
        {
            if (asset == null) continue;
            var source = asset.StartsWith("achievement", StringComparison.OrdinalIgnoreCase) ? shared.AssetBundle ?? art : art;
            var picture = source.LoadAsync<Sprite>(asset);
            yield return picture;
            if (picture.Asset == null) Log.Info($"[PesManager] Failed to load reward icon \"{key}\" (\"{asset}\")");
            else s_rewardIcons[key] = picture.Asset;
        }
        if (shared.AssetBundle is { } bundle) GameState.AssetManager!.UnloadBundle(bundle);
    }

    /// <summary>Asks for all of them before it waits for the first.</summary>
    public static IEnumerator LoadAssets<T>(Bundle bundle, T?[] buffer, string[] keys) where T : class
    {
        if (buffer.Length < keys.Length) throw new ArgumentException("Buffer is too small");
        var requests = Array.ConvertAll(keys, bundle.LoadAsync<T>);
        for (var i = 0; i < keys.Length; i++)
        {
            yield return requests[i];
            buffer[i] = requests[i].Asset;
            if (buffer[i] == null) Log.Error($"[PesManager] Failed to load asset \"{keys[i]}\"");
        }
    }

    /// <summary>A series that counts from 1 and ends at its first gap.</summary>
    public static IEnumerator LoadAssetsNumbered<T>(Bundle bundle, List<T> buffer, string basename) where T : class
    {
        for (var n = 1; ; n++)
        {
            var request = bundle.LoadAsync<T>(basename + n);
            yield return request;
            if (request.Asset is not { } asset)
            {
                if (n == 1) Log.Error($"[PesManager] No assets found with base name \"{basename}\" while loading numbered assets");
                yield break;
            }
            buffer.Add(asset);
        }
    }

    static AssetBundleAsync Get(string bundle) => GameState.AssetManager!.GetBundleAsync(bundle, downloadWithoutPrompt: true);
}
