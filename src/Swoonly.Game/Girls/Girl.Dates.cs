namespace Swoonly.Game;

/// <summary>How she spends the four dates. The evening and its picture in the album come from the same rows.</summary>
public sealed partial class Girl
{
    /// <param name="Holds">Changes to her recipe. A hat stays at home when she wears something on her head, sunglasses also when she has glasses.</param>
    /// <param name="Outfit">While the player has chosen none for her.</param>
    /// <param name="Faces">At the start, from the middle on and at the end. A mood with arms of its own puts down what she holds.</param>
    /// <param name="At">Her place in the evening's picture, from the middle of its upper edge.</param>
    /// <param name="Scale">Below 1 more of the place is seen.</param>
    internal sealed record DatePose(string Holds, string Outfit, string[] Faces, Vector2 At, float Scale);

    static readonly DatePose AnyDate = new("", "own", ["happy", "happy", "happy"], new(0, -96), 0.92f);

    static readonly Dictionary<Requirement.DateType, DatePose> DatePoses = new()
    {
        [Requirement.DateType.MoonlightStroll] = new("+left=lift+prop=lantern+right=cheek", "coat", ["likesyou", "happy", "dizzy"], new(64, -52), 0.8f),
        [Requirement.DateType.MovieTheater] = new("+left=relaxed+right=down", "dress", ["shocked", "tickled", "likesyou"], new(13, -152), 0.86f),
        [Requirement.DateType.Sightseeing] = new("+left=lift+prop=binoculars+right=hip+hat-straw", "dress", ["happy", "dizzy", "happy"], new(-77, -200), 0.7f),
        [Requirement.DateType.Beach] = new("+sunglasses", "bathing", ["tickled", "happy", "likesyou"], new(-70, -234), 0.7f),
    };

    internal static DatePose PoseOn(Requirement.DateType date) => DatePoses.GetValueOrDefault(date, AnyDate);

    /// <param name="date">Where they are.</param>
    /// <param name="act">0 at the start, 1 from the middle on, 2 at the end.</param>
    internal Skeleton? GetSkeleton(Requirement.DateType date, int act) => Skeleton.Person(Recipe + PoseOn(date).Holds, PoseOn(date).Faces[act], OutfitOn(date));

    internal Sprite? GetPicture(Requirement.DateType date, PersonFrame frame) => Sprite.Person(Recipe + PoseOn(date).Holds, PoseOn(date).Faces[0], OutfitOn(date), frame);

    string OutfitOn(Requirement.DateType date) => Clothing == Requirement.OutfitType.None ? PoseOn(date).Outfit : Outfit;
}
