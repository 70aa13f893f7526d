namespace Swoonly.Engine;

/// <summary>Other pictures for some layers, by the name of the layer.</summary>
sealed record FigureLook(string Name, IReadOnlyDictionary<string, string> Arts);
