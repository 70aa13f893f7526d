namespace Swoonly.Game;

/// <summary>What a new level pays in an event season.</summary>
public sealed partial class Girl
{
    public void AwardDiamonds(int count, int girlId)
    {
        var isTimeWarp = PesManager.ActivePES is { IsTimeWarp: true };
        if (isTimeWarp && !TakeCrystal()) return;
        Utilities.AwardDiamondsPlayerInitiated(count, "girl_level", GetAnalyticsId());
        var season = PesManager.ActivePES;
        var currency = Utilities.CurrencyName(Utilities.CurrencyType.EventCurrency, count);
        var crystal = Translations.GetTranslation("the_rest_timewarp_ui_6", "Time Crystal");
        var prize = (isTimeWarp, count) switch
        {
            (true, 1) => Translations.Format("text_currency_earned_timewarp_single", "You earned 1 {0} and 1 {1}!", currency, crystal),
            (true, _) => Translations.Format("text_currency_earned_timewarp", "You earned {0} {1} and 1 {2}!", count, currency, crystal),
            (_, 1) => Translations.Format("text_currency_earned_single", "You earned 1 {0}!", currency),
            _ => Translations.Format("text_currency_earned", "You earned {0} {1}!", count, currency),
        };
        Congratulations.Write(NewsOfLevel, Translations.Format("everything_else_11_0", "You reached the next stage with {0}", Translations.TranslateGirlName(GirlName)), prize, season?.CurrencyIcon, isTimeWarp ? Assets.Find<Sprite>("time-warp") : null)?.Active = true;
    }

    string HighMark => $"Girl{GirlName.ToLowerFriendlyString()}LoveHighMark";

    internal void ForgetCrystals() => PlayerPrefs.DeleteKey(HighMark);

    /// <summary>A level that was reached before in this season pays nothing again.</summary>
    bool TakeCrystal()
    {
        if (PlayerPrefs.GetInt(HighMark) >= Love) return false;
        GameState.currentState?.AddTimeCrystal();
        PlayerPrefs.SetInt(HighMark, Love);
        GameState.currentState?.QueueSave();
        return true;
    }
}
