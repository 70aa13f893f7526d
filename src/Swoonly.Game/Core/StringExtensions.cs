namespace Swoonly.Game;

public static class StringExtensions
{
    public static bool IsNullOrWhiteSpace(this string? s) => string.IsNullOrWhiteSpace(s);

    public static string? ToTitleCase(this string? input)
    {
        if (string.IsNullOrEmpty(input)) return input;
        var words = input.Split([' ', '_'], StringSplitOptions.RemoveEmptyEntries);
        return string.Join(' ', words.Select(static w => char.ToUpperInvariant(w[0]) + w[1..].ToLowerInvariant()));
    }
}
