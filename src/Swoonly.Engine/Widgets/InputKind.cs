namespace Swoonly.Engine;

/// <summary>What may be written into a field.</summary>
public enum InputKind { Any, Letters, Number, Email }
