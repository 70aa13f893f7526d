namespace Swoonly.Engine;

/// <summary>What an animation can do with a layer.</summary>
enum Motion { Move, Turn, Scale, Fade }
