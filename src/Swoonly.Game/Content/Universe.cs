using System.Diagnostics.CodeAnalysis;

namespace Swoonly.Game;

/// <summary>
/// The content of the game. What differs between the main game and an event season lies in a universe of its own; whoever asks for
/// the girls or the jobs gets those of the universe being played.
/// </summary>
public sealed partial class Universe : Component
{
    public delegate void UniverseDataEvent(UniverseData universe);

    public const string UNIVERSE_ID_MAIN = "main";
    public const string UNIVERSE_ID_PES = "pes";
    public const string UNIVERSE_DATA_BUNDLE_NAME = "universe/gamedata";

    public sealed class UniverseData(string id)
    {
        public string Id { get; } = id;
        public Dictionary<short, ResourceModel> Resources { get; init; } = [];
        public Dictionary<string, ResourceModel> StringToResource { get; init; } = [];
        public Dictionary<short, GiftModel> Gifts { get; init; } = [];
        public Dictionary<short, HobbyModel> Hobbies { get; init; } = [];
        public Dictionary<short, DateModel> Dates { get; init; } = [];
        public Dictionary<short, JobModel> Jobs { get; init; } = [];
        public Dictionary<short, GirlModel> Girls { get; init; } = [];
        public Dictionary<short, StatsModel> Stats { get; init; } = [];
        public Dictionary<short, PhoneModel> CellphoneGirls { get; init; } = [];
        public List<Bundle> AvatarBundles { get; init; } = [];

        /// <summary>Another record over the same tables.</summary>
        public UniverseData Clone() => new(Id)
        {
            Resources = Resources, StringToResource = StringToResource, Gifts = Gifts, Hobbies = Hobbies, Dates = Dates, Jobs = Jobs, Girls = Girls, Stats = Stats,
            CellphoneGirls = CellphoneGirls, AvatarBundles = AvatarBundles,
        };
    }

    static UniverseDataEvent? currentUniverseChanged;
    static UniverseData? current;

    /// <summary>Raised at the end of <see cref="Init"/>.</summary>
    public static event UniverseDataEvent OnCurrentUniverseChanged
    {
        add => ListenerList.Add(ref currentUniverseChanged, value);
        remove => ListenerList.Remove(ref currentUniverseChanged, value);
    }

    /// <summary>Whether an event season is being played.</summary>
    public static bool PES { get; set; }

    public static UniverseData? MainUniverse { get; private set; }
    public static UniverseData? ParallelUniverse { get; private set; }
    public static UniverseData CurrentUniverse { get => current ??= new UniverseData(UNIVERSE_ID_MAIN); set => current = value; }
    public static string CurrentUniverseId => CurrentUniverse.Id;

    public static Dictionary<short, ResourceModel> Resources => CurrentUniverse.Resources;
    public static Dictionary<string, ResourceModel> StringToResource => CurrentUniverse.StringToResource;
    public static Dictionary<short, GiftModel> Gifts => CurrentUniverse.Gifts;
    public static Dictionary<short, HobbyModel> Hobbies => CurrentUniverse.Hobbies;
    public static Dictionary<short, DateModel> Dates => CurrentUniverse.Dates;
    public static Dictionary<short, JobModel> Jobs => CurrentUniverse.Jobs;
    public static Dictionary<short, GirlModel> Girls => CurrentUniverse.Girls;
    public static Dictionary<short, StatsModel> Stats => CurrentUniverse.Stats;
    public static Dictionary<short, PhoneModel> CellphoneGirls => CurrentUniverse.CellphoneGirls;
    public static List<Bundle> AvatarBundles => CurrentUniverse.AvatarBundles;

    // Content that exists once.
    public static Dictionary<short, OutfitModel> Outfits { get; } = [];
    public static Dictionary<short, AchievementModel> Achievements { get; } = [];
    public static List<CreditsModel> Credits { get; } = [];
    public static Dictionary<short, TaskData> Tasks { get; } = [];
    public static Dictionary<short, EventData> Events { get; } = [];

    // Those of the season that was loaded last.
    public static Dictionary<short, GoalModel> Goals { get; } = [];
    public static List<TutorialStep> PesTutorial { get; } = [];

    /// <summary>The rows of the girl screen.</summary>
    public static Dictionary<short, Girl> GirlList { get; } = [];

    internal static void StartRun()
    {
        PES = loaded = false;
        currentUniverseChanged = null;
        current = MainUniverse = ParallelUniverse = null;
        _giftsIcons = null;
        s_phoneCache.Clear();
        GirlList.Clear();
        ClearSharedTables();
        Goals.Clear();
        PesTutorial.Clear();
    }

    static void ClearSharedTables()
    {
        Outfits.Clear();
        Achievements.Clear();
        Credits.Clear();
        Tasks.Clear();
        Events.Clear();
        Game.Achievements.Categories = new();
    }

    /// <summary>Also finds girls of the main game while a season is played.</summary>
    public static bool TryGetGirlFromKorvaneItemId(string itemID, [NotNullWhen(true)] out GirlModel? girl)
    {
        girl = MainUniverse?.Girls.Values.FirstOrDefault(g => g.KorvaneInventoryId == itemID);
        return girl != null;
    }

    public static Girl? FindGirl(Balance.GirlName name, SceneObject contentPanel) =>
        contentPanel.Children.Select(static c => c.Get<Girl>()).FirstOrDefault(g => g?.GirlName == name);
}
