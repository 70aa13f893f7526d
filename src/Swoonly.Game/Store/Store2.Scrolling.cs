namespace Swoonly.Game;

/// <summary>Brings a girl's card into view, with its price above any toast.</summary>
public sealed partial class Store2
{
    public void ScrollToGirl(string girlName, bool isMonster, bool isValueBundle, string tab)
    {
        var card = girlName switch
        {
            _ when isMonster => girlName is "Jelle" or "Quillzone" ? "Jelle and Quillzone" : "Bonchovy and Spectrum",
            "Liz" or "Sephia" or "Mortha" => "Kaiju Bundle",
            _ => girlName + " Bundle",
        };
        var view = Object.Find<ScrollView>($"{Bundles}{tab} Scroll View");
        if (view?.Object.Find((isValueBundle ? "Content/" : "Content/LTE Pair/") + card) is not { } target)
        {
            Log.Error($"Target bundle shouldn't be null for: {girlName} Tab: {tab}");
            return;
        }
        GameState.currentState?.Run(WaitAndSetScroll(view, target));
    }

    /// <summary>A page that has just opened has no places yet.</summary>
    static IEnumerator WaitAndSetScroll(ScrollView scrollRect, SceneObject target)
    {
        yield return null;
        if (target.Active) scrollRect.Show(target, ToastTray.Full);
        else Log.Error($"[Store2] Trying to center an object that is still deactivated: {target.Name}");
    }
}
