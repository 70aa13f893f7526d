namespace Swoonly.Game;

/// <summary>Hats, hair and two plush toys.</summary>
public sealed partial class Skills
{
    const int AnniversaryHat = 11;

    static readonly Color Chosen = new(57 / 255f, 203 / 255f, 237 / 255f);

    readonly List<Image> hairItems = [];
    readonly List<Image> hatItems = [];
    int plushiesInitialized = -1;

    public List<Sprite> HairCustomization { get; set; } = [];
    public List<Sprite> HatCustomization { get; set; } = [];
    public Sprite? DozPlushy { get; set; }
    public Sprite? QuillPlushy { get; set; }
    public SceneObject? CustomizationItem { get; set; }

    static bool HasDoz => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.DozPlush);
    static bool HasQuill => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.QuillPlush);

    static bool HasAnniversaryHat => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Anniversary2026);

    public void UpdatePlushies()
    {
        Object.Show("Skills Viewer/Doz", HasDoz && dozActive);
        Object.Show("Skills Viewer/Quill", HasQuill && quillActive);
    }

    /// <summary>The list is built again only when there is something new in it.</summary>
    public void InitCustomizationPage(int page)
    {
        var owned = (HasDoz ? 1 : 0) + (HasQuill ? 2 : 0) + (HasAnniversaryHat ? 4 : 0);
        if (owned == plushiesInitialized || CustomizationItem == null || Object.Find("Customization/Scroll Box/Content Panel") is not { } panel) return;
        plushiesInitialized = owned;
        panel.DestroyChildren();
        hairItems.Clear();
        hatItems.Clear();
        if (HasDoz) AddToy(panel, DozPlushy, static () => dozActive, static on => dozActive = on);
        if (HasQuill) AddToy(panel, QuillPlushy, static () => quillActive, static on => quillActive = on);
        for (var i = 0; i < HairCustomization.Count; i++) hairItems.Add(AddChoice(panel, HairCustomization[i], i, static () => hairSelection, static n => hairSelection = n));
        for (var i = 0; i < HatCustomization.Count; i++)
        {
            hatItems.Add(AddChoice(panel, HatCustomization[i], i, static () => hatSelection, static n => hatSelection = n));
            if (i == AnniversaryHat && hatSelection != i && !HasAnniversaryHat)
                hatItems[i].Object.Parent!.Active = false;
        }
        UpdateSelection();
        UpdatePlushies();
    }

    public void UpdateSelection()
    {
        Mark(hairItems, hairSelection);
        Mark(hatItems, hatSelection);
    }

    void AddToy(SceneObject panel, Sprite? picture, Func<bool> isOn, Action<bool> set)
    {
        var item = Add(panel, picture, out var button);
        Mark(item, isOn());
        button?.Clicked.Add(() =>
        {
            set(!isOn());
            Mark(item, isOn());
            UpdatePlushies();
        });
    }

    Image AddChoice(SceneObject panel, Sprite picture, int index, Func<int> selected, Action<int> select)
    {
        var item = Add(panel, picture, out var button);
        button?.Clicked.Add(() =>
        {
            select(selected() == index ? -1 : index);
            UpdateSelection();
            UpdateAvatar();
        });
        return item;
    }

    Image Add(SceneObject panel, Sprite? picture, out Button? button)
    {
        var made = CustomizationItem!.CopyTo(panel);
        button = made.Get<Button>();
        var item = made.Find<Image>("Item")!;
        item.Sprite = picture;
        return item;
    }

    static void Mark(List<Image> items, int selection)
    {
        for (var i = 0; i < items.Count; i++) Mark(items[i], i == selection);
    }

    static void Mark(Image item, bool isChosen)
    {
        var card = item.Object.Parent!;
        card.Get<Image>()!.Tint = isChosen ? Chosen : Color.White;
        card.Show("Chosen", isChosen);
        card.Show("Check", isChosen);
    }
}
