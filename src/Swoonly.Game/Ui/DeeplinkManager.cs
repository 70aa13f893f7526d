namespace Swoonly.Game;

/// <summary>
/// Opens a panel for a link such as "swoonly://open?p=store". A link comes from anywhere, so it can do what a tap on the bottom bar
/// can do in the same moment, and nothing else.
/// </summary>
public sealed class DeeplinkManager : Component
{
    const string AUTHORIZED_HOST = "open";

    /// <summary>In seconds. The button of the events comes when the backend has told which one runs.</summary>
    const float LongestWait = 10;

    static readonly Dictionary<string, (string Button, Action<PanelScript> Open)> Panels = new()
    {
        ["girls"] = ("GirlsBTN", static p => p.ClickGirl()),
        ["jobs"] = ("JobsBTN", static p => p.ClickJob()),
        ["hobbies"] = ("HobbyBTN", static p => p.ClickHobby()),
        ["stats"] = ("SkillsBTN", static p => p.ClickSkill()),
        ["reset"] = ("ResetBTN", static p => p.ClickReset()),
        ["store"] = ("StoreBTN", static p => p.ClickStore()),
        ["cellphone"] = ("FlingsBTN", static p => p.ClickTexts()),
        ["lte"] = ("EventsBTN", static p => p.ClickLTE()),
    };

    protected override void OnEnabled() => App.LinkReceived.Add(OnLinkReceived);
    protected override void OnDisabled() => App.LinkReceived.Remove(OnLinkReceived);
    protected override void OnStart() => GameState.UniverseReady.Follow(OnUniverseReady);

    void OnUniverseReady(bool ready)
    {
        if (!ready) return;
        GameState.UniverseReady.RemoveLateListener(OnUniverseReady);
        OnLinkReceived();
    }

    /// <summary>While the game loads, a link waits for its end.</summary>
    void OnLinkReceived()
    {
        if (GameState.UniverseReady.Value && App.TakeLink() is { } link) OnDeeplinkActivated(link);
    }

    public void OnDeeplinkActivated(string link)
    {
        if (PanelOf(link) is { } panel) Run(OpenWhenReady(panel));
    }

    /// <summary>What had been open when the link came, and the report of an absence, come first.</summary>
    internal IEnumerator OpenWhenReady(string panelName)
    {
        yield return Wait.Until(static () => !Popup.IsAnyOpen && !StoryTime.IsOn);
        for (var waited = 0f; waited < LongestWait && Panels.TryGetValue(panelName, out var panel) && !CanBeTapped(panel.Button); waited += Time.Delta) yield return null;
        OpenPanelByName(panelName);
    }

    static string? PanelOf(string link)
    {
        if (string.IsNullOrWhiteSpace(link)) return null;
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address)) Log.Warning("[DeeplinkManager] Failed to parse URI");
        else if (!address.Host.Equals(AUTHORIZED_HOST, StringComparison.OrdinalIgnoreCase))
            Log.Warning($"[DeeplinkManager] Deeplink has invalid/unrecognized host: {address.Host}");
        else return ParseQueryParams(address.Query).GetValueOrDefault("p")?.ToLowerInvariant();
        return null;
    }

    /// <summary>By name in small letters; the last one of a name counts, and one without "=" has no value.</summary>
    internal static Dictionary<string, string?> ParseQueryParams(string query)
    {
        Dictionary<string, string?> found = [];
        foreach (var piece in query.TrimStart('?').Split('&'))
        {
            var parts = piece.Split('=', 2);
            found[Uri.UnescapeDataString(parts[0]).ToLowerInvariant()] = parts.Length > 1 ? Uri.UnescapeDataString(parts[1]) : null;
        }
        return found;
    }

    void OpenPanelByName(string panelName)
    {
        if (!Panels.TryGetValue(panelName, out var panel)) Log.Warning($"Unknown panel name {panelName}");
        else if (!CanBeTapped(panel.Button)) Log.Info($"[DeeplinkManager] {panelName} is not open yet");
        else if (Object.Get<PanelScript>() is { } navigation)
        {
            Log.Info($"[DeeplinkManager] OpenPanelByName {panelName}");
            panel.Open(navigation);
        }
    }

    /// <summary>The first lessons open the panels one after the other.</summary>
    bool CanBeTapped(string button) => Object.Find<Button>($"Bottom UI/{button}") is { Interactable: true, Enabled: true, Object.Active: true };
}
