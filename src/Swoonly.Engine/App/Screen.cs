using System.Numerics;

namespace Swoonly.Engine;

public enum WindowMode { Window, FullScreen }

/// <param name="Rate">Frames a second, as people count them: nobody wants to choose between 59.95 and 59.96.</param>
public readonly record struct DisplayMode(int Width, int Height, int Rate);

/// <summary>The window and how the canvas lies in it.</summary>
public static class Screen
{
    static ScreenState State => Host.Current.Screen;
    static IPlatform Platform => Host.Current.App.Platform;

    public static Vector2 Pixels => State.Pixels;

    /// <summary>The canvas without display cut-outs, in canvas units.</summary>
    public static Rect SafeArea => State.SafeArea;

    public static Vector2 Canvas => State.Canvas;

    /// <summary>The whole window in canvas units: what is wider or higher than the canvas lies beside it.</summary>
    public static Vector2 Around => State.Window;

    /// <summary>Height over width.</summary>
    public static float Aspect => Pixels.Y / Pixels.X;

    public static IReadOnlyList<DisplayMode> Modes => Platform.Modes;

    /// <summary>Of the display, whatever size the window has. What is set here counts in full screen.</summary>
    public static DisplayMode Mode { get => Platform.Mode; set => Platform.Mode = value; }
    public static WindowMode Window { get => Platform.Window; set => Platform.Window = value; }

    public static bool VSync
    {
        get => State.VSync;
        set
        {
            State.VSync = value;
            Platform.UseVSync(value);
        }
    }

    /// <summary>Frames a second while something moves.</summary>
    public static int TargetRate { get => State.TargetRate; set => State.TargetRate = Math.Clamp(value, 1, 240); }

    /// <summary>Somebody counts the frames: none is left out, even if nothing moves.</summary>
    public static bool IsMeasured { get => State.IsMeasured; set => State.IsMeasured = value; }

    public static string[] Qualities { get; } = ["Low", "Medium", "High"];

    /// <summary>Index into <see cref="Qualities"/>: sharpness of vector art and number of particles.</summary>
    public static int Quality { get => State.Quality; set => State.Quality = Math.Clamp(value, 0, Qualities.Length - 1); }

    /// <summary>Hands out the next frame, or one object of it with what belongs to it: what lies over it isn't in the picture.</summary>
    public static CaptureRequest Capture(SceneObject? area = null) => Host.Current.Renderer.Capture(area);
}
