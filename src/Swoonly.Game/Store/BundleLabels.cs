namespace Swoonly.Game;

/// <summary>What a bundle contains, written beside its price. The catalog names the parts by promotion words.</summary>
sealed class BundleLabels(string itemIdSuffix, StringComparison comparison, params BundleLabels.Part[] parts)
{
    /// <param name="Word">What the promotion's name contains.</param>
    /// <param name="Label">The text that tells it.</param>
    /// <param name="Usually">How many there are when the catalog does not say.</param>
    /// <param name="Text">From the number.</param>
    public sealed record Part(string Word, string Label, uint Usually, Func<uint, string> Text);

    public void Write(SceneObject card)
    {
        foreach (var part in parts) card.Write(part.Label, () => part.Text(CountOf(part)));
    }

    uint CountOf(Part part) =>
        (Store2.GetKorvaneItemByIdSuffix(itemIdSuffix)?.Metadata?.AlternatePrice ?? []).LastOrDefault(e => e.Promotion?.Contains(part.Word, comparison) == true)?.Quantity ?? part.Usually;
}
