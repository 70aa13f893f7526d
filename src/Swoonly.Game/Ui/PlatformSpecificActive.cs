namespace Swoonly.Game;

/// <summary>Keeps its object only in the editions it is meant for.</summary>
public sealed class PlatformSpecificActive : Component
{
    [Flags]
    public enum Platforms { None = 0, Android = 1, EpicGames = 2, Ios = 4, Jadeport = 8, Velvora = 16, Steam = 32, All = int.MaxValue }

    const Platforms Running = Platforms.Android;

    public Platforms ActiveOn { get; set; }

    protected override void OnEnabled() => Object.Active = (ActiveOn & Running) != 0;
}
