using Swoonly.Desktop;
using Swoonly.Engine;
using Swoonly.Game;
using Swoonly.Local;

// Puts engine, game and stand-ins together and opens the window.
Terminal.Join();
if (args is ["--help" or "-h", ..])
{
    Console.WriteLine(StartOptions.Usage);
    return 0;
}
if (StartOptions.Read(args) is not { } options) return 2;
if (SystemLibraries.Missing() is { Length: > 0 } missing)
{
    Terminal.Complain($"Swoonly needs libraries that are not here. On Debian and Ubuntu, this installs them: sudo apt install {string.Join(' ', missing)}");
    return 1;
}

// Somebody may start it again before there is a game that could come forward.
var isOpen = new TaskCompletionSource();
SingleRun? run = null;
if (options.Saves.Length > 0)
{
    try
    {
        run = SingleRun.TryStart(options.Saves, options.Link, link => isOpen.Task.ContinueWith(_ => App.StartedAgain(link), TaskScheduler.Default));
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        Terminal.Complain($"Swoonly can't save in {options.Saves}.");
        return 1;
    }
    if (run == null)
    {
        Console.WriteLine("Swoonly already runs.");
        return 0;
    }
}

using (run)
using (var host = new Host(new HostOptions
{
    Content = Checkout.Content,
    Saves = options.Saves,
    FirstScene = options.Gallery ? "gallery" : "title",
    Components = [typeof(Run).Assembly],
    Logs = true,
    Link = options.Link,
}))
{
    if (!TryLoad()) return 1;
    if (run != null) Files.WhenLost(run.HoldAgain);
    using var window = Window.TryOpen(host, "Swoonly");
    if (window == null) return 1;
    // Windows finds it in the program, drawn for each size. It would shrink this one by leaving out pixels.
    if (!OperatingSystem.IsWindows() && Assets.Find<Sprite>("icons/heart") is { } heart) window.SetIcon(heart);
    if (Window.IsOffScreen) Console.WriteLine("There is no display: the game draws off screen.");
    Run.Start();
    LocalServices.Start();
    if (LocalBackend.Current is { } backend)
    {
        backend.IsTestDevice = options.TestDevice;
        if (options.Player is { } player) GooglePlayWrapper.Platform = new LocalGamesService(backend, player);
    }
    var first = Scenes.LoadFirst();
    using var watch = options.Edit ? new SceneWatch(Path.Combine(Checkout.Content, "scenes")) : null;
    using var end = options.Seconds is { } seconds ? new Timer(_ => App.Quit(), null, TimeSpan.FromSeconds(seconds), Timeout.InfiniteTimeSpan) : null;
    using var signals = new EndSignals(App.Quit);
    isOpen.SetResult();
    window.Run();
    if (first is { Done: true, Scene: null })
    {
        Terminal.Complain("Swoonly's own files are damaged. Please install it again; the log says what is wrong.");
        return 1;
    }
    if (options.Picture is { } picture && !TryWrite(picture, window.ToPng())) return 1;
}
return 0;

static bool TryLoad()
{
    try
    {
        Preferences.Load();
        return true;
    }
    catch (SaveLockedException e)
    {
        Terminal.Complain($"Another program holds your save. Nothing was changed; please start Swoonly again in a moment.\n{e.Message}");
        return false;
    }
}

static bool TryWrite(string file, byte[] picture)
{
    try
    {
        File.WriteAllBytes(file, picture);
        return true;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine($"The picture could not be written: {e.Message}");
        return false;
    }
}
