namespace Swoonly.Game;

/// <summary>The tokens under which the attribution service knows the game's events: six letters and digits each.</summary>
public sealed partial class AdjustEventManager
{
    const int GirlsWithTokens = 70;

    /// <summary>She has no row in the tables of the girls.</summary>
    const int GirlWithoutToken = 4;

    static readonly Dictionary<string, string> Tokens = new()
    {
        ["fb_mobile_tutorial_completion"] = "tutend",
        ["gamestateprestiged"] = "reset1",
        ["ad_end"] = "adend1",
        ["tutorial_step_ends"] = "tustep",
        ["purchase"] = "bought",
        ["first_purchase"] = "first1",
        ["login"] = "login1",
        ["diddeepprestige"] = "reset2",
        ["fb_mobile_complete_registration"] = "signup",
        ["ad_revenue"] = "adpaid",
        ["ad_start"] = "adbeg1",
    };

    /// <returns>The name itself when the service has no token for it.</returns>
    public static string EventNameToToken(string eventName) => Tokens.GetValueOrDefault(eventName.ToLowerInvariant(), eventName);

    void QueueGirl(string kind, Balance.GirlName girl)
    {
        var index = (int)girl > GirlWithoutToken ? (int)girl - 1 : (int)girl;
        if (index is >= 0 and < GirlsWithTokens) QueueEvent(string.Create(CultureInfo.InvariantCulture, $"{kind}{index:0000}"));
    }
}
