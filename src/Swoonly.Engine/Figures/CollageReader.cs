using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Reads a collage: a place, people and things from the program's own art, listed from back to front. Places on the canvas are
/// measured from its upper left corner and turns are counter-clockwise, as in skeletons.
/// </summary>
static class CollageReader
{
    const int MostThings = 200;

    /// <summary>Where a person's head is on her own canvas. She is placed and turned by it.</summary>
    static readonly SKPoint Head = new(540, 420);

    /// <exception cref="FormatException">The file is damaged or names what does not exist.</exception>
    public static Texture Read(byte[] data, string name)
    {
        var root = XmlAsset.Root(data);
        var canvas = XmlAsset.Canvas(XmlAsset.Text(root, "Canvas"));
        Action<SKCanvas>[] things = [.. root.Elements().Take(MostThings).Select(e => Thing(e, canvas))];
        return Texture.FromDrawing(Draw, (int)canvas.Width, (int)canvas.Height, name, [.. root.Elements().SelectMany(People)]);

        void Draw(SKCanvas on)
        {
            on.ClipRect(SKRect.Create(canvas.Width, canvas.Height));
            foreach (var draw in things)
            {
                using var restored = new SKAutoCanvasRestore(on);
                draw(on);
            }
        }
    }

    static Action<SKCanvas> Thing(XElement e, SKSize canvas) => e.Name.LocalName switch
    {
        "Picture" => Picture(e, canvas),
        "Person" => Person(e),
        "Light" => Light(e),
        var other => throw new FormatException($"<{other}> is no part of a collage"),
    };

    /// <summary>Without a place of its own it fills the canvas.</summary>
    static Action<SKCanvas> Picture(XElement e, SKSize canvas)
    {
        var name = XmlAsset.Text(e, "Name");
        var picture = Host.Current.Assets.Find<Sprite>(name) ?? throw new FormatException($"there is no picture \"{name}\"");
        var box = SKRect.Create(picture.Width, picture.Height);
        if (e.Attribute("At") == null) return on => picture.Texture.Draw(on, SKRect.Create(canvas.Width, canvas.Height));
        var place = Place(e, new SKPoint(box.MidX, box.MidY));
        return on =>
        {
            on.Concat(place);
            picture.Texture.Draw(on, box);
        };
    }

    static Action<SKCanvas> Person(XElement e)
    {
        var person = Engine.Person.Parse(XmlAsset.Text(e, "Name"));
        if (!Host.Current.People.Knows(Host.Current.You.Today(person))) throw new FormatException($"nobody draws {person}");
        var place = Place(e, Head);
        var glow = XmlAsset.Number(e, "Glow", Halo.ByDay);
        return on =>
        {
            on.Concat(place);
            var figure = Host.Current.People.Compose(Host.Current.You.Today(person));
            Halo.Draw(on, figure, glow);
            figure.Draw(on);
        };
    }

    /// <summary>Also in a picture within this one.</summary>
    static IReadOnlyList<Person> People(XElement e) => e.Name.LocalName switch
    {
        "Person" => [Engine.Person.Parse(XmlAsset.Text(e, "Name"))],
        "Picture" => Host.Current.Assets.Find<Sprite>(XmlAsset.Text(e, "Name"))?.Texture.People ?? [],
        _ => [],
    };

    /// <summary>A colour over everything behind it: night, or a blush.</summary>
    static Action<SKCanvas> Light(XElement e)
    {
        var colour = Skia.Color((Color)Values.Parse(typeof(Color), XmlAsset.Text(e, "Tint")));
        return on => on.DrawColor(colour, SKBlendMode.SrcOver);
    }

    static SKMatrix Place(XElement e, SKPoint middle)
    {
        var at = XmlAsset.Point(e, "At");
        var scale = XmlAsset.Number(e, "Scale", 1);
        var flip = XmlAsset.Text(e, "Mirror") == "true" ? -1 : 1;
        return SKMatrix.CreateTranslation(at.X, at.Y)
            .PreConcat(SKMatrix.CreateRotationDegrees(-XmlAsset.Number(e, "Turn", 0)))
            .PreConcat(SKMatrix.CreateScale(scale * flip, scale))
            .PreConcat(SKMatrix.CreateTranslation(-middle.X, -middle.Y));
    }
}
