namespace Swoonly.Engine;

/// <summary>A stretch of text that looks the same all along, or one inline icon.</summary>
/// <param name="Text">The letters; one blank for an icon.</param>
/// <param name="Bold">Heavier than the rest.</param>
/// <param name="Italic">Slanted.</param>
/// <param name="Color">Null: the text's own.</param>
/// <param name="Size">Null: the text's own.</param>
/// <param name="Lift">Upwards, in letter heights.</param>
/// <param name="Icon">Place on the icon sheet, or −1.</param>
readonly record struct Stretch(string Text, bool Bold = false, bool Italic = false, Color? Color = null, float? Size = null, float Lift = 0, int Icon = -1);
