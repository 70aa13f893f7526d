namespace Swoonly.Game;

/// <summary>The service that lets others pay the player in diamonds, for small favours.</summary>
public interface IOfferWall
{
    /// <summary>There is only one, so that nothing is paid twice.</summary>
    IOfferWallListener? Listener { get; set; }

    /// <param name="user">Who is to be paid.</param>
    void Connect(string user);

    /// <summary>Looks for offers; the listener hears whether there are any.</summary>
    void RequestContent();
    void Show();
}

public interface IOfferWallListener
{
    void OnContent(bool isAvailable);
    void OnShown();
    void OnDismissed();

    /// <param name="favour">The same one may be told again after a login, when the program ended too early. It is paid once.</param>
    /// <param name="diamonds">Its worth.</param>
    void OnEarned(string favour, int diamonds);
}
