using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A picture inside a text.</summary>
/// <param name="Index">Its place on the sheet of <see cref="TextIcons"/>.</param>
/// <param name="Box">Its place in the text.</param>
/// <param name="Letter">Which letter of the text it is.</param>
readonly record struct InlineIcon(int Index, SKRect Box, int Letter);
