using System.Numerics;

namespace Swoonly.Engine;

public enum TouchPhase { Began, Moved, Held, Ended }
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);
public sealed class PointerEvent { public Vector2 Position { get; init; } public Vector2 Delta { get; init; } public Vector2 PressedAt { get; init; } public int Id { get; init; } public float HeldFor { get; init; } public SceneObject Target { get; init; } = null!; }
public static class Pointer { public static Vector2 Position => default; public static IReadOnlyList<Touch> Touches => []; public static void ClearSelection() { } }
public class PointerSignals : Component { public Signal<PointerEvent> Down { get; } = new(); public Signal<PointerEvent> Up { get; } = new(); public Signal<PointerEvent> Click { get; } = new(); public Signal<PointerEvent> DragBegin { get; } = new(); public Signal<PointerEvent> Drag { get; } = new(); public Signal<PointerEvent> DragEnd { get; } = new(); }
public enum Key { None, Escape, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, Shift, Control, Alt, F1, F2, F3, F4, F5, F12 }
public static class Keys { public static bool Pressed(Key key) => false; public static bool Held(Key key) => false; public static bool AnyHeld => false; }

