namespace Swoonly.Game;

/// <summary>What a new level means, in one sentence that one would tell a friend.</summary>
public sealed partial class Girl
{
    static readonly string[] LevelNews =
    [
        "{0} is mad at you!", "{0} puts up with you!", "{0} likes you a little!", "{0} knows your name!", "{0} is your friend!",
        "{0} is your best friend!", "{0} has a crush on you!", "{0} is your sweetheart!", "{0} is your girlfriend!", "{0} is your Lover!",
    ];

    /// <summary>The same of two friends who share one row.</summary>
    static readonly string[] LevelNewsOfTwo =
    [
        "{0} are mad at you!", "{0} put up with you!", "{0} like you a little!", "{0} know your name!", "{0} are your friends!",
        "{0} are your best friends!", "{0} have a crush on you!", "{0} are your sweethearts!", "{0} are your girlfriends!", "{0} are your Lovers!",
    ];

    public string NewsOfLevel
    {
        get
        {
            var (key, news) = AreTwo ? ($"level_news_p_{Love}", LevelNewsOfTwo) : ($"level_news_{Love}", LevelNews);
            return Translations.Format(key, news[Math.Clamp(Love, 0, news.Length - 1)], Translations.TranslateGirlName(GirlName));
        }
    }

    /// <summary>Which picture a level leaves in the album.</summary>
    public static SpriteType? PictureOf(int level) => level switch { 4 => SpriteType.Friendship, 7 => SpriteType.Kiss, 9 => SpriteType.Lover, _ => null };
}
