namespace Swoonly.Game;

/// <summary>The device as every login describes it.</summary>
public sealed class LoginHardwareInfo
{
    public LoginHardwareInfo() { }

    public LoginHardwareInfo(bool isPushAllowed, string gameLanguage)
    {
        DeviceModel = Device.Model;
        DeviceType = Device.Kind;
        OperatingSystem = Device.System;
        OperatingSystemFamily = PlatformDataProvider.OperatingSystemFamily;
        Memory = (ulong)Device.MemoryMB << 20;
        Resolution = string.Format(CultureInfo.InvariantCulture, "({0:D},{1:D})", (int)Screen.Pixels.X, (int)Screen.Pixels.Y);
        Language = GetSystemLanguage();
        GameLanguage = gameLanguage;
        PushAllowed = isPushAllowed;
    }

    public string? DeviceModel { get; set; }
    public string? DeviceType { get; set; }
    public string? OperatingSystem { get; set; }
    public string? OperatingSystemFamily { get; set; }

    /// <summary>In bytes.</summary>
    public ulong Memory { get; set; }
    public string? Resolution { get; set; }
    public string? Language { get; set; }
    public string? GameLanguage { get; set; }
    public bool PushAllowed { get; set; }

    public static string GetSystemLanguage() => SystemLocaleSelector.GetCultureInfoName() is { Length: > 0 } name ? name : "unknown";
}
