namespace Swoonly.Engine;

/// <summary>Fades between two sizes of blocks; <see cref="Across"/> blocks of size 1 would span the picture, whatever the window.</summary>
public readonly record struct Pixelation(float From, float To, float Blend, float Across);
