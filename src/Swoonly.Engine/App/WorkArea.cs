using System.Numerics;
using SDL;

namespace Swoonly.Engine;

/// <summary>The part of a display that windows share, and where the game's belongs in it.</summary>
/// <param name="Scale">So many pixels its owner wants where others have one. It is 1 where the system itself enlarges what it shows.</param>
readonly record struct WorkArea(SDL_Rect Bounds, float Scale)
{
    /// <summary>For the title bar that the system adds above a window.</summary>
    int Bar => Pixels(40 * Scale);

    /// <summary>A window that fits where it was stays there.</summary>
    /// <param name="wanted">Its size at a scale of 1.</param>
    /// <param name="before">Its upper left corner counts. A new window comes into the middle.</param>
    public SDL_Rect Place(Vector2 wanted, SDL_Rect? before)
    {
        if (before is { } same)
        {
            (same.w, same.h) = (Pixels(wanted.X * Scale), Pixels(wanted.Y * Scale));
            if (Holds(same)) return same;
        }
        var (width, height) = Fitting(wanted);
        var (right, bottom) = (Bounds.x + Bounds.w - width, Bounds.y + Bounds.h - height);
        var at = before ?? new() { x = (Bounds.x + right) / 2, y = (Bounds.y + Bar + bottom) / 2 };
        return new() { x = Math.Max(Bounds.x, Math.Min(at.x, right)), y = Math.Max(Bounds.y + Bar, Math.Min(at.y, bottom)), w = width, h = height };
    }

    /// <summary>Where a window goes that was made for another area, or for this one before it changed; null if it may stay as it is.</summary>
    public SDL_Rect? Receive(SDL_Rect window, WorkArea before, ref Vector2 wanted)
    {
        var isInReach = Holds(new() { x = window.x + window.w / 2, y = window.y });
        if (isInReach && Scale == before.Scale) return null;
        var chosen = before.Wanted(window, wanted);
        // Whoever snaps it to a side here has the system choose its size.
        if (chosen != wanted && Holds(window) && window.h >= Bounds.h - Bar) return null;
        wanted = chosen;
        return Place(wanted, window);
    }

    /// <summary>The size at a scale of 1, judged by what the player made of the window. What only had no room here is still wanted.</summary>
    public Vector2 Wanted(SDL_Rect window, Vector2 before) => (window.w, window.h) == Fitting(before) ? before : new Vector2(window.w, window.h) / Scale;

    /// <summary>In a low area a window is first of all less high, so that letters keep their size.</summary>
    (int Width, int Height) Fitting(Vector2 wanted)
    {
        var height = Math.Min(wanted.Y * Scale, Bounds.h - Bar);
        var width = Math.Min(wanted.X * Scale, height * Math.Max(ScreenState.CanvasWidth / ScreenState.LowestCanvas, wanted.X / wanted.Y));
        return (Pixels(Math.Min(width, Bounds.w)), Pixels(height));
    }

    bool Holds(SDL_Rect window) => window.x >= Bounds.x && window.y >= Bounds.y && window.x + window.w <= Bounds.x + Bounds.w && window.y + window.h <= Bounds.y + Bounds.h;

    static int Pixels(float length) => (int)MathF.Round(length);
}
