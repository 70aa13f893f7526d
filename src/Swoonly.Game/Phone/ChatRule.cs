namespace Swoonly.Game;

using static Balance.GirlName;
using static Requirement;

/// <summary>What has to happen before somebody writes, and how the list of contacts promises it. One row says both.</summary>
/// <param name="IsMet">Whether it has happened.</param>
/// <param name="Promise">Written as a function: names change with the language.</param>
sealed record ChatRule(Func<bool> IsMet, Func<string> Promise)
{
    /// <summary>The first conversation, 0, stands for the contact herself.</summary>
    static readonly Dictionary<(short Contact, int Conversation), ChatRule> Rules = new()
    {
        [(1, 0)] = Likes(Elle, 2), [(1, 1)] = Seen(8, 1), [(1, 2)] = Always,
        [(2, 0)] = Likes(Iro, 2), [(2, 1)] = Likes(Iro, 7), [(2, 2)] = Always,
        [(3, 0)] = Likes(Balance.GirlName.Zerad, 2), [(3, 1)] = Likes(Balance.GirlName.Zerad, 6),
        [(4, 0)] = Lover(Doz), [(4, 1)] = Lover(Quill), [(4, 2)] = Lover(Elle), [(4, 3)] = Lover(Iro),
        [(5, 0)] = Likes(Iro, 6), [(5, 1)] = Works(JobType.Lifeguard, 5), [(5, 2)] = Knows(Skill.Motivation, 35), [(5, 3)] = Knows(Skill.Lucky, 45),
        [(6, 0)] = Knows(Skill.Buff, 25), [(6, 1)] = Works(JobType.Movies, 1), [(6, 2)] = Knows(Skill.Wisdom, 35), [(6, 3)] = Knows(Skill.Funny, 42),
        [(7, 0)] = Works(JobType.Computers, 2), [(7, 1)] = Likes(Bearverly, 2),
        [(8, 0)] = Seen(1, 3), [(8, 1)] = Knows(Skill.Wisdom, 40),
        [(9, 0)] = Boosted(25), [(9, 1)] = Boosted(1024),
        [(10, 0)] = new(static () => Girl.FindGirl(Pamu) is { } pamu && (pamu.Love >= 1 || pamu.Hearts > 0), static () => Translations.GirlAt(Pamu, Girl.LoveLevel.Adversary)),
        [(10, 1)] = Seen(11, 6), [(10, 2)] = Works(JobType.Sports, 5),
        [(11, 0)] = Seen(10, 3), [(11, 1)] = Knows(Skill.Tenderness, 25), [(11, 2)] = Knows(Skill.Tenderness, 30), [(11, 3)] = Knows(Skill.Tenderness, 40), [(11, 4)] = Knows(Skill.Tenderness, 45),
        [(12, 0)] = Likes(Rudi, 1), [(12, 1)] = Likes(Rudi, 6), [(12, 2)] = Knows(Skill.Wisdom, 32), [(12, 3)] = Knows(Skill.Tenderness, 44),
        [(13, 0)] = Knows(Skill.Angst, 20), [(13, 1)] = Knows(Skill.Angst, 30), [(13, 2)] = Works(JobType.Art, 4), [(13, 3)] = Knows(Skill.Angst, 35), [(13, 4)] = Knows(Skill.Funny, 38), [(13, 5)] = Knows(Skill.Angst, 40),
        [(14, 0)] = Knows(Skill.Tenderness, 25), [(14, 1)] = Knows(Skill.Suave, 42), [(14, 2)] = Knows(Skill.Badass, 48).And(Knows(Skill.Lucky, 48)), [(14, 3)] = Knows(Skill.Funny, 55),
        [(15, 0)] = Lover(Bonnibel), [(15, 1)] = Knows(Skill.Funny, 35), [(15, 2)] = Seen(13, 5), [(15, 3)] = Knows(Skill.Lucky, 38), [(15, 4)] = Knows(Skill.Lucky, 40),
        [(16, 0)] = Likes(Bearverly, 6), [(16, 1)] = Lover(Bearverly), [(16, 2)] = Knows(Skill.Smart, 43),
        [(17, 0)] = Knows(Skill.Suave, 25),
        [(18, 0)] = Seen(11, 3),
        [(19, 0)] = Likes(Bonnibel, 4), [(19, 1)] = Works(JobType.Zoo, 2), [(19, 2)] = Works(JobType.Zoo, 4), [(19, 3)] = Works(JobType.Zoo, 6),
        [(20, 0)] = Likes(Fumi, 5),
        [(21, 0)] = Likes(VEzara, 2),
        [(22, 0)] = new(static () => GameState.GetAchievements() is { } achievements && achievements.GetAchievementFromIndex(Achievements.SacrificedVEzara) == null,
            static () => Translations.Format("the_rest_reqs_sacrifice", "Sacrifice {0}", Translations.TranslateGirlName(VEzara))),
        [(35, 0)] = new(static () => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Brie), static () => Translations.GetTranslation("bundle_brie", "Brie Bundle")),
        [(43, 1)] = Always,
    };

    /// <summary>Whatever follows the last row of theirs comes by itself.</summary>
    static readonly short[] OpenEnded = [4, 5, 6, 8, 9, 12, 19];

    static ChatRule Always => new(static () => true, static () => "");

    /// <returns>Null: never.</returns>
    public static ChatRule? Of(short contact, int conversation = 0)
    {
        if (Rules.TryGetValue((contact, conversation), out var rule)) return rule;
        if (conversation > 0) return OpenEnded.Contains(contact) ? Always : null;
        var girl = PhoneModel.GirlOf(contact);
        if (IsSold(contact)) return Lover(girl) with { IsMet = () => IsLover(girl) && HasNumber(girl) };
        return IsIncluded(contact) ? Lover(girl) with { IsMet = () => IsLover(girl) && (girl == Dodizez || KorvaneInventory.HasItem(girl.ToString())) } : null;
    }

    /// <summary>Chats with the first girls belong to who has won them and bought the number.</summary>
    public static bool IsSold(short contact) => contact is >= 23 and <= 34 or >= 36 and <= 38 or PhoneModel.Zerad;

    /// <summary>Chats that come with a girl who was bought herself.</summary>
    static bool IsIncluded(short contact) => contact is >= 39 and <= 45;

    /// <summary>A lover's number can be bought, or comes with her.</summary>
    public static bool BelongsToLover(short contact) => (IsSold(contact) || IsIncluded(contact)) && IsLover(PhoneModel.GirlOf(contact));

    public static bool IsLover(Balance.GirlName girl) => Girl.FindGirl(girl) is { IsLover: true };

    public static bool HasNumber(Balance.GirlName girl) =>
        Enum.TryParse<KorvaneInventory.PhoneFlingPurchases>(girl.ToString(), out var number) && KorvaneInventory.FlingPurchases.HasFlag(number);

    /// <summary>Whether the player has been sent so many of a contact's pictures.</summary>
    public static bool HasSeen(short id, int pictures)
    {
        if (!Universe.CellphoneGirls.TryGetValue(id, out var contact)) return false;
        var sent = contact.Messages.Index().Where(static m => m.Item is PhoneModel.PhoneImage { InGallery: true }).ElementAtOrDefault(pictures - 1);
        // Who has fewer to send has shown them all at her end.
        return contact.PathPref.Tokens > (sent.Item == null ? contact.MessageCount : sent.Index + 1);
    }

    static ChatRule Likes(Balance.GirlName girl, int level) => new(() => Girl.FindGirl(girl) is { } found && found.Love >= level, () => Translations.GirlAt(girl, (Girl.LoveLevel)level));
    static ChatRule Lover(Balance.GirlName girl) => Likes(girl, (int)Girl.LoveLevel.Lover);
    static ChatRule Knows(Skill skill, int level) => new(() => Skills.SkillLevel[(int)skill] >= level, () => Translations.SkillAt(level, Translations.TranslateSkill(skill)));

    /// <summary>The promise names the title: the first one is level 0.</summary>
    static ChatRule Works(JobType job, int level) => new(() => Job2.ActiveJobs.Exists(j => j.JobType == job && j.Level >= level), () => Translations.InOneLine($"{Translations.TranslateJob(job, level + 1)}\n{Translations.Aside(Translations.TranslateJob(job, 0))}"));

    static ChatRule Boosted(int times) => new(() => GameState.TimeMultiplier.Value >= times, () => Translations.Format("requirements_1_0", "{0}x Reset Boost", times));

    static ChatRule Seen(short contact, int pictures) => new(() => HasSeen(contact, pictures), () =>
        Translations.Count(pictures, "contact_one_picture", "{0} Picture From {1}", "contact_pictures", "{0} Pictures From {1}", Universe.CellphoneGirls.TryGetValue(contact, out var other) ? Translations.GetCellphoneName(other) : ""));

    ChatRule And(ChatRule other) => new(() => IsMet() && other.IsMet(), () => Translations.Both(Promise(), other.Promise()));
}
