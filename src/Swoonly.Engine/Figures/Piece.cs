namespace Swoonly.Engine;

/// <summary>One layer as it is shown: its picture by name, or one that was put on it.</summary>
readonly record struct Piece(int Layer, string Art, Sprite? Dress);
