namespace Swoonly.Game;

public static partial class AdManager
{
    /// <summary>Ends when ads can be shown, or are not wanted, or do not come.</summary>
    public static IEnumerator WaitForAdsOrTimeout()
    {
        yield break;
    }
}
