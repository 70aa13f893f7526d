namespace Swoonly.Game;

/// <summary>The phone platform's name for this device, by which advertisers know it.</summary>
public interface IAdvertisingId
{
    /// <summary>Empty when the player has none.</summary>
    string Read();
}
