namespace Swoonly.Game;

/// <summary>The season that is bought once and then begins whenever the player likes. Stands in the store and in the event center.</summary>
public sealed class PesStoreBundleUi : Component
{
    const string MainReward = nameof(Balance.GirlName.RerodiVevore);

    Store2.KorvaneItem? _pesStoreBundleItem;

    public enum PurchasablePesState { RequiresPurchase, Idle, Running }

    public Button? _purchaseButton { get; set; }
    public Button? _startPesButton { get; set; }
    public Button? _enterPesButton { get; set; }
    public CountdownBehaviour? _countdown { get; set; }

    public PurchasablePesState State { get; private set; }

    static bool IsOwned => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle);
    static PesManager? Running => PesManager.LoadedPES.FirstOrDefault(static s => s.Id == GameState.BoughtSeasonId);

    public void Init(Store2.KorvaneItem pesStoreBundleItem)
    {
        _pesStoreBundleItem = pesStoreBundleItem;
        Object.Show("Sale", pesStoreBundleItem.OnSale);
        if (_purchaseButton != null)
        {
            _purchaseButton.Object.Write("Price", () => Store2.PriceToString(pesStoreBundleItem));
            _purchaseButton.Object.Show("Icon", false);
        }
        _purchaseButton.Rebind(Purchase);
        _startPesButton.Rebind(AskWhetherToStart);
        _enterPesButton.Rebind(static () => GameState.currentState?.EnterPurchasedPesEvent());
        Object.Find<Button>("Info").Rebind(ShowRewards);
        SetUpCountdown([]);
    }

    public void SetCurrentState() => Utilities.CheckCachedServerTime(isKnown =>
    {
        State = !isKnown ? PurchasablePesState.Idle
            : !IsOwned ? PurchasablePesState.RequiresPurchase
            : Running is { } season && season.EndTime > Utilities.ServerTimeWithOffset ? PurchasablePesState.Running
            : PurchasablePesState.Idle;
        Show(_purchaseButton, State == PurchasablePesState.RequiresPurchase);
        Show(_startPesButton, State == PurchasablePesState.Idle);
        Show(_enterPesButton, State == PurchasablePesState.Running);
    }, this);

    protected override void OnEnabled()
    {
        PesManager.OnPesLoaded += SetUpCountdown;
        GameState.GetStore()?.OnFuzzyPesStateUpdated += SetCurrentState;
        SetUpCountdown([]);
    }

    protected override void OnDisabled()
    {
        PesManager.OnPesLoaded -= SetUpCountdown;
        GameState.GetStore()?.OnFuzzyPesStateUpdated -= SetCurrentState;
    }

    static void Show(Button? button, bool isShown)
    {
        if (button == null) return;
        button.Object.Active = isShown;
        button.Interactable = true;
    }

    void SetUpCountdown(IReadOnlyList<PesManager> seasons)
    {
        if (_countdown != null && Running is { } season)
        {
            _countdown.OnCompleted = SetCurrentState;
            _countdown.EndDate = season.EndTime;
        }
        SetCurrentState();
    }

    void Purchase()
    {
        if (_pesStoreBundleItem is not { } item || _purchaseButton is not { } button) return;
        button.Interactable = false;
        // Who thinks better of it may change their mind again.
        Payments.Buy(item, SetCurrentState);
    }

    void AskWhetherToStart()
    {
        if (GameState.FindChild("Popups/PES Start Confirmation") is not { } question) return;
        question.Active = true;
        question.Find<Button>("Dialog/Accept Button").Rebind(() =>
        {
            question.Active = false;
            _startPesButton?.Interactable = false;
            GameState.currentState?.StartPurchasedPesEvent(SetCurrentState);
        });
    }

    static void ShowRewards()
    {
        if (GameState.FindChild("Popups/Fuzzy PES Rewards") is not { } popup) return;
        popup.Active = true;
        if (popup.Find<Image>("Dialog/EventGirl/Icon") is { } icon) Achievements.ShowGirl(icon, MainReward);
    }
}
