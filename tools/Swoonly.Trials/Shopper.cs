namespace Swoonly.Trials;

/// <summary>A player who buys diamonds without pause. Lives in a process of its own, with the real clock and the real writer, until somebody kills it.</summary>
static class Shopper
{
    /// <summary>What a pack holds.</summary>
    public const int Diamonds = 55;

    /// <summary>Starts this program as a shopper.</summary>
    public const string Word = "shop";

    static readonly TimeSpan FrameTime = TimeSpan.FromMilliseconds(8);

    public static int Run(string saves)
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content, Saves = saves, Components = [typeof(Game.Run).Assembly] });
        Preferences.Load();
        Game.Run.Start();
        LocalServices.Start();
        Scenes.LoadFirst();
        for (var bought = 0; ; Thread.Sleep(FrameTime))
        {
            host.Frame();
            if (!GameState.UniverseReady.Value || !KorvaneIntegration.KorvaneLoaded.Value || Store2.GetKorvaneItemByIdSuffix($".diamond{Diamonds}") is not { } pack) continue;
            if (bought++ == 0) Console.WriteLine(Word);
            Payments.Buy(pack);
            GameState.FindChild<PaymentQuestion>("Popups/Confirm Payment")!.Accept();
        }
    }
}
