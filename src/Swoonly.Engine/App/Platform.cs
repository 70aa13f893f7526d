using System.Numerics;

namespace Swoonly.Engine;

public static class App
{
    public static string Version => "";
    public static string Revision => "";
    public static string Identifier => "";
    public static bool IsDebugBuild => false;
    public static bool IsFocused => true;
    public static bool IsPaused => false;
    public static string? LaunchLink => null;
    public static Signal<string> LinkReceived { get; } = new();
    public static void Post(Action action) => Host.Current.Work.Post(action);
    public static void Quit() { }
    public static bool OpenLink(string url) => false;
}
public enum WindowMode { Window, FullScreen }
public readonly record struct DisplayMode(int Width, int Height, float Rate);
public static class Screen
{
    public static Vector2 Pixels => Host.Current.Screen.Pixels;
    public static Rect SafeArea => default;
    public static Vector2 Canvas => Host.Current.Screen.Canvas;
    public static float Aspect => Pixels.Y / Pixels.X;
    public static IReadOnlyList<DisplayMode> Modes => [];
    public static DisplayMode Mode { get; set; }
    public static WindowMode Window { get; set; }
    public static bool VSync { get; set; }
    public static int TargetRate { get; set; } = 60;
    public static string[] Qualities => [];
    public static int Quality { get; set; }
    public static CaptureRequest Capture(SceneObject? area = null) => new();
}
public sealed class CaptureRequest : IWait { public bool Done { get; internal set; } public Texture Picture { get; internal set; } = null!; }
public static class Device
{
    public static string Model => "";
    public static string Kind => "";
    public static string System => "";
    public static string SystemFamily => "";
    public static string Language => "English";
    public static string Region => "US";
    public static int MemoryMB => 0;
    public static string Id => "";
    public static string Clipboard { get; set; } = "";
    public static void Vibrate() { }
}
sealed class AppState { public void Close(Host host) { } }
