namespace Swoonly.Local;

/// <summary>Plays the commercials that come with the game. Nobody is paid, nobody is told, nothing leaves the computer.</summary>
public sealed class LocalAdNetwork(LocalBackend backend) : IAdNetwork
{
    readonly HashSet<string> ready = [];
    readonly Queue<Advert> programme = new();

    public IAdListener? Listener { get; set; }
    public bool IsInitialized { get; private set; }
    public string CountryCode => "";

    public void Start(IReadOnlyList<string> adUnits) => App.Post(() =>
    {
        IsInitialized = true;
        Listener?.OnInitialized();
    });

    public void SetUserId(string id) { }
    public void SetExtraParameter(string key, string value) { }
    public void SetExtraParameter(string adUnit, string key, string value) { }

    public void Load(string adUnit) => App.Post(() =>
    {
        if (backend.Adverts.Count == 0) return;
        ready.Add(adUnit);
        Listener?.OnLoaded(adUnit);
    });

    public bool IsReady(string adUnit) => ready.Contains(adUnit);

    public void Show(string adUnit, string placement)
    {
        if (!ready.Remove(adUnit)) return;
        Listener?.OnDisplayed(adUnit);
        Commercial.Play(Next(), wasWatched =>
        {
            if (wasWatched) Listener?.OnRewardReceived(adUnit, placement, 1);
            Listener?.OnHidden(adUnit);
        });
    }

    /// <summary>In a new order each time round, so that nothing is seen twice before all was seen once.</summary>
    Advert Next()
    {
        if (programme.Count == 0)
            foreach (var advert in backend.ShuffledAdverts) programme.Enqueue(advert);
        return programme.Dequeue();
    }
}
