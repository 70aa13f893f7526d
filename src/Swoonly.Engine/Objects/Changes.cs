namespace Swoonly.Engine;

/// <summary>Counts everything that can alter what is seen: trees, places and looks. A frame without a change costs nothing.</summary>
static class Changes
{
    /// <summary>Objects came, went, were shown, hidden or put in another order.</summary>
    public static int OfTrees { get; private set; }

    /// <summary>An object moved, turned or grew.</summary>
    public static int OfPlaces { get; private set; }

    /// <summary>A picture, text or figure looks different.</summary>
    public static int OfLooks { get; private set; }

    /// <summary>Somebody breathed or blinked. That alone needs no more frames than a window at rest.</summary>
    public static int OfBreath { get; private set; }

    public static int All => OfTrees + OfPlaces + OfLooks + OfBreath;

    public static void Tree() => OfTrees++;
    public static void Place() => OfPlaces++;
    public static void Looks() => OfLooks++;
    public static void Breath() => OfBreath++;
}
