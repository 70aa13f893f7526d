namespace Swoonly.Game;

/// <summary>One event season: what the backend announced, and what its bundle brought.</summary>
/// <param name="entry">The backend's.</param>
/// <param name="data">The season's own file; the loading reads it when it is not given.</param>
public sealed partial class PesManager(PESData? entry = null, PesData? data = null)
{
    public enum PesSystem { Classic, PlayerChoice }

    /// <summary>A season that comes again has a number higher by this, and with it a new save, new goals and new prizes.</summary>
    public const int NextRound = 100;

    readonly PESData? m_instanceData = entry;
    PesData? s_data = data;

    /// <summary>The season being played.</summary>
    public static PesManager? ActivePES { get; set; }

    /// <summary>The season whose girls are being picked.</summary>
    public static PesManager? SelectedPes { get; set; }

    /// <summary>"pes" and the season's number. Its keys in the save begin with it.</summary>
    public string? Id => m_instanceData == null ? null : IdOf(m_instanceData);
    public int IdNumber => m_instanceData?.Id ?? 0;

    /// <summary>The same in all rounds: who comes later finds the same trophy.</summary>
    public int AchievementId => m_instanceData?.Id % NextRound ?? -1;

    /// <summary>The bundle with its sheets.</summary>
    public string? RootAssetBundleName => m_instanceData?.AssetBundle;

    public DateTime StartTime { get; } = DateOf(entry?.StartOfPES);
    public DateTime EndTime { get; } = DateOf(entry?.EndOfPES);
    public DateTime StarterpackAvailableUntil { get; } = DateOf(entry?.EndOfStarter);

    /// <summary>It sells neither a starter nor a finish pack.</summary>
    public bool DisableBundles => m_instanceData?.DisableBundles ?? false;
    public string? StarterpackItemId => DisableBundles ? null : m_instanceData?.StarterpackItemId;
    public string? FinishpackItemId => DisableBundles ? null : m_instanceData?.FinishpackItemId;
    public bool IsTicketBoothDisabled => m_instanceData?.DisableTicketBooth ?? false;

    /// <summary>Whether a saved party was found instead of a new one being picked.</summary>
    public bool HasSelectedParty { get; set; }

    public bool IsTicketShopActive() => m_instanceData?.IsTicketShopActive ?? false;

    /// <summary>A season may need a newer game.</summary>
    public bool IsClientVersionValid() => m_instanceData is not { MinClientVersion: > 0 and var least } || RequirementData.GetClientVersion() >= least;

    /// <summary>Whether it was ever played and saved.</summary>
    public bool HasEnteredPes() => PlayerPrefs.GetString($"{Id}GameStateDate", ignorePes: true).Length > 0;

    internal static void StartRun()
    {
        ActivePES = SelectedPes = null;
        LoadedPES = [];
        Initialized = false;
        pesLoaded = null;
    }

    /// <summary>From here on names in the save are those of the main game.</summary>
    internal static void Leave()
    {
        ActivePES = null;
        Universe.PES = false;
    }

    /// <summary>It can be played now.</summary>
    /// <param name="now">By the server's clock.</param>
    public bool IsLive(DateTime now) => StartTime <= now && now < EndTime;

    internal bool HasEnded => EndTime != default && Utilities.ServerTimeWithOffset > EndTime;

    static string IdOf(PESData entry) => $"pes{entry.Id}";
    static DateTime DateOf(long? packed) => packed is null or 0 ? default : SavedDate.FromBinary(packed.Value);
}
