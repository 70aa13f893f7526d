namespace Swoonly.Game;

/// <summary>Gilds a job or a hobby for diamonds.</summary>
public sealed partial class HobbyGild : Component
{
    public void Init(Job2 job) { }
    public void Init(Hobby2 hobby) { }
}
