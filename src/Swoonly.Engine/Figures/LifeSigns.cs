namespace Swoonly.Engine;

/// <summary>The animations of somebody who is merely there.</summary>
/// <param name="Breathing">Goes on all the time.</param>
/// <param name="Blinks">One of them every few seconds; more frequent ones are listed more often.</param>
/// <param name="Glances">Looking about, less often.</param>
/// <param name="Mouth">The layer that speaks.</param>
/// <param name="Sounds">Its pictures while she speaks.</param>
sealed record LifeSigns(FigureAnimation Breathing, IReadOnlyList<FigureAnimation> Blinks, IReadOnlyList<FigureAnimation> Glances, int Mouth, IReadOnlyList<string> Sounds);
