namespace Swoonly.Game;

public static partial class Utilities
{
    /// <summary>Puts the animated picture of a bundle on an element that carries a <see cref="Figure"/>.</summary>
    /// <param name="bundle">Without one nothing happens.</param>
    /// <param name="anchor">A child of the element that marks where this figure stands.</param>
    /// <param name="animationName">Runs from the start and repeats.</param>
    /// <param name="onSuccess">Called when the figure stands.</param>
    /// <param name="animatedPoseElement">Is shown as soon as it has its figure.</param>
    /// <param name="bgElement">Takes the bundle's background.</param>
    /// <param name="prefix">Tells the figures of one bundle apart.</param>
    public static void InitSpineAnimation(Bundle? bundle, string? anchor, string animationName, Action? onSuccess, SceneObject animatedPoseElement, Image? bgElement = null, string? prefix = null)
    {
        if (bundle == null) return;
        string[] names = [.. bundle.AssetNames.Where(n => n.Contains(prefix ?? "", StringComparison.Ordinal) && n.Contains("animat", StringComparison.OrdinalIgnoreCase))];
        if (First<Skeleton>(names) is not { } skeleton || animatedPoseElement.Get<Figure>() is not { } figure)
        {
            Log.Error("Could not load needed assets for animated girl pinup");
            return;
        }
        (figure.Skeleton, figure.Start, figure.StartLoops) = (skeleton, animationName, true);
        // The same figure may be doing something else by now.
        if (figure.On(0)?.Name != animationName) figure.Play(0, animationName, loop: true);
        if (!string.IsNullOrEmpty(anchor) && animatedPoseElement.Find(anchor) is { } marker) animatedPoseElement.Placement = marker.Placement;
        animatedPoseElement.Active = true;
        var background = First<Sprite>(names.Where(static n => n.Contains("bkg", StringComparison.Ordinal)).Reverse())
            ?? First<Sprite>(names.Where(static n => n.Contains("bg", StringComparison.OrdinalIgnoreCase)));
        if (background != null) bgElement?.Sprite = background;
        onSuccess?.Invoke();

        T? First<T>(IEnumerable<string> among) where T : class => among.Select(bundle.Load<T>).FirstOrDefault(static a => a != null);
    }
}
