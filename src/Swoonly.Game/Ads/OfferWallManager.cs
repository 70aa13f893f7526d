namespace Swoonly.Game;

/// <summary>Offers of others that pay in diamonds. What they pay is kept until the main game can take it.</summary>
public static class OfferWallManager
{
    const string CreditsKey = "AdCredits";

    /// <summary>The favour that was credited last.</summary>
    const string FavourKey = "AdFavour";

    const string StoreButton = "Content/Currency Content/Diamonds/Content/Offer Wall Layout/Offer Wall/Button";

    /// <summary>Null: nobody offers anything here.</summary>
    public static IOfferWall? Platform { get; set; }

    /// <summary>There is something to choose from.</summary>
    public static ReactiveProperty<bool> TapjoyOfferAvailable { get; } = new();

    internal static void StartRun()
    {
        Platform = null;
        TapjoyOfferAvailable.RemoveAllListeners();
        TapjoyOfferAvailable.Force(false);
    }

    /// <summary>The player is known: offers may be asked for.</summary>
    public static void WakeUp()
    {
        if (PrivacySettings.AdsDisabled || Platform is not { } wall || !KorvaneClient.LoggedIn) return;
        wall.Listener = new Listener();
        wall.Connect(GameState.AccountName(KorvaneClient.KorvaneId));
        wall.RequestContent();
        // Something may have been earned while a season was played, or before the game was closed.
        GameState.UniverseReady.RemoveLateListener(PayOut);
        GameState.UniverseReady.Follow(PayOut);
    }

    /// <summary>There may be something new since the login.</summary>
    public static void LookAgain()
    {
        if (!PrivacySettings.AdsDisabled && KorvaneClient.LoggedIn) Platform?.RequestContent();
    }

    /// <summary>The player switched ads on again.</summary>
    public static void ReInitializeAds() => WakeUp();

    public static void ShowOfferwall()
    {
        if (TapjoyOfferAvailable.Value) Platform?.Show();
    }

    static void PayOut(bool isReady)
    {
        var credits = PlayerPrefs.GetInt(CreditsKey, ignorePes: true);
        if (credits <= 0 || !isReady || Universe.PES || GameState.currentState is not { } state) return;
        PlayerPrefs.SetInt(CreditsKey, 0, ignorePes: true);
        Utilities.ForceAwardDiamondsPlayerInitiated(credits, "ad_reward", "Offerwall");
        state.SaveNow();
        // Her thanks come some frames after the question that they are for has closed.
        if (Popup.IsAnyOpen) Popup.Show("Dusk");
        IntroScreen.ThankInTurn(static guide => guide.OfferwallCompletion());
        KorvaneClient.AddApiCount("AndroidOffer");
        Report("ad_end", new() { ["reward"] = credits.ToString(CultureInfo.InvariantCulture) });
    }

    static void Report(string name, Dictionary<string, object> details)
    {
        (details["ad_type"], details["context_of_offer"]) = ("Offerwall", "Store Page");
        AdjustEventManager.Instance.QueueEvent(name, null, details);
    }

    sealed class Listener : IOfferWallListener
    {
        public void OnContent(bool isAvailable)
        {
            TapjoyOfferAvailable.Value = isAvailable && KorvaneClient.LoggedIn && KorvaneIntegration.AdsConfig.AllowTapjoyOfferwall;
            if (GameState.GetStore() is not { } store) return;
            store.Object.Find<Button>(StoreButton)?.Interactable = TapjoyOfferAvailable.Value;
            store.Object.Get<StoreUI>()?.ShowOffers();
        }

        public void OnShown() => Report("ad_start", []);
        public void OnDismissed() => Platform?.RequestContent();

        public void OnEarned(string favour, int diamonds)
        {
            if (diamonds <= 0 || PlayerPrefs.GetString(FavourKey, ignorePes: true) == favour) return;
            // On the disk before anything else: it was earned.
            PlayerPrefs.SetString(FavourKey, favour, ignorePes: true);
            PlayerPrefs.SetInt(CreditsKey, PlayerPrefs.GetInt(CreditsKey, ignorePes: true) + diamonds, ignorePes: true);
            PlayerPrefs.Save();
            Utilities.SayWhereDiamondsWait();
            PayOut(GameState.UniverseReady.Value);
        }
    }
}
