namespace Swoonly.Game;

/// <summary>The one question before something is bought with money. It also says that nobody is charged.</summary>
public sealed class PaymentQuestion : Component
{
    Action? accepted;

    public Text? Item { get; set; }
    public Image? Picture { get; set; }
    public Text? Price { get; set; }

    public void Ask(Store2.KorvaneItem item, Action onAccept, Action? onRefuse)
    {
        accepted = onAccept;
        // The buttons of the store wait for an answer.
        Object.Get<Popup>()!.WhenClosed(onRefuse);
        var goods = Store2.GoodsOf(item);
        Item?.Value = goods.Name;
        if (Picture != null) goods.ShowOn(Picture);
        Price.Write(() => Store2.PriceToString(item));
        Object.Active = true;
    }

    /// <summary>Stays until the payment has an answer: the screen would be bright for a moment before she says thanks.</summary>
    public void Accept()
    {
        Object.Get<Popup>()!.WhenClosed(null);
        var pay = accepted;
        accepted = null;
        pay?.Invoke();
    }

    public void Close() => Object.Get<Popup>()!.Close();
}
