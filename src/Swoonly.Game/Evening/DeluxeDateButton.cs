namespace Swoonly.Game;

/// <summary>The way to a dialogue date, in the list of dates.</summary>
public sealed class DeluxeDateButton : Component
{
    Button? _button;

    /// <summary>Asks whether to go.</summary>
    public SceneObject? DatePopup { get; set; }

    /// <summary>Shown when the date can begin.</summary>
    public SceneObject? InfoContainer { get; set; }

    /// <summary>Shown while it is not owned.</summary>
    public SceneObject? PurchaseButton { get; set; }

    /// <summary>What it still takes.</summary>
    public Text? Disclaimer { get; set; }

    public void UpdateState(Girl girl, KorvaneInventory.KorvaneItem item)
    {
        SetupButton();
        var owned = KorvaneInventory.HasItem(item);
        var ready = owned && girl.IsLover;
        if (Disclaimer != null)
        {
            Disclaimer.Object.Active = !ready;
            Disclaimer.Value = owned
                ? Translations.InOneLine(Translations.GetTranslation("everything_else_120_0", "Unlocks at Lover Level"))
                : Translations.GetTranslation("text_requires_store_bundle", "Requires store bundle");
        }
        InfoContainer?.Active = ready;
        PurchaseButton?.Active = !owned;
        _button?.Interactable = ready;
    }

    public void SetupButton()
    {
        if (_button != null) return;
        _button = Object.Get<Button>();
        _button?.Clicked.Add(ShowPopup);
    }

    public void ShowPopup() => DatePopup?.Active = true;
}
