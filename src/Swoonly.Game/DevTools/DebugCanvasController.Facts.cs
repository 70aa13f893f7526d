namespace Swoonly.Game;

/// <summary>What a tester adds to a report about this build and device, and the outcome of the next age check.</summary>
public sealed partial class DebugCanvasController
{
    static readonly (string Label, AgeVerificationTestMode Mode)[] AgeTests =
    [
        ("Age Not Shared (Allowed)", AgeVerificationTestMode.NotShared),
        ("Verification Required (Play Store)", AgeVerificationTestMode.VerificationRequired),
        ("Age Shared: Minor (Blocked)", AgeVerificationTestMode.SharedMinor),
        ("Age Shared: Adult (Allowed)", AgeVerificationTestMode.SharedAdult),
        ("Age Signal Fault", AgeVerificationTestMode.Faulted),
        ("Age Signal Fault: Play Services Outdated", AgeVerificationTestMode.FaultedPlayServicesOutdated),
    ];

    void CreateGameDataPanel(SceneObject menu)
    {
        SceneObject? content = null;
        content = AddPanel(menu, "Game Data", "Game Data", () => LoadGameData(content!));
        AddVerticalLayout(content);
    }

    void LoadGameData(SceneObject panel)
    {
        panel.DestroyChildren();
        var manifest = Preferences.Machine.GetString(AssetBundleManager.VersionKey);
        MakeInfoEntry(panel, "Manifest Pref Value", manifest.Length > 0 ? manifest : "Empty");
        if (GameState.AssetManager is { } manager)
        {
            MakeInfoEntry(panel, "Manifest Override", manager.ManifestOverrideInfo);
            MakeInfoEntry(panel, "Manifest Source", manager.ManifestSource.ToString());
            MakeInfoEntry(panel, "Manifest Path", manager.ManifestPath);
        }
        MakeInfoEntry(panel, "Git Hash", HashData.RecentGitHash[..6]);
        MakeInfoEntry(panel, "Game Version", $"{GameState.CurrentVersion}");
        MakeInfoEntry(panel, "Memory Class", $"{DeviceInfo.MemoryClass} - ({Device.MemoryMB})");
        MakeInfoEntry(panel, "Ad Units", PlayerPrefs.GetString("ApplovinAdUnits", ignorePes: true) is { Length: > 0 } units ? units : "unknown");
        MakeInfoEntry(panel, "Age Verification", AgeVerificationController.StatusText);
        if (manifest.Length > 0) MakeDebugButton(panel, "Manifest: Reset Cache", () => ResetManifest(panel, manifest));
    }

    void ResetManifest(SceneObject panel, string manifest)
    {
        Preferences.Machine.Delete(AssetBundleManager.VersionKey);
        Preferences.Machine.Save();
        Log.Info($"[DEBUG] Cleared cached manifest pref: {manifest}");
        panel.DestroyChildren();
        MakeInfoEntry(panel, "Info", "Reload the game to update manifest info");
        MakeInfoEntry(panel, "Manifest Pref", "Empty");
    }

    void CreateAgeVerificationPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Age Verification", "Age Verification");
        AddVerticalLayout(panel);
        foreach (var (label, mode) in AgeTests) MakeDebugButton(panel, label, () => AgeVerificationController.TestNext(mode));
        MakeInfoEntry(panel, "Age Verification", AgeVerificationController.StatusText);
    }
}
