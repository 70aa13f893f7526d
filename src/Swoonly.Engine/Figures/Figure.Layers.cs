namespace Swoonly.Engine;

public sealed partial class Figure
{
    readonly Dictionary<string, Sprite> dresses = [];

    /// <summary>Layers that were dressed by code will be again: they are kept as pictures of their own.</summary>
    readonly HashSet<string> touched = [];

    /// <summary>Puts a picture in place of a layer's own; null gives that back.</summary>
    public void Dress(string layer, Sprite? picture)
    {
        if (dresses.GetValueOrDefault(layer) == picture) return;
        if (picture == null) dresses.Remove(layer);
        else dresses[layer] = picture;
        touched.Add(layer);
        areLayersNew = true;
        Restand();
    }
}
