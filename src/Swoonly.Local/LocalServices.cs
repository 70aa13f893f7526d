namespace Swoonly.Local;

/// <summary>Everything a phone and the maker's servers would provide.</summary>
public static class LocalServices
{
    /// <summary>Puts a stand-in below every service of the game. Belongs after the start of a run.</summary>
    /// <param name="withBackend">Off: the game finds no server anywhere.</param>
    public static void Start(bool withBackend = true)
    {
        PlayAgeSignalsWrapper.Platform = static () => new LocalAgeSignals();
        AdjustEventManager.Platform = new LocalAttribution();
        FacebookEventManager.Platform = new LocalSocialNetwork();
        FirebaseClient.Platform = new LocalPushMessages();
        GDPR.Platform = new LocalAdvertisingId();
        MobileNotificationsManager.Platform = new LocalNotifications(new DesktopBubble().Show);
        if (!withBackend) return;
        var backend = LocalBackend.Start();
        Payments.Platform = new LocalPayments(backend);
        AdManager.Network = new LocalAdNetwork(backend);
        OfferWallManager.Platform = new LocalOfferWall(backend);
        // This backend keeps the save slots, so the game may write to them.
        KorvaneClient.UsingKorvane = true;
        ContentHost.Start();
    }
}
