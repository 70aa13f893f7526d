namespace Swoonly.Engine;

public sealed partial class Figure
{
    readonly HashSet<string> hidden = [];
    readonly Dictionary<string, Sprite> dresses = [];

    /// <summary>Layers that were switched or dressed by code will be again: they are kept as pictures of their own.</summary>
    readonly HashSet<string> touched = [];

    /// <summary>Hides a layer and all that lies in it. Also holds for the next skeleton.</summary>
    public void ShowLayer(string layer, bool shown)
    {
        if (shown ? !hidden.Remove(layer) : !hidden.Add(layer)) return;
        Retouch(layer);
    }

    /// <summary>Puts a picture in place of a layer's own; null gives that back.</summary>
    public void Dress(string layer, Sprite? picture)
    {
        if (dresses.GetValueOrDefault(layer) == picture) return;
        if (picture == null) dresses.Remove(layer);
        else dresses[layer] = picture;
        Retouch(layer);
    }

    void Retouch(string layer)
    {
        touched.Add(layer);
        areLayersNew = true;
        Restand();
    }

    bool IsHidden(Skeleton skeleton, int layer)
    {
        for (; layer >= 0; layer = skeleton.Plan.Layers[layer].Parent)
            if (hidden.Contains(skeleton.Plan.Layers[layer].Name)) return true;
        return false;
    }
}
