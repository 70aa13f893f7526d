namespace Swoonly.Game;

/// <summary>Smooth chance between about −1 and 1, for things that wobble. The same place always gives the same value.</summary>
public static partial class ZestroNoise
{
    const float Skew = 0.3660254f;
    const float Unskew = 0.21132487f;

    // Written twice, so that an index up to 511 needs no wrapping.
    static readonly byte[] perm = [.. permutation, .. permutation];

    public static float Generate(float x)
    {
        var cell = FastFloor(x);
        var left = x - cell;
        return 0.395f * (Corner(cell, left) + Corner(cell + 1, left - 1));

        static float Corner(int index, float distance)
        {
            var t = 1 - distance * distance;
            return t * t * t * t * grad(perm[index & 255], distance);
        }
    }

    public static float Generate(float x, float y)
    {
        // Mirrored about both axes, which keeps the cells positive.
        (x, y) = (Math.Abs(x), Math.Abs(y));
        var s = (x + y) * Skew;
        var (i, j) = (FastFloor(x + s), FastFloor(y + s));
        var t = (i + j) * Unskew;
        var (x0, y0) = (x - (i - t), y - (j - t));
        var (i1, j1) = x0 > y0 ? (1, 0) : (0, 1);
        // On an axis the cell is −1.
        var (ii, jj) = (i & 255, j & 255);
        return 40 * (Corner(perm[ii + perm[jj]], x0, y0)
            + Corner(perm[ii + i1 + perm[jj + j1]], x0 - i1 + Unskew, y0 - j1 + Unskew)
            + Corner(perm[ii + 1 + perm[jj + 1]], x0 - 1 + 2 * Unskew, y0 - 1 + 2 * Unskew));

        static float Corner(int hash, float x, float y)
        {
            var t = 0.5f - x * x - y * y;
            return t < 0 ? 0 : t * t * t * t * grad(hash, x, y);
        }
    }

    // One below the floor of whole numbers up to 0; the distance to the cell grows with it, so nothing jumps.
    static int FastFloor(float x) => x > 0 ? (int)x : (int)x - 1;

    static float grad(int hash, float x) => ((hash & 8) == 0 ? 1 : -1) * ((hash & 7) + 1) * x;

    static float grad(int hash, float x, float y)
    {
        var (u, v) = (hash & 4) == 0 ? (x, y) : (y, x);
        return ((hash & 1) == 0 ? u : -u) + ((hash & 2) == 0 ? 2 * v : -2 * v);
    }
}
