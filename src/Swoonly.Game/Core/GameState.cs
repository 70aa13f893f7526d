namespace Swoonly.Game;

/// <summary>The running game. One file per subject.</summary>
public sealed partial class GameState : Component
{
    public static GameState? currentState { get; private set; }
    public static ReactiveProperty<bool> UniverseReady { get; } = new();
    public static bool Initialized { get; set; }

    /// <summary>Made once per run and never replaced.</summary>
    public static AssetBundleManager? AssetManager { get; internal set; }

    /// <summary>There are no adult variants.</summary>
    public const bool NSFW = false;

    /// <summary>The reset boost.</summary>
    public static ReactiveProperty<float> TimeMultiplier { get; } = new(1);
    public static ReactiveProperty<int> Timeline { get; } = new();

    /// <summary>How many hobbies are shown as open.</summary>
    public static int UnlockedHobbies { get; set; }

    public static Girls? GetGirlScreen() => currentState?.Object.Find<Girls>("Girls");
    public static IntroScreen? GetIntroScreen() => currentState?.Object.Find<IntroScreen>("Popups/Intro Tutorial");
    public static TaskManager? GetTaskSystem() => currentState?.Object.Find<TaskManager>("Task System");
    public static Cellphone? GetCellphone() => currentState?.Object.Find<Cellphone>("Cellphone");
    public static Voiceover? Voiceover => currentState?.Object.Get<Voiceover>();

    protected override void OnCreated() => currentState = this;

    public static void HideJobsNotification() { }
    public static void HideStoreNotification() { }
    public static void HideHobbyNotification() { }
    public static void HideGirlNotification() { }
    public void LaunchPromotion() { }
    public void Quit() => App.Quit();
    public void CheckShowPESPromo() { }
    public void CheckUpdateMobileButtons() { }

    public void QueueSave() { }
    public void PrepareReset() { }
}
