namespace Swoonly.Game;

/// <summary>A pat instead of a poke.</summary>
public sealed class HeadPat : PokeAnswer;
