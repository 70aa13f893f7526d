namespace Swoonly.Engine;

/// <summary>Shows a sprite in the object's rectangle. Without a sprite nothing is drawn, but the rectangle still takes the pointer.</summary>
public sealed partial class Image : Graphic, IMeasured
{
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            isExchanged |= standIn != null;
            // What comes after nothing, or while nobody looks, has nothing to do with what was seen here before.
            if (value == null || !IsRunning) standIn = null;
            Changed();
            Object.ContentChanged();
        }
    }

    /// <summary>Will be shown here soon, and is drawn while there is time.</summary>
    public Sprite? Next { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepShape { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Keeps the picture's proportions and fills the whole rectangle: what is left over is cut off.</summary>
    public bool Covers { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Stands beside itself as often as there is room, with one in the middle: an awning over the whole window.</summary>
    public bool Repeats { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Borders that keep their size. Pictures that were made as frames bring their own.</summary>
    public Edges? Slices { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>How much is shown. A frame with borders gets shorter instead of being cut, so that a bar keeps its round end.</summary>
    public float Fill
    {
        get;
        set
        {
            var to = Math.Clamp(value, 0, 1);
            if (field == to) return;
            field = to;
            // Whether it can be seen is found out by Step.
            Changes.Looks();
        }
    } = 1;

    public FillFrom From { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Shows only where this picture is opaque.</summary>
    public Sprite? MaskedBy { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>0 nothing, 1 all: a soft edge runs across from the left.</summary>
    public float Wipe { get; set { if (field == value) return; field = value; Changed(); } } = 1;

    /// <summary>Moving stripes at this phase, 0 to 1.</summary>
    public float? Stripes { get; set { if (field == value) return; field = value; Changed(); } }

    public Pixelation? Pixels { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>What it leaves free while that is shown: a dark that lets one thing shine.</summary>
    public SceneObject? Hole { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>How far the hole's edge lies inside that thing's, and how round its corners are.</summary>
    public float HoleMargin { get; set; }
    public float HoleCorner { get; set; }

    /// <summary>
    /// How much larger than its rectangle it is drawn, as a share: a heart that beats. Nothing is laid out for it, and it alone
    /// keeps no window awake. Its edges move by quarters of a pixel: less is not seen.
    /// </summary>
    public float Beat
    {
        get;
        set
        {
            var quarters = 2 * Object.Width * Host.Current.Screen.PixelsPerUnit;
            if (quarters > 0) value = MathF.Round(value * quarters) / quarters;
            if (field == value) return;
            field = value;
            ChangedByLiving();
        }
    }

    /// <summary>A card, a button, a bar: something lies on it.</summary>
    public bool IsFrame => Borders != null;

    Edges? Borders => Slices ?? Sprite?.Slices;

    float IMeasured.PreferredWidth => Sprite?.Width ?? 0;
    float IMeasured.PreferredHeight(float width) => Sprite == null ? 0 : KeepShape && Sprite.Width > 0 ? width * Sprite.Height / Sprite.Width : Sprite.Height;

    // A mask that is painted on looks different without any setter having been called.
    private protected override int LooksVersion => HashCode.Combine(base.LooksVersion, Sprite?.Texture.Version, MaskedBy?.Texture.Version, Hole is { IsShown: true } ? DrawOrder.Box(Hole) : default);
}
