namespace Swoonly.Game;

/// <summary>Recorded and composed voices.</summary>
public sealed partial class Voiceover : Component
{
    public enum BundleType { Girl, Tutorial, Special }

    public void Init(bool load) { }
    public static void LoadBundle(Girl girl) { }
    public static bool Play(Balance.GirlName girl, BundleType bundle, string id, float delay) => false;
    public static float GetClipDuration() => 0;
    public static void Stop() { }
    public static void SetCurrentBundle(BundleType bundle) { }
}
