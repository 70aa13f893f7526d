namespace Swoonly.Game;

/// <summary>What stands in front of her on a date: popcorn, or the player. Each thing is called like its date.</summary>
public sealed class DateFront : Component
{
    public void Show(Requirement.DateType date)
    {
        foreach (var thing in Object.Children) thing.Active = thing.Name == date.ToString();
    }
}
