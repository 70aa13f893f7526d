namespace Swoonly.Game;

/// <summary>Stands between the main game and a season that lets the player choose its girls.</summary>
public sealed class GirlSelectSceneController : Cover
{
    /// <summary>The main scene needs a moment until it looks like something.</summary>
    const float Farewell = 2;

    Voiceover? _voiceover;

    public ModernIntro? _modernIntro { get; set; }
    public PesPartySelectionUI? _partySelectionUi { get; set; }
    public SceneObject? Portal { get; set; }
    public Audio? sceneAudio { get; set; }

    /// <summary>What goes when the main scene starts.</summary>
    public List<SceneObject> DestroyOnLoad { get; set; } = [];

    protected override void OnStart()
    {
        _voiceover = Object.Get<Voiceover>();
        _voiceover?.Init(true);
        Run(Prepare());
    }

    /// <summary>The way into the season, and the way home if anything on it broke.</summary>
    IEnumerator Prepare()
    {
        var way = Run(Enter());
        yield return way;
        if (way.Error != null) Fail();
    }

    IEnumerator Enter()
    {
        if (PesManager.SelectedPes is not { RootAssetBundleName: { Length: > 0 } name } season)
        {
            Log.Error("Tried loading PES Girl selection screen without a PES selected");
            Fail();
            yield break;
        }
        var root = GameState.AssetManager!.GetBundleAsync(name, downloadWithoutPrompt: true);
        yield return root;
        if (root.AssetBundle is not { } bundle)
        {
            Fail();
            yield break;
        }
        Dictionary<string, List<string[]>> sheets = [];
        yield return Universe.LoadPesData(season, bundle, loaded => sheets = loaded);
        var flow = new PesPartySelectionFlow(_modernIntro!, _partySelectionUi!, Portal, sceneAudio);
        var hasParty = false;
        yield return flow.PreparePlayerChoicePes(season, bundle, sheets, isReady => hasParty = isReady);
        if (hasParty) yield return LoadModifiedPesData(bundle, sheets);
        else if (flow.WasCancelled) GoHome();
        else Fail();
    }

    static void Fail()
    {
        Log.Error("PES Preparation Failed. Returning to the main universe.");
        GoHome();
    }

    /// <summary>The main game waits where it was left.</summary>
    static void GoHome()
    {
        PesManager.Leave();
        Game.Portal.Open();
    }

    public IEnumerator LoadModifiedPesData(Bundle bundle, Dictionary<string, List<string[]>> sheets)
    {
        Universe.PES = true;
        PesManager.ActivePES = PesManager.SelectedPes;
        yield return Universe.BuildParallelUniverse(PesManager.ActivePES!, bundle, sheets);
        if (Universe.ParallelUniverse is not { Girls.Count: > 0 })
        {
            Fail();
            yield break;
        }
        GameState.currentState?.PrepareReset();
        GameState.UniverseReady.Value = false;
        yield return LoadPesScene();
    }

    public IEnumerator LoadPesScene()
    {
        var own = Object.Scene;
        var load = Scenes.Add(TitleScreen.MainScene, hold: true);
        yield return Wait.Until(() => load.Done || load.IsBuilt);
        if (!load.IsBuilt)
        {
            Fail();
            yield break;
        }
        load.Hold = false;
        foreach (var o in DestroyOnLoad) o.Destroy();
        Portal?.Active = true;
        yield return Wait.Until(() => load.Done);
        yield return Wait.Seconds(Farewell);
        Scenes.Remove(own);
    }
}
