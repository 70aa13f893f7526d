namespace Swoonly.Game;

/// <summary>What a bundle contains: its card says it, and its buyer gets it. The catalog names the parts by promotion words.</summary>
sealed class BundleContents(string itemIdSuffix, StringComparison comparison, params BundleContents.Part[] parts)
{
    /// <param name="Word">What the promotion's name contains.</param>
    /// <param name="Label">The text that tells it.</param>
    /// <param name="Usually">How many there are when the catalog does not say.</param>
    /// <param name="Text">From the number.</param>
    public sealed record Part(string Word, string Label, uint Usually, Func<uint, string> Text);

    public void Write(SceneObject card)
    {
        foreach (var part in parts) card.Write(part.Label, () => part.Text(CountOf(part, Store2.GetKorvaneItemByIdSuffix(itemIdSuffix))));
    }

    public int CountOf(string word, Store2.KorvaneItem item) => (int)CountOf(parts.Single(p => p.Word == word), item);

    uint CountOf(Part part, Store2.KorvaneItem? item) => (item?.Metadata?.AlternatePrice ?? []).LastOrDefault(e => e.Promotion?.Contains(part.Word, comparison) == true)?.Quantity ?? part.Usually;
}
