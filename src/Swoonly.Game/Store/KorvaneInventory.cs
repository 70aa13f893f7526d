using System.Text;

namespace Swoonly.Game;

/// <summary>The durable items the player owns, by lower-case name. The backend decides what was bought; the rest of the game asks here.</summary>
public static partial class KorvaneInventory
{
    public delegate void InventoryChangeDelegate();

    const string SaveKey = "KorvaneAwardedItems";
    const string OutfitPacksKey = "PlayfabInventory";
    const string PhoneNumbersKey = "PlayfabFlingPurchases";
    const string VersionKey = "SaveFileVersion";
    const string OldSaveKey = "PlayfabAwardedItems";

    /// <summary>Ends without the dot that closes every other word.</summary>
    internal const string StoreBundleWord = "pesStoreBundle";

    static HashSet<string>? awarded;

    public static event InventoryChangeDelegate OnInventoryChanged { add => ListenerList.Add(ref inventoryChanged, value); remove => ListenerList.Remove(ref inventoryChanged, value); }
    static InventoryChangeDelegate? inventoryChanged;

    /// <summary>Owned outfit packs.</summary>
    public static Requirement.OutfitType InventoryObjects { get; set; }
    public static PhoneFlingPurchases FlingPurchases { get; set; }
    public static AutoResizeBitArray? Participation { get; set; } = new(0);

    /// <summary>The active promotion words.</summary>
    public static string Promotion { get; set; } = "";

    /// <summary>The backend wants this to be seen.</summary>
    public static bool IsPromoted(string word) => Promotion.Contains(word == StoreBundleWord ? word : word + ".", StringComparison.Ordinal);

    /// <summary>The sale catalog.</summary>
    public static string Catalog { get; set; } = "";

    internal static void StartRun()
    {
        awarded = null;
        inventoryChanged = null;
        InventoryObjects = Requirement.OutfitType.None;
        FlingPurchases = 0;
        Participation = new(0);
        Promotion = Catalog = "";
    }

    internal static void LoadOutfitPacks() => InventoryObjects = (Requirement.OutfitType)PlayerPrefs.GetInt(OutfitPacksKey, ignorePes: true);
    internal static void KeepOutfitPacks() => PlayerPrefs.SetInt(OutfitPacksKey, (int)InventoryObjects, ignorePes: true);
    internal static void LoadPhoneNumbers() => FlingPurchases = (PhoneFlingPurchases)PlayerPrefs.GetLong(PhoneNumbersKey, ignorePes: true);
    internal static void KeepPhoneNumbers() => PlayerPrefs.SetLong(PhoneNumbersKey, (long)FlingPurchases, ignorePes: true);

    public static bool HasItem(KorvaneItem item) => item != KorvaneItem.Unknown && HasItem(item.ToString());

    /// <summary>Also takes the dotted ids of the store, whose last part is the name.</summary>
    public static bool HasItem(string? id)
    {
        if (string.IsNullOrEmpty(id)) return false;
        if (Items.Contains(id.ToLowerInvariant())) return true;
        var dot = id.LastIndexOf('.');
        return dot != 0 && dot != id.Length - 1 && Items.Contains(id[(dot + 1)..].ToLowerInvariant());
    }

    public static bool HasAllItems(KorvaneItem[] items) => items.All(HasItem);
    public static bool HasAnyItem(KorvaneItem[] items) => items.Any(HasItem);

    /// <summary>Saves also what was owned already.</summary>
    public static void AwardItem(KorvaneItem item)
    {
        if (item != KorvaneItem.Unknown) AwardItem(item.ToString());
    }

    public static void AwardItem(string? id)
    {
        if (string.IsNullOrEmpty(id)) return;
        Items.Add(id.ToLowerInvariant());
        SetAwardedItems();
    }

    public static void AwardItems(KorvaneItem[] items)
    {
        if (items == null) throw new ArgumentException("Items is null");
        AwardItems([.. items.Where(static i => i != KorvaneItem.Unknown).Select(static i => i.ToString())]);
    }

    public static void AwardItems(string[]? ids)
    {
        var anyNew = false;
        foreach (var id in ids ?? [])
            if (id.Length > 0) anyNew |= Items.Add(id.ToLowerInvariant());
        if (anyNew) SetAwardedItems();
    }

    public static void RemoveItem(KorvaneItem item)
    {
        if (item != KorvaneItem.Unknown && Items.Remove(NameOf(item))) SetAwardedItems();
    }

    public static KorvaneItem[] GetAwardedItems() =>
        [.. Enum.GetValues<KorvaneItem>().Where(static i => i != KorvaneItem.Unknown && Items.Contains(NameOf(i))).Order()];

    /// <summary>Everything owned, also what this version has no <see cref="KorvaneItem"/> for.</summary>
    internal static IReadOnlyCollection<string> Names => Items;

    public static void ClearAwardedItems() => awarded?.Clear();

    public static void DeleteAwardedItems()
    {
        Items.Clear();
        SetAwardedItems();
    }

    /// <summary>Puts another set in the place of this one, saves it once and tells everybody once.</summary>
    internal static void ReplaceAwardedItems(IEnumerable<string> names)
    {
        awarded = [.. names.Select(static n => n.ToLowerInvariant())];
        SetAwardedItems();
    }

    public static bool ParticipatedIn(EventParticipation e) => Participation?[(int)e] ?? false;

    public static void ResetEventListeners() => inventoryChanged = null;

    public static void SetAwardedItems()
    {
        if (awarded == null) return;
        var names = string.Join('|', awarded.Order(StringComparer.InvariantCulture));
        PlayerPrefs.SetString(SaveKey, Convert.ToBase64String(Encoding.UTF8.GetBytes(names)), ignorePes: true);
        PlayerPrefs.SetInt(VersionKey, 1, ignorePes: true);
        ListenerList.Living(ref inventoryChanged)?.Invoke();
    }

    static HashSet<string> Items
    {
        get
        {
            if (awarded == null) LoadAwardedItems();
            return awarded!;
        }
    }

    static string NameOf(KorvaneItem item) => item.ToString().ToLowerInvariant();
}
