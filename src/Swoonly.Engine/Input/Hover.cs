using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Tells objects when the mouse comes over them and leaves. Looks again only when it moved or something else did.</summary>
sealed class Hover
{
    List<SceneObject> entered = [];
    Vector2? seenPlace;
    int seenOrder;
    bool showsHand;

    /// <summary>Null until the mouse was seen, and when it is outside the window.</summary>
    public Vector2? Place { get; set; }

    public void Update(InputState input)
    {
        var order = Host.Current.DrawOrder;
        _ = order.Items;
        if (seenPlace == Place && seenOrder == order.Stamp) return;
        var from = seenPlace ?? Vector2.Zero;
        (seenPlace, seenOrder) = (Place, order.Stamp);

        var now = new List<SceneObject>();
        for (var at = Place is { } place ? input.TargetAt(place) : null; at != null; at = at.Parent) now.Add(at);
        if (now.SequenceEqual(entered)) return;
        var canPress = now.Exists(static o => o.Get<Button>() is { Sink: > 0, CanInteract: true });
        if (canPress != showsHand) Host.Current.App.Platform.ShowHand(showsHand = canPress);
        var before = entered;
        entered = now;
        // It has not moved when something else went away under it.
        var pointer = new Press(now.Count > 0 ? now[0] : before[0], from);
        pointer.MoveTo(Place ?? Vector2.Zero);
        foreach (var left in before)
            if (left.Exists && !now.Contains(left)) PointerCall.Leave.Tell(left, pointer);
        foreach (var reached in now)
            if (!before.Contains(reached)) PointerCall.Enter.Tell(reached, pointer);
    }
}
