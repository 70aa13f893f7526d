namespace Swoonly.Game;

/// <summary>Pictures and list rows of the universe being played.</summary>
public sealed partial class Universe
{
    IEnumerator LoadGiftIcons() { yield break; }
    IEnumerator LoadOutfitIcons() { yield break; }
    IEnumerator PopulateUniverseData() { yield break; }
}
