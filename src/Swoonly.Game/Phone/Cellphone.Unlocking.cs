namespace Swoonly.Game;

/// <summary>Who can be written to, and when she has more to tell.</summary>
public sealed partial class Cellphone
{
    const string UnlockedKey = "UnlockedPFS";

    /// <summary>Chats with the first girls belong to who has won them and bought the number.</summary>
    static readonly Dictionary<short, Balance.GirlName> Bought = new()
    {
        [23] = Balance.GirlName.Dadive, [24] = Balance.GirlName.Doz, [25] = Balance.GirlName.Quill, [26] = Balance.GirlName.Elle, [27] = Balance.GirlName.Iro, [28] = Balance.GirlName.Bonnibel,
        [29] = Balance.GirlName.Fumi, [30] = Balance.GirlName.Bearverly, [31] = Balance.GirlName.Rudi, [32] = Balance.GirlName.Alpha, [33] = Balance.GirlName.Pamu, [34] = Balance.GirlName.Luna,
        [36] = Balance.GirlName.Eva, [37] = Balance.GirlName.Karma, [38] = Balance.GirlName.Sutra, [46] = Balance.GirlName.Zerad,
    };

    /// <summary>Chats that come with a girl who was bought herself.</summary>
    static readonly Dictionary<short, KorvaneInventory.KorvaneItem> Included = new()
    {
        [39] = KorvaneInventory.KorvaneItem.Zovir, [40] = KorvaneInventory.KorvaneItem.Revuvi, [41] = KorvaneInventory.KorvaneItem.Vaviduvev, [42] = KorvaneInventory.KorvaneItem.Suzu,
        [43] = KorvaneInventory.KorvaneItem.Mallory, [44] = KorvaneInventory.KorvaneItem.Didad,
    };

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
    public static bool IsVisible(short id)
    {
        if (HasBegun(id)) return true;
        if (id == 45) return IsLover(Balance.GirlName.Dodizez);
        return Bought.TryGetValue(id, out var girl) || (Included.TryGetValue(id, out var item) && Enum.TryParse(item.ToString(), out girl)) ? IsLover(girl) : false;
    }

