using System.Numerics;

namespace Swoonly.Engine;

public partial class TestHost
{
    /// <summary>A real press and release in the middle of the object. Fails, with the reason, when a player could not do it.</summary>
    public void Tap(string path) => Tap(Get(path));

    public void Tap(SceneObject o)
    {
        var middle = Reachable(o);
        Press(middle);
        Release(middle);
    }

    public void Drag(string path, Vector2 by)
    {
        const int frames = 10;
        var from = Reachable(Get(path));
        var to = from + by * new Vector2(1, -1) * Host.Screen.PixelsPerUnit;
        Press(from);
        for (var i = 1; i <= frames; i++)
        {
            Host.Input.PointerMoved(Vector2.Lerp(from, to, i / (float)frames));
            Frame();
        }
        // A finger that rests before it lets go throws nothing.
        Frame(5);
        Release(to);
    }

    public void Wheel(string path, float turns)
    {
        Host.Input.Wheel(Reachable(Get(path)), new Vector2(0, turns));
        Frame();
    }

    void Press(Vector2 pixel)
    {
        Host.Input.PointerMoved(pixel);
        Host.Input.PointerPressed(pixel);
        Frame();
    }

    void Release(Vector2 pixel)
    {
        Host.Input.PointerReleased(pixel);
        Frame();
    }

    Vector2 Reachable(SceneObject o)
    {
        // Nobody taps on what he hasn't seen yet.
        while (Host.Input.Strays.Misses(Middle(o))) Frame();
        if (!o.IsShown) throw new TestFailure($"{o.Path} can't be tapped: {Hidden(o)} is hidden");
        var middle = Middle(o);
        if (!o.IsInView) throw new TestFailure($"{o.Path} can't be tapped: it lies outside the view, at {middle}");
        if (o.Get<Control>() is { CanInteract: false }) throw new TestFailure($"{o.Path} can't be tapped: it is switched off");
        var target = Host.Input.TargetAt(middle);
        if (target == null || (target != o && !target.IsBelow(o) && !o.IsBelow(target))) throw new TestFailure($"{o.Path} can't be tapped: {target?.Path ?? "nothing"} is what lies there");
        return Host.Screen.ToPixels(middle);
    }

    Vector2 Middle(SceneObject o)
    {
        Host.Layout.Run();
        return o.WorldMiddle;
    }

    static string Hidden(SceneObject o)
    {
        var at = o;
        while (at.Parent is { IsShown: false } parent) at = parent;
        return at.Path;
    }
}
