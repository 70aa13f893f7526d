namespace Swoonly.Game;

/// <summary>Shows what one kind of progress is worth in another.</summary>
public sealed class ExchangePopupController : Component
{
    public enum CurrencyType { Diamonds, ResetBoost, SpeedBoost, Money, TimeBlocks, TimeSkip }

    public Sprite? _diamondsSprite { get; set; }
    public Sprite? _resetBoostSprite { get; set; }
    public Sprite? _speedBoostSprite { get; set; }
    public Sprite? _moneySprite { get; set; }
    public Sprite? _timeBlocksSprite { get; set; }
    public Sprite? _timeSkipSprite { get; set; }

    public void TimeSkipToTimeBlock() => ShowPopup(CurrencyType.TimeSkip, CurrencyType.TimeBlocks, "5", "1");
    public void SpeedBoostToResetBoost() => ShowPopup(CurrencyType.SpeedBoost, CurrencyType.ResetBoost, "x5", "x1");
    public void ResetBoostToMoney() => ShowPopup(CurrencyType.ResetBoost, CurrencyType.Money, "5", Billions(1));
    public void MoneyToDiamonds() => ShowPopup(CurrencyType.Money, CurrencyType.Diamonds, Billions(5), "1");

    public void ShowPopup(CurrencyType fromCurrency, CurrencyType toCurrency, string fromQuantity, string toQuantity)
    {
        Show("Left", fromCurrency, fromQuantity);
        Show("Right", toCurrency, toQuantity);
        Object.Active = true;
    }

    static string Billions(int count) => Translations.Format("exchange_billions", "${0}B", count);

    void Show(string side, CurrencyType currency, string quantity)
    {
        var (icon, name) = DataOf(currency);
        Object.Write($"Dialog/Layout/{side}/Currency Quantity", Translations.Format("text_amount_of", "{0} {1}", quantity, name));
        Object.Find<Image>($"Dialog/Layout/{side}/Currency")?.Sprite = icon;
    }

    (Sprite? Icon, string Text) DataOf(CurrencyType currency) => currency switch
    {
        CurrencyType.Diamonds => (_diamondsSprite, Translations.GetTranslation("exchange_diamonds", "Diamonds")),
        CurrencyType.ResetBoost => (_resetBoostSprite, Translations.GetTranslation("exchange_reset_boost", "Reset Boost")),
        CurrencyType.SpeedBoost => (_speedBoostSprite, Translations.GetTranslation("exchange_speed_boost", "Speed Boost")),
        CurrencyType.Money => (_moneySprite, Translations.GetTranslation("exchange_money", "Money")),
        CurrencyType.TimeSkip => (_timeSkipSprite, Translations.GetTranslation("exchange_time_skip", "Day(s) Time Skip")),
        _ => (_timeBlocksSprite, Translations.GetTranslation("exchange_time_blocks", "Time Blocks")),
    };
}
