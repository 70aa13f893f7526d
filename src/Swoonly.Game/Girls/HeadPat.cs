namespace Swoonly.Game;

/// <summary>A pat instead of a poke: the hand comes down three times and stays.</summary>
public sealed class HeadPat : PokeAnswer
{
    const int Pats = 3;

    /// <summary>From one to the next.</summary>
    const float Seconds = 0.4f;

    /// <summary>How far the hand rises, in degrees about the wrist.</summary>
    const float Swing = 16;

    protected override void Grow(float time) =>
        Object.Rotation = time < (Pats - 0.5f) * Seconds ? Swing * MathF.Abs(MathF.Cos(time / Seconds * MathF.PI)) : 0;
}
