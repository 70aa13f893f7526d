using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The files of the family that ships with the program, one for every weight and width. Each is opened once in a process.</summary>
static class FontFiles
{
    static readonly ConcurrentDictionary<string, SKTypeface> Opened = new();

    public static SKTypeface Open(FontCut cut) => Opened.GetOrAdd(FileName(cut), static name =>
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", name)) ?? SKTypeface.Default);

    static string FileName(FontCut cut)
    {
        var weight = cut.Weight switch { < 350 => "Light", < 450 => "Regular", < 550 => "Medium", < 650 => "SemiBold", < 750 => "Bold", _ => "ExtraBold" };
        if (cut.Italic) weight = weight == "Regular" ? "Italic" : weight + "Italic";
        return $"OpenSans{(cut.Narrow ? "_SemiCondensed" : "")}-{weight}.ttf";
    }
}
