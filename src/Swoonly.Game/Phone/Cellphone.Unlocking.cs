namespace Swoonly.Game;

/// <summary>Who can be written to, and when she has more to tell.</summary>
public sealed partial class Cellphone
{
    const string UnlockedKey = "UnlockedPFS";

    static AutoResizeBitArray? s_unlocked;

    /// <summary>The save has changed as a whole.</summary>
    public static void Reset() => s_unlocked = null;

    /// <summary>Once open, a contact stays so, whatever becomes of the condition.</summary>
    public static bool IsUnlocked(short id)
    {
        s_unlocked ??= AutoResizeBitArray.FromBase64(PlayerPrefs.GetString(UnlockedKey, ignorePes: true)) ?? new(0);
        if (HasBegun(id) || s_unlocked[id]) return true;
        if (!MeetsRequirements(id)) return false;
        s_unlocked[id] = true;
        PlayerPrefs.SetString(UnlockedKey, s_unlocked.ToBase64(), ignorePes: true);
        GameState.currentState?.QueueSave();
        return true;
    }

    /// <summary>Whether the phone has something to show: a chat, or one that can be bought.</summary>
    public static bool IsVisible(short id) => HasBegun(id) || ChatRule.BelongsToLover(id);

    public static bool MeetsRequirements(short id) => ChatRule.Of(id)?.IsMet() ?? false;

    /// <summary>Whether that conversation can take place. Nobody waits for the first one, 0.</summary>
    public static bool HasConversation(short id, int conversationId) => !IsDownloadRequired(id) && ChatRule.Of(id, conversationId)?.IsMet() == true;

    static bool HasBegun(short id) => Universe.CellphoneGirls.TryGetValue(id, out var contact) && contact.DatePref.GetLong(0) != 0;
}
