namespace Swoonly.Game.Tests;

enum Deed { Wait, Tap, DoubleTap, Poke, Drag, Wheel, Press, Type, Resize, Sleep, PutAway, Reopen, Kill }

/// <summary>One thing that a hand does. It can be done again, also when others before it are left out.</summary>
/// <param name="Place">An object, as <see cref="Places"/> names it.</param>
/// <param name="X">Of the window, in thousandths; or how much of it.</param>
readonly record struct Move(Deed Deed, string Place = "", int X = 0, int Y = 0, int ToX = 0, int ToY = 0)
{
    public override string ToString() => Deed switch
    {
        Deed.Tap or Deed.DoubleTap or Deed.Type => $"{Deed} {Place}",
        Deed.Press => $"Press {(Key)X}",
        Deed.Wait => $"Wait {X} frames",
        Deed.Sleep or Deed.PutAway or Deed.Reopen or Deed.Kill => $"{Deed} {X} minutes",
        Deed.Drag => $"Drag {X},{Y} to {ToX},{ToY}",
        _ => $"{Deed} {X},{Y}",
    };
}
