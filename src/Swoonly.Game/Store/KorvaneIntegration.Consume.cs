namespace Swoonly.Game;

using static KorvaneResponseError;

public static partial class KorvaneIntegration
{
    /// <summary>Taken from the inventory perhaps, and not paid yet, each with its quantity: the program may end before the answer comes.</summary>
    internal const string UnpaidKey = "UnpaidItems";

    /// <summary>The answer is on its way.</summary>
    static readonly HashSet<string> asked = [];

    static Dictionary<string, int> Unpaid
    {
        get => CountedNames.Read(PlayerPrefs.GetString(UnpaidKey, ignorePes: true));
        set => PlayerPrefs.SetString(UnpaidKey, CountedNames.Write(value), ignorePes: true);
    }

    /// <summary>What the inventory no longer lists, because it was taken shortly before the program ended.</summary>
    static InventoryItem[] Forgotten => [.. Unpaid.Where(static u => !asked.Contains(u.Key)).Select(static u => new InventoryItem { ItemId = u.Key, Quantity = u.Value })];

    static void Consume(InventoryItem item, Action paid)
    {
        var id = item.ItemId!;
        if (item.Quantity <= 0 || !asked.Add(id)) return;
        var unpaid = Unpaid;
        var isRepeated = !unpaid.TryAdd(id, item.Quantity);
        Unpaid = unpaid;
        PlayerPrefs.Save();
        Preferences.Player.WhenSaved(isKept =>
        {
            if (isKept) Take(item, isRepeated, paid);
            // It stays where it is until there is room for the note.
            else asked.Remove(id);
        });
    }

    static void Take(InventoryItem item, bool isRepeated, Action paid)
    {
        var id = item.ItemId!;
        KorvaneClient.ConsumeUserItem(new() { ItemId = id, Quantity = item.Quantity }, reply =>
        {
            asked.Remove(id);
            var isGone = reply.Error?.ErrorType == KorvaneError.InvalidInventoryQuantity;
            // Whether it was taken is unknown: the next inventory asks again.
            if (!reply.Succeeded && !isGone) return;
            var rest = Unpaid;
            rest.Remove(id);
            Unpaid = rest;
            if (reply.Succeeded || isRepeated) paid();
            // The note goes to the disk together with what was paid.
            GameState.currentState?.SaveNow();
        });
    }
}
