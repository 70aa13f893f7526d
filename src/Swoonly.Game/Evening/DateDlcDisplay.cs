namespace Swoonly.Game;

/// <summary>Shows on the girl screen who can be taken on a dialogue date, and leads there or to the store.</summary>
public sealed class DateDlcDisplay : Component
{
    const string KnownItem = "vedovadlc";

    readonly Dictionary<int, GirlInfoItemPair> _dates = [];
    GirlInfoItemPair? _currentInfo;

    public sealed class GirlInfo : ISceneRecord
    {
        public Balance.GirlName GirlName { get; set; }

        /// <summary>What the promotion list calls the date.</summary>
        public string ItemId { get; set; } = "";

        /// <summary>Her bundle in the store; without blanks also the item that it brings.</summary>
        public string StoreName { get; set; } = "";

        /// <summary>Its card lies far down on its shelf.</summary>
        internal void ShowInStore()
        {
            PanelScript.Current?.ClickValueBundles();
            GameState.GetStore()?.ScrollToGirl(StoreName, isMonster: false, isValueBundle: true, "Value Bundles");
        }
    }

    public sealed record GirlInfoItemPair(KorvaneInventory.KorvaneItem KorvaneItem, GirlInfo GirlInfo);

    public GirlInfo[] DateDlcGirls { get; set; } = [];
    public SceneObject? DisplayContainer { get; set; }
    public Button? DisplayButton { get; set; }
    public Text? DisplayText { get; set; }
    public DeluxeDateButton? DateEntry { get; set; }

    protected override void OnCreated() => DisplayButton?.Clicked.Add(OnClick);

    protected override void OnStart()
    {
        foreach (var info in DateDlcGirls) Register(info);
        KorvaneIntegration.PromotionReady.Follow(OnPromotionReady);
    }

    public void UpdateState(Girl? girl)
    {
        _currentInfo = girl == null || Universe.PES ? null : _dates.GetValueOrDefault((int)girl.GirlName);
        if (_currentInfo is { } known && !IsOffered(known)) _currentInfo = null;
        DateEntry?.Object.Active = _currentInfo != null;
        DisplayContainer?.Active = _currentInfo is { } offered && girl!.IsLover && !KorvaneInventory.HasItem(offered.KorvaneItem);
        if (_currentInfo is not { } date) return;
        DisplayText.Write(() => Translations.Format("text_unlock_dx_date", "Now that you've reached Lover Level you can unlock {0}'s Date DLC!", Translations.TranslateGirlName(girl!.GirlName)));
        DateEntry?.UpdateState(girl!, date.KorvaneItem);
    }

    /// <summary>To the date, or to where it is sold.</summary>
    public void OnClick()
    {
        if (_currentInfo is not { } date) return;
        if (KorvaneInventory.HasItem(date.KorvaneItem))
        {
            Object.Get<Girls>()?.ClickDate();
            return;
        }
        date.GirlInfo.ShowInStore();
    }

    static bool IsOffered(GirlInfoItemPair date) =>
        KorvaneInventory.IsPromoted(date.GirlInfo.ItemId) || KorvaneInventory.HasItem(date.KorvaneItem);

    void Register(GirlInfo info)
    {
        if (info.ItemId != KnownItem) Log.Error($"[DateDlcDisplay] Invalid item ID {info.ItemId}");
        else if (Enum.TryParse<KorvaneInventory.KorvaneItem>(info.StoreName.Replace(" ", ""), out var item)) _dates[(int)info.GirlName] = new(item, info);
        else Log.Error($"[DateDlcDisplay] {info.StoreName} is no item");
    }

    void OnPromotionReady(bool ready)
    {
        if (!ready) return;
        KorvaneInventory.OnInventoryChanged -= OnInventoryChanged;
        KorvaneInventory.OnInventoryChanged += OnInventoryChanged;
        OnInventoryChanged();
    }

    void OnInventoryChanged() => UpdateState(Girls.CurrentGirl);
}
