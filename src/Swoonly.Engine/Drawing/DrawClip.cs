using SkiaSharp;

namespace Swoonly.Engine;

/// <param name="Box">What may be painted, in canvas units with y up.</param>
/// <param name="Cut">The masks that cut by their pictures as well.</param>
readonly record struct DrawClip(SKRect Box, Cut? Cut);
