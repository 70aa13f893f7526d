namespace Swoonly.Engine;

/// <summary>Where the program's sources lie when it runs out of a checkout: tests, benchmarks and ./play read content from there.</summary>
public static class Checkout
{
    public static string Root { get; } = Find();

    public static string Content => Path.Combine(Root, "content");

    static string Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, "Swoonly.slnx"))) return at.FullName;
        return AppContext.BaseDirectory;
    }
}
