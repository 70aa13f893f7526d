namespace Swoonly.Trials;

/// <summary>The whole game over a folder of saves, without a window: the player opens it, reads what it has to say, and looks around.</summary>
sealed class Visit : IDisposable
{
    const string Damage = "Title Screen/Damage Popup";
    const string Feedback = "Canvas/Popups/Feedback Popup";

    readonly TestHost host;

    /// <exception cref="SaveLockedException">Somebody holds the save: the program would say so and end.</exception>
    public Visit(string saves)
    {
        host = new TestHost(new HostOptions { Content = Checkout.Content, Saves = saves, Components = [typeof(Run).Assembly] });
        // What was damaged on purpose is no surprise.
        host.Expect("*");
        try
        {
            Preferences.Load();
            Run.Start();
            LocalServices.Start();
            Scenes.LoadFirst();
            ReadTitle();
            host.Until(static () => GameState.UniverseReady.Value && Scenes.First<TitleScreen>(hiddenToo: true) == null, TimeSpan.FromSeconds(60));
            // A file that was held for a moment keeps the backend away; everybody else hears from it.
            for (var i = 0; i < 90 && !KorvaneIntegration.KorvaneLoaded.Value; i++) host.Frame();
            host.Frame(10);
            if (host.Get(Feedback).IsShown) Told ??= host.Get<Text>(Feedback + "/Dialog/Content").Value;
        }
        catch
        {
            host.Dispose();
            throw;
        }
    }

    /// <summary>What the player was told about the save or the account.</summary>
    public string? Told { get; private set; }

    public bool SaysThatTheDiskIsFull => host.Get("Canvas/Disk Message").IsShown;

    public void Pass(TimeSpan time) => host.Advance(time);

    public int Purchases()
    {
        int? found = null;
        KorvaneClient.GetUserInfo(reply => found = (int)reply.TotalPurchases);
        host.Until(() => found != null);
        return found!.Value;
    }

    public Dictionary<string, string> Slots()
    {
        Dictionary<string, string>? found = null;
        KorvaneClient.GetUserData(new() { Keys = ["save1", "save2"] }, reply => found = reply.Data ?? []);
        host.Until(() => found != null);
        return found!;
    }

    public void Dispose() => host.Dispose();

    void ReadTitle()
    {
        host.Frame(3);
        if (host.Get(Damage).IsShown)
        {
            Told = host.Get<Text>(Damage + "/Dialog/Text").Value;
            host.Frame(15);
            host.Tap(Damage + "/Dialog/Continue Button");
        }
        host.Until(static () => Scenes.Find("Terms") is { Active: true } || PlayerPrefs.GetInt(TermsOfUse.TermsVersionAcceptedKey, ignorePes: true) == TermsOfUse.CurrentTermsVersion);
        if (!host.Get("Terms").Active) return;
        host.Frame(15);
        host.Tap("Terms/Dialog/Accept Button");
    }
}
