namespace Swoonly.Game;

public partial class PlatformDataProvider
{
    public static PlatformDataProvider Instance { get; } = new();

    public string GetCultureName() => CultureInfo.CurrentUICulture.Name;
}
