namespace Swoonly.Game;

/// <summary>Recorded and composed voices.</summary>
public sealed partial class Voiceover : Component
{
    public enum BundleType { Girl, Tutorial, Special }

    public void Init(bool load) { }
    public static void LoadBundle(Girl girl) { }
    public static bool Play(Balance.GirlName girl, BundleType bundle, string id, float delay) => false;
    public static bool Play(string girlName, BundleType bundle, string id, float delay) => false;
    public static float GetClipDuration() => 0;
    public static void SetCurrentBundle(BundleType bundle) { }
    public static bool IsVoiceEnabled => false;
    public static void Stop() { }
    public static IEnumerator LoadSpecialBundle(Balance.GirlName girl, bool force) { yield break; }
    public static IEnumerator LoadSpecialBundle(string girlName, bool force) { yield break; }
    public static void UnloadSpecialBundle(Balance.GirlName girl, bool forceUnload) { }
    public static void UnloadSpecialBundle(string girlName, bool forceUnload) { }

    /// <summary>Fetches all voices, so that nobody has to wait for them later.</summary>
    public static void CacheBundles() { }
}
