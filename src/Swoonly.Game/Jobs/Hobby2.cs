namespace Swoonly.Game;

/// <summary>A hobby of the hobbies panel: it raises its skill, a level at a time.</summary>
public sealed partial class Hobby2 : Component, IUpdateable
{
    public const int MaxLevel = 75;
    internal const int GildedSpeed = 16;

    public static List<Hobby2> ActiveHobbies { get; } = [];

    /// <summary>Ids of the unlocked ones.</summary>
    public static HashSet<short> AvailableHobbies { get; } = [];

    double[] states = [];
    double currentTime;
    bool isActive;
    bool locked = true;
    HobbyAvatar? hobbyAvatar;

    public HobbyModel Data { get; set; } = null!;

    /// <summary>The level of the skill.</summary>
    public ReactiveProperty<int> Level { get; } = new();
    public bool Gilded { get; private set; }
    public bool Locked => locked;
    public new bool Enabled => isActive;

    public Sprite? PlayIcon { get; set; }
    public Sprite? PauseIcon { get; set; }
    public Sprite? BeginIcon { get; set; }

    /// <summary>A hobby that can't teach anything more.</summary>
    public Sprite? Checkbox { get; set; }

    // The viewer's two frames.
    public Sprite? HobbySprite1 { get; private set; }
    public Sprite? HobbySprite2 { get; private set; }

    public static int MinimumLevel
    {
        get
        {
            Skills.Init();
            return Skills.SkillLevel.Min();
        }
    }

    /// <summary>Seconds to the next level. Each takes longer than the one before by the same factor.</summary>
    public double BaseTime
    {
        get
        {
            if (states.Length == 0 && Data != null) states = [.. Enumerable.Range(0, MaxLevel + 1).Select(n => Data.InitialTime * Math.Pow(Data.IncreasePerLevel, n))];
            var time = Level.Value >= 0 && Level.Value < states.Length ? states[Level.Value] : double.MaxValue;
            // A hobby without a time would teach everything at once, for ever.
            return time > 0 ? time : double.MaxValue;
        }
    }

    internal static SceneObject? RowOf(HobbyModel hobby) => GameState.currentState?.Rows<Hobby2>("Hobbies").FirstOrDefault(h => h.Data == hobby)?.Object;

    string Name => Data.Resource.Singular?.English ?? Data.Resource.Name;
    HobbyAvatar? Viewer => hobbyAvatar ??= GameState.currentState?.Object.Find<HobbyAvatar>("Hobbies");

    internal static void StartRun()
    {
        ActiveHobbies.Clear();
        AvailableHobbies.Clear();
    }

    public void LoadSprites()
    {
        if (HobbySprite1 == null) (HobbySprite1, HobbySprite2) = Viewers.Frames("hobbyview_" + Data.SpriteKey);
    }
}
