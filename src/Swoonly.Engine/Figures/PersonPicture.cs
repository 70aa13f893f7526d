using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Still pictures of people. Nothing is read before somebody looks at them.</summary>
static class PersonPicture
{
    static readonly SKRect Head = SKRect.Create(230, 90, 620, 720);
    static readonly SKRect Square = SKRect.Create(250, 110, 590, 590);

    // Cards show the middle of these, from her hat to her shoulders or to her waist, dialogs all of them.
    static readonly SKRect Card = SKRect.Create(-70, -313, 1230, 1230);
    static readonly SKRect Dress = SKRect.Create(-335, -411, 1750, 1750);

    static readonly SKColor LockedGround = SKColor.Parse("#CDBBD0");

    public static Texture Of(ArtKit kit, Person person, PersonFrame frame) => frame switch
    {
        PersonFrame.Full => Cut(SKRect.Create(Composition.Width, Composition.Height), canvas => DrawLifted(canvas, kit.Compose(person))),
        PersonFrame.Night => Cut(SKRect.Create(Composition.Width, Composition.Height), canvas => DrawLifted(canvas, kit.Compose(person), Halo.AtNight)),
        PersonFrame.Portrait => Cut(Head, canvas => DrawLifted(canvas, kit.Compose(person))),
        PersonFrame.Card => Cut(Card, canvas => DrawIcon(canvas, kit, person, Card)),
        PersonFrame.Dress => Cut(Dress, canvas => DrawIcon(canvas, kit, person, Dress)),
        _ => Cut(Square, canvas => DrawIcon(canvas, kit, person, Square, frame == PersonFrame.Locked)),
    };

    /// <summary>In front of a place that was drawn on the same canvas.</summary>
    public static Texture At(ArtKit kit, Person person, Sprite place) => Cut(SKRect.Create(Composition.Width, Composition.Height), canvas =>
    {
        place.Texture.Draw(canvas, Skia.Covering(SKRect.Create(Composition.Width, Composition.Height), place.Width / place.Height));
        DrawLifted(canvas, kit.Compose(person), place.Name.Contains("moonlight", StringComparison.Ordinal) ? Halo.AtNight : Halo.ByDay);
    });

    /// <summary>As large as its shapes. They are read at once: there is no other way to know its size.</summary>
    public static Texture Of(Composition parts)
    {
        var bounds = parts.Bounds();
        return Cut(SKRect.Create(bounds.Left, bounds.Top, MathF.Max(1, MathF.Ceiling(bounds.Width)), MathF.Max(1, MathF.Ceiling(bounds.Height))), parts.Draw);
    }

    static Texture Cut(SKRect part, Action<SKCanvas> draw) => Texture.FromDrawing(canvas =>
    {
        canvas.ClipRect(SKRect.Create(part.Width, part.Height));
        canvas.Translate(-part.Left, -part.Top);
        draw(canvas);
    }, (int)part.Width, (int)part.Height, "person");

    static void DrawLifted(SKCanvas canvas, Composition figure, float light = Halo.ByDay)
    {
        Halo.Draw(canvas, figure, light);
        figure.Draw(canvas);
    }

    static void DrawIcon(SKCanvas canvas, ArtKit kit, Person person, SKRect ground, bool isLocked = false)
    {
        var backdrop = kit.Recipe(person.Recipe)!["backdrop"];
        using var paint = new SKPaint { IsAntialias = true, Color = isLocked ? LockedGround : backdrop == "" ? SKColors.White : SKColor.Parse(backdrop) };
        canvas.DrawRect(ground, paint);
        paint.Color = SKColors.White.WithAlpha(79);
        if (!isLocked) canvas.DrawCircle(ground.MidX, ground.MidY, ground.Height * 0.46f, paint);

        // Whose hat reaches higher stands a little farther off.
        var figure = kit.Compose(person);
        var above = Math.Max(0, ground.Top + 10 - figure.Bounds().Top);
        var scale = ground.Height / (ground.Height + above);
        canvas.Scale(scale, scale, ground.MidX, ground.Bottom);

        using var unknown = SKColorFilter.CreateColorMatrix([.12f, .23f, .05f, 0, .17f, .10f, .20f, .04f, 0, .08f, .12f, .22f, .05f, 0, .19f, 0, 0, 0, 1, 0]);
        using var dark = new SKPaint { ColorFilter = unknown };
        if (isLocked) canvas.SaveLayer(dark);
        figure.Draw(canvas);
        if (isLocked) canvas.Restore();
    }
}
