using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Everything that is shown, from back to front. Drawing follows the list, the pointer searches it backwards.</summary>
sealed class DrawOrder
{
    readonly List<DrawItem> items = [];
    readonly List<DrawClip> clips = [];
    readonly List<(SceneObject Object, float Alpha, bool TakesPointer)>[] lifted = [[], [], [], []];
    int seen = -1;

    public List<DrawItem> Items
    {
        get
        {
            Refresh();
            return items;
        }
    }

    /// <summary>Counts how often the list was made anew. While it stays, nothing has come, gone or moved.</summary>
    public int Stamp { get; private set; }

    public DrawClip ClipOf(in DrawItem item) => clips[item.Clip];

    /// <summary>What remains of an object's rectangle after every clip above it, in canvas units with y up; empty when nothing does.</summary>
    public static SKRect VisiblePart(SceneObject o)
    {
        var part = Box(o);
        // What is lifted over its scene is out of the masks above it.
        for (var at = o; at is { Layer: DrawLayer.Normal, Parent: { } above }; at = above)
            if (above.Get<Mask>() is { IsRunning: true }) part = Meet(part, Box(above));
        return Meet(part, Around(Host.Current.Screen.Canvas));
    }

    void Refresh()
    {
        if (seen == Changes.OfPlaces + Changes.OfTrees) return;
        Host.Current.Layout.Run();
        seen = Changes.OfPlaces + Changes.OfTrees;
        Stamp++;
        items.Clear();
        clips.Clear();
        clips.Add(new DrawClip(Around(Host.Current.Screen.Canvas), null));
        clips.Add(new DrawClip(Around(Host.Current.Screen.Window), null));
        var open = Host.Current.Scenes.Open;
        for (var i = open.Count - 1; i >= 0; i--) List(open[i]);
        List(Host.Current.Scenes.LastingScene);
    }

    void List(Scene scene)
    {
        foreach (var root in scene.RootArray) List(root, 0, 1, true, DrawLayer.Normal);
        for (var layer = DrawLayer.Particles; layer <= DrawLayer.FrontParticles; layer++)
        {
            var above = lifted[(int)layer];
            // Lifted subtrees may lift others, so the list can grow while it is walked.
            for (var i = 0; i < above.Count; i++) List(above[i].Object, 0, above[i].Alpha, above[i].TakesPointer, layer);
            above.Clear();
        }
    }

    void List(SceneObject o, int clip, float alpha, bool takesPointer, DrawLayer layer)
    {
        if (!o.IsShown) return;
        if (o.IsWindowWide && clip == 0) clip = 1;
        if (o.Layer > layer)
        {
            lifted[(int)o.Layer].Add((o, alpha, takesPointer));
            return;
        }
        var drawn = false;
        var catches = false;
        foreach (var component in o.Components)
        {
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Group group:
                    alpha *= group.Alpha;
                    takesPointer &= group.TakesPointer;
                    break;
                case Graphic graphic:
                    drawn = true;
                    catches |= graphic.TakesPointer;
                    break;
                case IDrawn:
                    drawn = true;
                    break;
                case IPointerArea:
                    catches = true;
                    break;
            }
        }
        if (drawn || catches) items.Add(new DrawItem(o, clip, alpha, catches && takesPointer));
        if (o.ChildArray.Length == 0) return;
        if (o.Get<Mask>() is { IsRunning: true } mask)
        {
            clips.Add(new DrawClip(Meet(clips[clip].Box, Box(o)), mask.ByPicture ? new Cut(o, clips[clip].Cut) : clips[clip].Cut));
            clip = clips.Count - 1;
            if (clips[clip].Box.IsEmpty) return;
        }
        foreach (var child in o.ChildArray) List(child, clip, alpha, takesPointer, layer);
    }

    /// <summary>The rectangle around an object, in canvas units with y up (so Top is the lower number).</summary>
    internal static SKRect Box(SceneObject o)
    {
        var own = o.OwnRect;
        return Skia.Around(new SKRect(own.X, own.Y, own.Right, own.Top), o.World);
    }

    static SKRect Meet(SKRect a, SKRect b)
    {
        var both = new SKRect(Math.Max(a.Left, b.Left), Math.Max(a.Top, b.Top), Math.Min(a.Right, b.Right), Math.Min(a.Bottom, b.Bottom));
        return both.Left < both.Right && both.Top < both.Bottom ? both : SKRect.Empty;
    }

    static SKRect Around(Vector2 size) => new(-size.X / 2, -size.Y / 2, size.X / 2, size.Y / 2);
}
