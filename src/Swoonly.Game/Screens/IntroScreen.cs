namespace Swoonly.Game;

/// <summary>The guide, who leads through the first minutes.</summary>
public sealed partial class IntroScreen : Component
{
    public enum State { GirlsActive = 0, IntroduceJobs = 1, JobsActive = 2, WaitFor250 = 3, SkillsActive = 5, AllActive = 6, HobbiesActive = 7 }

    public static State TutorialState { get; set; }

    internal static void StartRun() => TutorialState = State.GirlsActive;

    public void JobIntro() { }
    public void JobFinished() { }
    public void DadiveFinished() { }
    public void HobbyStart() { }
    public void AffectionStart() { }
    public void PrestigeStart() { }
    public void FinalImageStart() { }
}
