namespace Swoonly.Game;

/// <summary>What a new level means, in one sentence that one would tell a friend.</summary>
public sealed partial class Girl
{
    static readonly string[] LevelNews =
    [
        "{0} is cross with you!", "{0} puts up with you!", "{0} half likes you!", "{0} knows your name!", "{0} is your friend!",
        "{0} is your best friend!", "{0} has a crush on you!", "{0} is your sweetheart!", "{0} is your girlfriend!", "{0} is your Lover!",
    ];

    public string NewsOfLevel => Translations.Format($"level_news_{Love}", LevelNews[Math.Clamp(Love, 0, LevelNews.Length - 1)], Translations.TranslateGirlName(GirlName));

    /// <summary>Which picture a level leaves in the album.</summary>
    public static SpriteType? PictureOf(int level) => level switch { 4 => SpriteType.Friendship, 7 => SpriteType.Kiss, 9 => SpriteType.Lover, _ => null };
}
