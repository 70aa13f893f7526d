namespace Swoonly.Game;

/// <summary>A bundle for newcomers: sold for three days from the first start, then never again.</summary>
public sealed class StarterPack : Component
{
    const string Created = "GameStateCreated";
    const string StoreCard = "Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Starter Pack";
    const string Offer = "Popups/Starter Pack";

    /// <summary>Seconds for which a purchase under way keeps the button off.</summary>
    const float PurchasePause = 5;

    /// <summary>Above this a part of the season's boost would be cut off.</summary>
    const int HighestMultiplierOfSeason = 16;

    public static readonly TimeSpan LimitedTime = TimeSpan.FromDays(3);

    bool firstRun = true;
    bool _isActive = true;
    float tick = 1;
    float _disabledTime;

    /// <summary>In UTC; the default date until it is known.</summary>
    public static DateTime EndTime { get; private set; }

    static GameState? State => GameState.currentState;
    static bool IsOwned => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.StarterPack);

    internal static void StartRun() => EndTime = default;

    public void Purchase(bool skipMultiplierCheck)
    {
        // The bundle doubles the bought speed: nothing would be left of that.
        var limit = Universe.PES ? HighestMultiplierOfSeason + 1 : GameState.HighestPurchased;
        var isUseful = skipMultiplierCheck || GameState.PurchasedMultiplier < limit;
        Popup.Show("Max Speed Boost", !isUseful);
        if (!isUseful || Store2.BundleItems == null) return;
        if (Universe.PES) Offers.Buy($".{PesManager.ActivePES?.StarterpackItemId}", State!.Object.Find(Offer)!);
        else
        {
            SetBuyButton(false);
            _disabledTime = PurchasePause;
            // Who has said no may think again at once.
            if (Store2.GetKorvaneItemByIdSuffix(".cstarterpack") is { } pack) Payments.Buy(pack, () => _disabledTime = float.Epsilon);
        }
    }

    protected override void OnCreated() => KorvaneClient.OnKorvaneLogin.Follow(OnLogin);

    protected override void OnFrame()
    {
        if (_disabledTime > 0 && (_disabledTime -= Time.Delta) <= 0) SetBuyButton(!IsOwned);
        if (!GameState.UniverseReady.Value || EndTime == default) return;
        if (Universe.PES)
        {
            Object.Active = false;
            return;
        }
        FollowScreen();
        tick += Time.Delta;
        if (tick < 1) return;
        tick %= 1;
        if (IsOwned) End();
        else Utilities.CheckCachedServerTime(isKnown =>
        {
            if (isKnown) CountDown(EndTime - Utilities.ServerTimeWithOffset);
        }, this);
    }

    void OnLogin(LoginResponse? login)
    {
        if (login is not { Succeeded: true, KorvaneId: not 0 } || Universe.PES) return;
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (!isKnown) Object.Active = false;
            var (created, now) = (SavedDate.FromBinary(PlayerPrefs.GetLong(Created, ignorePes: true)), Utilities.ServerTimeWithOffset);
            // The clock may have been ahead by years at the first start.
            if (created == default || created > now) PlayerPrefs.SetLong(Created, (created = now).ToBinary(), ignorePes: true);
            EndTime = created + LimitedTime;
        }, this);
    }

    /// <summary>The button belongs to the girls' screen, and not over a date or a sheet that covers it.</summary>
    void FollowScreen()
    {
        var isActive = Girls.IsOpen && KorvaneClient.LoggedIn && !Popup.IsSheetOpen;
        if (isActive == _isActive) return;
        _isActive = isActive;
        ShowButton(isActive && !firstRun);
    }

    void CountDown(TimeSpan left)
    {
        if (left < TimeSpan.Zero)
        {
            End();
            return;
        }
        if (firstRun)
        {
            firstRun = false;
            State?.Object.Show(StoreCard, true);
            State?.Object.Show(StoreCard + "/Expiration", true);
            State?.Object.Show("Girls/Sale/Button", false);
            ShowButton(_isActive);
        }
        var time = Utilities.CreateClock(left);
        Object.Write("Button/Text", Utilities.CreateCountdownPostFixShorter(left));
        if (State is not { } state) return;
        state.Object.Write(Offer + "/Dialog/Expiration",
            $"{Translations.GetTranslation("text_limited_time_purchase_firsthalf", "Limited Time Purchase!")}\n{Translations.Format("text_starterpack_countdown_2", "Ends in: {0}", time)}");
        state.Object.Write(StoreCard + "/Expiration/Text", Translations.Format("text_starterpack_countdown_1", "Offer Expires in: {0}", time));
    }

    void End()
    {
        State?.Object.Show(StoreCard, false);
        State?.Object.Show(Offer, false);
        State?.Object.Show("Girls/Sale/Button", true);
        Object.Active = false;
    }

    void ShowButton(bool isShown) => Object.Show("Button", isShown);

    static void SetBuyButton(bool isOn) => State?.Object.Find<Button>(Offer + "/Dialog/Buy Now")?.Interactable = isOn;
}
