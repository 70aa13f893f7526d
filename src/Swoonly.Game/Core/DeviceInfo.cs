namespace Swoonly.Game;

public static class DeviceInfo
{
    public const int UltraLowMemoryThreshold = 1024;
    public const int LowMemoryThreshold = 3072;

    public enum DeviceMemoryClass { UltraLow, Low, High }

    public static DeviceMemoryClass MemoryClass => ClassOf(Device.MemoryMB);

    internal static DeviceMemoryClass ClassOf(int megabytes) => megabytes switch
    {
        <= UltraLowMemoryThreshold => DeviceMemoryClass.UltraLow,
        <= LowMemoryThreshold => DeviceMemoryClass.Low,
        _ => DeviceMemoryClass.High,
    };
}
