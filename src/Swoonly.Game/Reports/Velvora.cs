namespace Swoonly.Game;

/// <summary>The adapter to the other web portal, which is not present either.</summary>
public sealed class Velvora : Component
{
    public enum VelvoraUserGrade { Player, Guest, Staff }

    public Sprite? AdsAvailableSprite { get; set; }
    public Sprite? AdsUnavailableSprite { get; set; }

    public static bool Connected => false;
    public static string GameAuthToken => "";
    public static string UserID => "";
    public static VelvoraUserGrade UserGrade => VelvoraUserGrade.Player;
    public static bool Sandbox => false;

    public static void ShowSignIn() { }
    public static void SubmitQueue() { }
    public static void Submit(string statisticName, int value, bool submitQueue) { }
}
