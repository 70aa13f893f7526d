namespace Swoonly.Game;

/// <summary>Save keys are ordered without regard to case; keys that differ in case alone stay apart.</summary>
sealed class SaveKeyOrder : IComparer<string>
{
    public static readonly SaveKeyOrder Instance = new();

    public int Compare(string? x, string? y)
    {
        var order = StringComparer.OrdinalIgnoreCase.Compare(x, y);
        return order != 0 ? order : StringComparer.Ordinal.Compare(x, y);
    }
}
