namespace Swoonly.Engine;

public enum Key
{
    None, Escape, Back, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, Shift, Control, Alt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F11, F12,
}

public static class Keys
{
    static InputState Input => Host.Current.Input;

    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => Input.PressedKeys.Contains(key);

    /// <summary>How often: while a slow frame is drawn, a quick hand presses it more than once.</summary>
    public static int Presses(Key key) => Input.PressedKeys.Count(k => k == key);

    /// <summary>The same for the one who answers it: nobody after him hears of it.</summary>
    public static bool Take(Key key) => Input.TakeKey(key);

    public static bool Held(Key key) => Input.HeldKeys.Contains(key);
    public static bool AnyPressed => Input.PressedKeys.Count > 0;
    public static bool AnyHeld => Input.HeldKeys.Count > 0;
}