    public static bool MeetsRequirements(short id) => id switch
    {
        1 => Likes(Balance.GirlName.Elle, 2),
        2 => Likes(Balance.GirlName.Iro, 2),
        3 => Likes(Balance.GirlName.Zerad, 2),
        4 => IsLover(Balance.GirlName.Doz),
        5 => Likes(Balance.GirlName.Iro, 6),
        6 => Knows(Requirement.Skill.Buff, 25),
        7 => Works(Requirement.JobType.Computers, 2),
        8 => HasSeen(1, pictures: 3),
        9 => GameState.TimeMultiplier.Value >= 25,
        10 => Girl.FindGirl(Balance.GirlName.Pamu) is { } pamu && (pamu.Love >= 1 || pamu.Hearts > 0),
        11 => HasSeen(10, pictures: 3),
        12 => Likes(Balance.GirlName.Rudi, 1),
        13 => Knows(Requirement.Skill.Angst, 20),
        14 => Knows(Requirement.Skill.Tenderness, 25),
        15 => IsLover(Balance.GirlName.Bonnibel),
        16 => Likes(Balance.GirlName.Bearverly, 6),
        17 => Knows(Requirement.Skill.Suave, 25),
        18 => HasSeen(11, pictures: 3),
        19 => Likes(Balance.GirlName.Bonnibel, 4),
        20 => Likes(Balance.GirlName.Fumi, 5),
        21 => Likes(Balance.GirlName.VEzara, 2),
        22 => GameState.GetAchievements() is { } achievements && achievements.GetAchievementFromIndex(473) == null,
        35 => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Brie),
        45 => IsLover(Balance.GirlName.Dodizez),
        _ when Bought.TryGetValue(id, out var girl) => IsLover(girl) && HasNumber(girl),
        _ when Included.TryGetValue(id, out var item) =>
            KorvaneInventory.HasItem(item) && Enum.TryParse<Balance.GirlName>(item.ToString(), out var girl) && IsLover(girl),
        _ => false,
    };

    /// <summary>Whether that conversation can take place. Nobody waits for the first one, 0.</summary>
    public static bool HasConversation(short id, int conversationId) => !IsDownloadRequired(id) && (id, conversationId) switch
    {
        (1, 1) => HasSeen(8, pictures: 1),
        (1, 2) => true,
        (2, 1) => Likes(Balance.GirlName.Iro, 7),
        (2, 2) => true,
        (3, 1) => Likes(Balance.GirlName.Zerad, 6),
        (4, 1) => IsLover(Balance.GirlName.Quill),
        (4, 2) => IsLover(Balance.GirlName.Elle),
        (4, 3) => IsLover(Balance.GirlName.Iro),
        (5, 1) => Works(Requirement.JobType.Lifeguard, 5),
        (5, 2) => Knows(Requirement.Skill.Motivation, 35),
        (5, 3) => Knows(Requirement.Skill.Lucky, 45),
        (6, 1) => Works(Requirement.JobType.Movies, 1),
        (6, 2) => Knows(Requirement.Skill.Wisdom, 35),
        (6, 3) => Knows(Requirement.Skill.Funny, 42),
        (7, 1) => Likes(Balance.GirlName.Bearverly, 2),
        (8, 1) => Knows(Requirement.Skill.Wisdom, 40),
        (9, 1) => GameState.TimeMultiplier.Value >= 1024,
        (10, 1) => HasSeen(11, pictures: 6),
        (10, 2) => Works(Requirement.JobType.Sports, 5),
        (11, 1) => Knows(Requirement.Skill.Tenderness, 25),
        (11, 2) => Knows(Requirement.Skill.Tenderness, 30),
        (11, 3) => Knows(Requirement.Skill.Tenderness, 40),
        (11, 4) => Knows(Requirement.Skill.Tenderness, 45),
        (12, 1) => Likes(Balance.GirlName.Rudi, 6),
        (12, 2) => Knows(Requirement.Skill.Wisdom, 32),
        (12, 3) => Knows(Requirement.Skill.Tenderness, 44),
        (13, 1) => Knows(Requirement.Skill.Angst, 30),
        (13, 2) => Works(Requirement.JobType.Art, 4),
        (13, 3) => Knows(Requirement.Skill.Angst, 35),
        (13, 4) => Knows(Requirement.Skill.Funny, 38),
        (13, 5) => Knows(Requirement.Skill.Angst, 40),
        (14, 1) => Knows(Requirement.Skill.Suave, 42),
        (14, 2) => Knows(Requirement.Skill.Badass, 48) && Knows(Requirement.Skill.Lucky, 48),
        (14, 3) => Knows(Requirement.Skill.Funny, 55),
        (15, 1) => Knows(Requirement.Skill.Funny, 35),
        (15, 2) => HasSeen(13, pictures: 5),
        (15, 3) => Knows(Requirement.Skill.Lucky, 38),
        (15, 4) => Knows(Requirement.Skill.Lucky, 40),
        (16, 1) => IsLover(Balance.GirlName.Bearverly),
        (16, 2) => Knows(Requirement.Skill.Smart, 43),
        (19, 1) => Works(Requirement.JobType.Zoo, 2),
        (19, 2) => Works(Requirement.JobType.Zoo, 4),
        (19, 3) => Works(Requirement.JobType.Zoo, 6),
        (43, 1) => true,
        (4 or 5 or 6 or 8 or 9 or 12 or 19, _) => true,
        _ => false,
    };

    /// <summary>Whether the player has been sent so many of a contact's pictures. The list promises it in these words.</summary>
    internal static bool HasSeen(short id, int pictures)
    {
        if (!Universe.CellphoneGirls.TryGetValue(id, out var contact)) return false;
        var sent = contact.Messages.Index().Where(static m => m.Item is PhoneModel.PhoneImage { InGallery: true }).ElementAtOrDefault(pictures - 1);
        // Who has fewer to send has shown them all at her end.
        return contact.PathPref.Tokens > (sent.Item == null ? contact.MessageCount : sent.Index + 1);
    }

    static bool HasBegun(short id) => Universe.CellphoneGirls.TryGetValue(id, out var contact) && contact.DatePref.GetLong(0) != 0;
    static bool Likes(Balance.GirlName girl, int level) => Girl.FindGirl(girl) is { } found && found.Love >= level;
    static bool IsLover(Balance.GirlName girl) => Girl.FindGirl(girl) is { Love: (int)Girl.LoveLevel.Lover };
    static bool Knows(Requirement.Skill skill, int level) => Skills.SkillLevel[(int)skill] >= level;
    static bool Works(Requirement.JobType job, int level) => Job2.ActiveJobs.Exists(j => j.JobType == job && j.Level >= level);
    static bool HasNumber(Balance.GirlName girl) =>
        Enum.TryParse<KorvaneInventory.PhoneFlingPurchases>(girl.ToString(), out var number) && KorvaneInventory.FlingPurchases.HasFlag(number);
}
