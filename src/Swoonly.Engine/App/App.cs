using System.Reflection;

namespace Swoonly.Engine;

/// <summary>The running program and what it asks of the system.</summary>
public static class App
{
    static readonly Assembly Program = Assembly.GetEntryAssembly() ?? typeof(App).Assembly;
    static readonly string[] BuiltVersion = (Program.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "1.0.0").Split('+');

    static AppState State => Host.Current.App;

    public static string Version => BuiltVersion[0];

    /// <summary>The commit it was built from; empty for a build outside a checkout.</summary>
    public static string Revision => BuiltVersion.Length > 1 ? BuiltVersion[1] : "";

    public static string Identifier => Host.Current.Options.Identifier;

    /// <summary>A link was opened while the program runs. It waits until somebody takes it.</summary>
    public static Signal LinkReceived => State.LinkReceived;

    /// <summary>Runs on the game thread at the start of the next frame. May be called from any thread.</summary>
    public static void Post(Action action) => Host.Current.Work.Post(action);

    /// <summary>The player started the program again: this one shows itself and takes the link. May be called from any thread.</summary>
    public static void StartedAgain(string link)
    {
        State.Platform.ComeForward();
        if (link.Length == 0) return;
        Post(() =>
        {
            State.Link = link;
            LinkReceived.Raise();
        });
    }

    /// <summary>There is news for a player who looks elsewhere. May be called from any thread.</summary>
    public static void Beckon() => State.Platform.Beckon();

    /// <summary>The link with which the program was started, or the last one since. Each is given once.</summary>
    public static string? TakeLink()
    {
        var link = State.Link;
        State.Link = null;
        return link;
    }

    /// <summary>Does heavy work beside the game thread and hands the result back to it in a later frame; in tests at once.</summary>
    public static void Work<T>(Func<T> work, Action<T> done) => Host.Current.Work.Run(work, done, static e => Log.Exception(e, "work beside the game"));

    /// <summary>The same for work of which nobody waits to hear.</summary>
    public static void Work(Action work) => Work(() =>
    {
        work();
        return true;
    }, static _ => { });

    public static void Quit() => State.Platform.Close();

    /// <summary>Opens a page in the browser. Only whole http and https addresses are passed to the system.</summary>
    public static bool OpenLink(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is ("http" or "https")) return State.Platform.OpenLink(address.AbsoluteUri);
        Log.Warning($"[App] refused to open \"{url}\"");
        return false;
    }

    /// <summary>Opens a page that came with the program, by its name in "content/pages" and perhaps "#" and a place on it.</summary>
    public static bool OpenPage(string page)
    {
        var parts = page.Split('#', 2);
        var file = Path.Combine(Path.GetFullPath(Host.Current.Options.Content), "pages", parts[0]);
        if (Path.GetFileName(file) == parts[0] && File.Exists(file)) return State.Platform.OpenLink(Address(file, parts.ElementAtOrDefault(1)));
        Log.Warning($"[App] there is no page \"{page}\"");
        return false;
    }

    /// <summary>Shows the folder of <see cref="Files"/>. A game that saves nothing has none.</summary>
    public static bool OpenFiles() => Files.Place is { Length: > 0 } folder && State.Platform.OpenLink(Address(Path.GetFullPath(folder) + Path.DirectorySeparatorChar));

    /// <summary>A "%20" in the path is part of a name. And Windows takes an escaped "ü" for two other letters, and finds no such file.</summary>
    static string Address(string path, string? place = null)
    {
        var file = new UriBuilder { Scheme = Uri.UriSchemeFile, Host = "", Path = path.Replace("%", "%25", StringComparison.Ordinal), Fragment = place }.Uri;
        return OperatingSystem.IsWindows() ? file.ToString().Replace(" ", "%20", StringComparison.Ordinal) : file.AbsoluteUri;
    }
}
