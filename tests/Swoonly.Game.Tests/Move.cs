using Swoonly.Local;

namespace Swoonly.Game.Tests;

enum Deed { Wait, Tap, DoubleTap, Poke, Drag, Wheel, Press, Type, Resize, Sleep, PutAway, Reopen, Kill, TurnClock, Unplug, Travel, Follow }

/// <summary>One thing that a hand does. It can be done again, also when others before it are left out.</summary>
/// <param name="What">To tap, as <see cref="Places"/> names it, or to write.</param>
/// <param name="X">A place in thousandths of the window, a size, a key, or how long.</param>
readonly record struct Move(Deed Deed, string What = "", int X = 0, int Y = 0, int ToX = 0, int ToY = 0)
{
    public override string ToString() => Deed switch
    {
        Deed.Tap or Deed.DoubleTap or Deed.Type or Deed.Follow => $"{Deed} {What}",
        Deed.Press => $"Press {(Key)X}",
        Deed.Wait => $"Wait {X} frames",
        Deed.Sleep or Deed.PutAway or Deed.Reopen or Deed.Kill or Deed.TurnClock => $"{Deed} {X} minutes",
        Deed.Drag => $"Drag {X},{Y} to {ToX},{ToY}",
        Deed.Unplug => $"Server: {(BackendFault)X}",
        _ => $"{Deed} {X},{Y}",
    };
}
