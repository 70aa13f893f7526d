using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A family of typefaces. What a font lacks is looked for in its fallbacks, then in those of <see cref="Main"/>, then in the system's fonts.</summary>
public sealed class Font
{
    readonly ConcurrentDictionary<(int Weight, bool Narrow, bool Italic), SKTypeface> typefaces = new();
    readonly Func<(int Weight, bool Narrow, bool Italic), SKTypeface> find;

    Font(string name, Func<(int, bool, bool), SKTypeface> find)
    {
        Name = name;
        this.find = find;
        FontTable.Add(this);
    }

    public string Name { get; }
    public List<Font> Fallbacks { get; } = [];

    /// <summary>The interface's font.</summary>
    public static Font Main { get; } = new("Open Sans", FontTable.OwnFile);

    internal static Font FromBytes(byte[] data, string name)
    {
        using var stream = new MemoryStream(data);
        var face = SKTypeface.FromStream(stream) ?? throw new FormatException("no font");
        return new Font(name, _ => face);
    }

    internal SKTypeface Face(int weight, bool narrow, bool italic) => typefaces.GetOrAdd((weight, narrow, italic), find);
}
