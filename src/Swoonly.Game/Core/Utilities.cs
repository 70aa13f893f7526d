namespace Swoonly.Game;

/// <summary>Small services that many parts of the game share; each file holds one subject.</summary>
public static partial class Utilities
{
    public enum AnalyticType
    {
        Unlock, Girl, Prestige, Reset, Login, Gild, Hobby, Conversion, Exception, SummerItem, July2017Item, Zerad2017, Winter2018Item, Velvora2019Item,
    }

    /// <summary>What a price is paid with.</summary>
    public enum CurrencyType { Diamonds, EventCurrency, Tickets }

    public static void PlaySound(Audio.AudioFile sound) => Audio.Current?.PlayOnce(sound);

    /// <summary>Unexpected failures go to the log; all other kinds have no effect.</summary>
    public static void SendAnalytic(AnalyticType type, string data)
    {
        if (type == AnalyticType.Exception) Log.Error($"SendAnalyticException {ToFriendlyString(type)} {data}");
    }

    public static void SendPFUnlockedEvent(Balance.GirlName girl) { }

    public static void SendConversion(string id, string data, double price) { }

    public static void SendGirlUnlockedEvent(Balance.GirlName girl) => SendOnce("GameStateAdjust1", girl, static g => AdjustEventManager.Instance.QueueGirlUnlock(g));

    public static void SendGirlLoverEvent(Balance.GirlName girl) => SendOnce("GameStateAdjust2", girl, static g => AdjustEventManager.Instance.QueueGirlLover(g));

    static void SendOnce(string key, Balance.GirlName girl, Action<Balance.GirlName> send)
    {
        if (Universe.PES) return;
        // A damaged record counts as empty: the worst that follows is a second report.
        var sent = AutoResizeBitArray.FromBase64(PlayerPrefs.GetString(key, ignorePes: true)) ?? new AutoResizeBitArray(0);
        if (sent[(int)girl]) return;
        sent[(int)girl] = true;
        send(girl);
        PlayerPrefs.SetString(key, sent.ToBase64(), ignorePes: true);
    }
}
