namespace Swoonly.Game;

/// <summary>The seasons that can be entered. None can be played yet, so none is listed.</summary>
public sealed partial class PesManager
{
    public static IReadOnlyList<PesManager> LoadedPES { get; private set; } = [];

    /// <summary>The list is complete.</summary>
    public static bool Initialized { get; private set; }

    /// <param name="seasons">As the backend announces them.</param>
    public static IEnumerator LoadPes(PESData[] seasons)
    {
        Initialized = true;
        GameState.currentState?.ProcessPESPopups();
        yield break;
    }
}
