namespace Swoonly.Game;

/// <summary>The game's own short pages on terms and privacy, shown in the browser.</summary>
public static class LegalPages
{
    public static void Open(string page) => Log.Info($"[LegalPages] {page}");
}
