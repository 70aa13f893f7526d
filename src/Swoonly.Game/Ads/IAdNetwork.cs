namespace Swoonly.Game;

/// <summary>The service that finds rewarded ads and plays them over the game. It answers its listener, on the game's thread.</summary>
public interface IAdNetwork
{
    /// <summary>There is only one, so that an ad is never rewarded twice.</summary>
    IAdListener? Listener { get; set; }

    bool IsInitialized { get; }

    /// <summary>Where the player is, as two letters.</summary>
    string CountryCode { get; }

    void Start(IReadOnlyList<string> adUnits);
    void SetUserId(string id);
    void SetExtraParameter(string key, string value);
    void SetExtraParameter(string adUnit, string key, string value);

    void Load(string adUnit);
    bool IsReady(string adUnit);
    void Show(string adUnit, string placement);
}

public interface IAdListener
{
    void OnInitialized();
    void OnLoaded(string adUnit);
    void OnLoadFailed(string adUnit, string error);
    void OnDisplayed(string adUnit);
    void OnDisplayFailed(string adUnit, int code, string error);

    /// <summary>The player has closed the ad, watched or not.</summary>
    void OnHidden(string adUnit);
    void OnRewardReceived(string adUnit, string reward, int amount);
    void OnRevenuePaid(AdInfo ad);
}

/// <summary>What the network tells about an ad that earned money.</summary>
public sealed record AdInfo(string AdUnit, string Format, string Placement, string NetworkName, string NetworkPlacement, double Revenue, string RevenuePrecision, string CreativeId);
