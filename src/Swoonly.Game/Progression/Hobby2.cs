namespace Swoonly.Game;

/// <summary>A hobby of the hobbies panel.</summary>
public sealed partial class Hobby2 : Component
{
    public static List<Hobby2> ActiveHobbies { get; } = [];

    public HobbyModel Data { get; set; } = null!;
    public bool Gilded { get; private set; }
}
