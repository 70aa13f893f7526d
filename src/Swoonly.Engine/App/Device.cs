using System.Globalization;
using System.Runtime.InteropServices;

namespace Swoonly.Engine;

/// <summary>The computer the program runs on.</summary>
public static class Device
{
    static readonly CultureInfo Culture = CultureInfo.CurrentUICulture;

    public static string Model => "Computer";
    public static string Kind => "Desktop";
    public static string System => RuntimeInformation.OSDescription;

    public static string SystemFamily =>
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux";

    /// <summary>The English name of the language; Chinese is told apart as "ChineseSimplified" and "ChineseTraditional". Read before the program sets a culture of its own.</summary>
    public static string Language { get; } = LanguageOf(Culture);

    /// <summary>The two letters of the country; empty when the system names none.</summary>
    public static string Region { get; } = Culture.Name.Length > 3 && !Culture.IsNeutralCulture ? new RegionInfo(Culture.Name).TwoLetterISORegionName : "";

    public static int MemoryMB => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>128 random bits, made once and kept apart from the save.</summary>
    public static string Id => Host.Current.Storage.DeviceId;

    public static string Clipboard
    {
        get => Host.Current.App.Platform.Clipboard;
        set => Host.Current.App.Platform.Clipboard = value;
    }

    /// <summary>Shakes the picture for a moment.</summary>
    public static void Vibrate() => Host.Current.App.Platform.Vibrate();

    static string LanguageOf(CultureInfo culture)
    {
        if (culture.TwoLetterISOLanguageName != "zh") return culture.TwoLetterISOLanguageName is "iv" ? "English" : NeutralName(culture);
        return culture.Name.Contains("Hant", StringComparison.Ordinal) || culture.Name is "zh-TW" or "zh-HK" or "zh-MO" ? "ChineseTraditional" : "ChineseSimplified";
    }

    static string NeutralName(CultureInfo culture)
    {
        while (!culture.IsNeutralCulture && !Equals(culture.Parent, CultureInfo.InvariantCulture)) culture = culture.Parent;
        return culture.EnglishName;
    }
}
