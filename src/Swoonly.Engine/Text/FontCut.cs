namespace Swoonly.Engine;

/// <summary>Which member of a family is meant.</summary>
/// <param name="Weight">As in <see cref="FontWeight"/>.</param>
/// <param name="Narrow">The semi-condensed width.</param>
/// <param name="Italic">Slanted.</param>
readonly record struct FontCut(int Weight, bool Narrow, bool Italic);
