namespace Swoonly.Game;

/// <summary>The one question before something is bought with money. It also says that nobody is charged.</summary>
public sealed class PaymentQuestion : Component
{
    Action? accepted;
    Action? refused;

    public Text? Item { get; set; }
    public Text? Price { get; set; }

    public void Ask(Store2.KorvaneItem item, Action onAccept, Action? onRefuse)
    {
        (accepted, refused) = (onAccept, onRefuse);
        if (Item != null) Item.Value = Store2.NameOf(item);
        if (Price != null) Price.Value = Store2.PriceToString(item);
        Object.Active = true;
    }

    public void Accept()
    {
        var buy = accepted;
        accepted = refused = null;
        Object.Active = false;
        buy?.Invoke();
    }

    public void Close() => Object.Active = false;

    // However it went away: the buttons of the store wait for an answer.
    protected override void OnDisabled()
    {
        var no = refused;
        accepted = refused = null;
        no?.Invoke();
    }
}
