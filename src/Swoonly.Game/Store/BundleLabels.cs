namespace Swoonly.Game;

/// <summary>What a bundle contains, written beside its price. The catalog names the parts by promotion words.</summary>
sealed class BundleLabels(string itemIdSuffix, StringComparison comparison, params BundleLabels.Part[] parts)
{
    /// <param name="Word">What the promotion's name contains.</param>
    /// <param name="Label">The text that tells it.</param>
    /// <param name="Usually">How many there are when the catalog does not say.</param>
    /// <param name="Text">From the number.</param>
    public sealed record Part(string Word, string Label, uint Usually, Func<uint, string> Text);

    public static string TimeBlocks(uint count) => count == 1
        ? Translations.GetTranslation("everything_else_33_1", "1 Time Block")
        : Translations.Format("everything_else_33_3", "{0} Time Blocks", count);

    public static string Diamonds(uint count) => Translations.Format("requirements_32_0", "{0} Diamonds", count);

    public void Write(SceneObject card)
    {
        foreach (var part in parts) Utilities.SetText(card, part.Label, part.Text(part.Usually));
        foreach (var entry in Store2.GetKorvaneItemByIdSuffix(itemIdSuffix)?.Metadata?.AlternatePrice ?? [])
            if (Array.Find(parts, p => entry.Promotion?.Contains(p.Word, comparison) == true) is { } part) Utilities.SetText(card, part.Label, part.Text(entry.Quantity));
    }
}
