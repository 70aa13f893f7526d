namespace Swoonly.Game.Tests;

/// <summary>Looks for ads at a network that seldom has one.</summary>
public sealed class AdProviderTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
    readonly Network network = new();
    readonly List<bool> reports = [];
    readonly AppLovinAdProviderMultiAdBasic provider;

    public AdProviderTests()
    {
        Run.Start();
        provider = new(network) { onRewardedVideoAvailabilityChangedEvent = reports.Add };
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Units_are_asked_in_turn_until_one_has_an_ad()
    {
        provider.Initialize(new() { AdUnits = ["a", "b", "c"] });
        network.Listener!.OnInitialized();
        network.Listener.OnLoadFailed("a", "no fill");
        Assert.Equal("a b", network.Loads);
        host.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal("a b", network.Loads);
        host.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal("a b c", network.Loads);
        network.Listener.OnLoadFailed("c", "no fill");
        Assert.Equal("a b c a", network.Loads);

        network.Ready.Add("a");
        network.Listener.OnLoaded("a");
        network.Listener.OnLoaded("a");
        host.Advance(TimeSpan.FromSeconds(20));
        Assert.Equal(("a b c a", 1), (network.Loads, reports.Count));
        provider.ShowRewardedVideo("TimeSkip");
        Assert.Equal("a TimeSkip", network.Shown);
        network.Ready.Clear();
        network.Listener.OnHidden("a");
        Assert.Equal([true, false], reports);
        Assert.Equal("a b c a a", network.Loads);
    }

    [Fact]
    public void A_provider_that_was_replaced_is_silent()
    {
        provider.Initialize(new());
        network.Listener!.OnInitialized();
        var rewards = 0;
        provider.onRewardedVideoAdRewardedEvent = _ => rewards++;
        new AppLovinAdProviderMultiAdBasic(network) { onRewardedVideoAdRewardedEvent = _ => rewards++ }.Initialize(new());
        network.Listener.OnRewardReceived("a", "", 1);
        Assert.Equal(1, rewards);
        var asked = network.Loads;
        host.Advance(TimeSpan.FromSeconds(30));
        Assert.Equal(asked, network.Loads);
    }

    sealed class Network : IAdNetwork
    {
        readonly List<string> loads = [];

        public string Loads => string.Join(' ', loads);
        public HashSet<string> Ready { get; } = [];
        public string Shown { get; private set; } = "";

        public IAdListener? Listener { get; set; }
        public bool IsInitialized => false;
        public string CountryCode => "";
        public void Start(IReadOnlyList<string> adUnits) { }
        public void SetUserId(string id) { }
        public void SetExtraParameter(string key, string value) { }
        public void SetExtraParameter(string adUnit, string key, string value) { }
        public void Load(string adUnit) => loads.Add(adUnit);
        public bool IsReady(string adUnit) => Ready.Contains(adUnit);
        public void Show(string adUnit, string placement) => Shown = $"{adUnit} {placement}";
    }
}
