namespace Swoonly.Engine;

/// <summary>Something that an animation announces on its way.</summary>
public readonly record struct FigureEvent(string Name, string Value);
