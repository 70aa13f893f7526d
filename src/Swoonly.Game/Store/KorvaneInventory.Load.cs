using System.Text;

namespace Swoonly.Game;

public static partial class KorvaneInventory
{
    /// <summary>Once per run. Two older formats are converted on the way.</summary>
    public static void LoadAwardedItems()
    {
        if (awarded != null) return;
        awarded = [];
        if (PlayerPrefs.HasKey(OldSaveKey, ignorePes: true)) ConvertFlags();
        var saved = PlayerPrefs.GetString(SaveKey, ignorePes: true);
        if (saved.Length == 0) return;
        if (PlayerPrefs.GetInt(VersionKey, ignorePes: true) == 0) ReadBits(saved);
        else ReadNames(saved);
        SetAwardedItems();
    }

    static void ConvertFlags()
    {
        var flags = PlayerPrefs.GetLong(OldSaveKey, ignorePes: true);
        for (var bit = 0; bit < 64; bit++)
        {
            if ((flags & 1L << bit) == 0) continue;
            if (bit >= OldItemCount)
            {
                // The key stays, so that a later version may know the item.
                Log.Error($"[KorvaneInventory] Old item '{1L << bit}' is not valid");
                return;
            }
            awarded!.Add(NameOf((KorvaneItem)bit));
        }
        PlayerPrefs.DeleteKey(OldSaveKey, isLong: true, ignorePes: true);
        SetAwardedItems();
    }

    static void ReadBits(string saved)
    {
        var bits = AutoResizeBitArray.FromBase64(saved) ?? new AutoResizeBitArray(0);
        foreach (var item in Enum.GetValues<KorvaneItem>())
            if (item != KorvaneItem.Unknown && bits[(int)item]) awarded!.Add(NameOf(item));
    }

    static void ReadNames(string saved)
    {
        try
        {
            awarded!.UnionWith(Encoding.UTF8.GetString(Convert.FromBase64String(saved)).Split('|'));
        }
        catch (FormatException e)
        {
            Log.Error($"[KorvaneInventory] the owned items can't be read: {e.Message}");
        }
    }
}
