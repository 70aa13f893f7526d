namespace Swoonly.Game;

/// <summary>Dates are paid at their beginning. Whoever leaves before the end has been there all the same: time goes on without him.</summary>
public sealed partial class Date
{
    const string UnderWay = "DateUnderWay";
    const string Company = "DateUnderWayWith";

    void Remember()
    {
        PlayerPrefs.SetInt(UnderWay, Data.Id);
        PlayerPrefs.SetInt(Company, Girls.CurrentGirl?.Data.Id ?? 0);
    }

    internal static void Forget()
    {
        PlayerPrefs.DeleteKey(UnderWay);
        PlayerPrefs.DeleteKey(Company);
    }

    /// <summary>At the start of a game, when everybody is there.</summary>
    internal static void EndLast()
    {
        var (date, girl) = (Universe.Dates.GetValueOrDefault((short)PlayerPrefs.GetInt(UnderWay)), Girl.FindGirl((short)PlayerPrefs.GetInt(Company)));
        Forget();
        if (date == null || girl == null) return;
        girl.GiveDate(date.DateType, 1);
        girl.Hearts = Math.Min(girl.HeartRequirement, girl.Hearts + date.Hearts);
        PlayerResources.DateCount++;
    }
}
