namespace Swoonly.Game;

/// <summary>What a season's starter pack shows, wherever it is offered.</summary>
public abstract class PesStarterPack : Component
{
    public Image? _backgroundImage { get; set; }
    public Image? _currencyImage { get; set; }
    public Text? _currencyTxt { get; set; }
    public Text? _valueTxt { get; set; }
    public Button? _button { get; set; }
    public List<Text> _tintedText { get; set; } = [];

    protected void Dress(PesManager season, Sprite? background)
    {
        if (background != null) _backgroundImage?.Sprite = background;
        if (season.CurrencyIcon is { } currency) _currencyImage?.Sprite = currency;
        Object.GetBelow<LocalizedNumber>()?.SetNumber(StarterGift.Season.Money);
        _currencyTxt.Write(() => Translations.Format("season_currency", "{0} (Event Currency)", Translations.GetTranslation("currency_name_p", season.CurrencyNamePlural ?? "")));
        foreach (var text in _tintedText) text.Tint = season.DarkColor;
        if (_valueTxt != null && season.PreviewColors?.ContainsKey("highlightColor") == true) _valueTxt.Style = new() { Outline = season.ColorFromPalette("highlightColor"), OutlineWidth = 0.15f };
    }
}

/// <summary>Tells about the pack inside the season, and leads to the store.</summary>
public sealed class PesStarterPackPopup : PesStarterPack
{
    public void ShowPopup(PesManager pes)
    {
        Dress(pes, pes.PesSalePromoBackgroundImage);
        if (Object.GetBelow<CountdownBehaviour>() is { } countdown)
        {
            countdown.OnCompleted = () => Object.Active = false;
            countdown.EndDate = pes.StarterpackAvailableUntil;
        }
        _button.Rebind(static () => PanelScript.Current?.ClickPESBundles());
        Object.Active = true;
    }
}

/// <summary>The pack on the season's shelf. The store sells it.</summary>
public sealed class PesStarterPackStoreItem : PesStarterPack
{
    public Button? PurchaseButton => _button;

    public void SetupStarterPackStoreItem(PesManager pes)
    {
        Dress(pes, pes.PesSaleStoreBackgroundImage);
        if (Object.GetBelow<CountdownBehaviour>() is { } countdown)
        {
            countdown.OnCompleted = static () => GameState.GetStore()?.CheckPESPacks();
            countdown.EndDate = pes.StarterpackAvailableUntil;
        }
        else Log.Error("[Store2] PES Starter Pack is missing countdown behaviour!");
    }

    public void ShowStarterPack(bool show) => Object.Active = show;
}
