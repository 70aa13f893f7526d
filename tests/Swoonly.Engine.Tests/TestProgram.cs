using System.Diagnostics;
using System.Globalization;
using SDL;

namespace Swoonly.Engine.Tests;

/// <summary>What only a process of its own can show. Tests start it with <see cref="Start"/>.</summary>
static class TestProgram
{
    const int Keys = 300;

    static int Main(string[] line)
    {
        switch (line)
        {
            case ["save", var saves]:
                SaveWithoutPause(saves);
                return 0;
            case ["crash", var saves, var keeps]:
                Crash(saves, bool.Parse(keeps));
                return 0;
            case ["sound"]:
                BeginAndEndSound();
                return 0;
            default: return 2;
        }
    }

    public static Process Start(params string[] line)
    {
        var runner = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? Environment.ProcessPath! : "dotnet";
        return Process.Start(new ProcessStartInfo(runner, [typeof(TestProgram).Assembly.Location, .. line]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
    }

    /// <summary>The number of the state that the preferences hold; fails when they are a mixture of two.</summary>
    public static int State(Preferences preferences)
    {
        var states = Enumerable.Range(0, Keys).Select(i => preferences.GetInt(Key(i))).Distinct().ToArray();
        return Assert.Single(states);
    }

    /// <summary>Every state has one number under all keys; it is printed when it must have reached the disk.</summary>
    static void SaveWithoutPause(string saves)
    {
        using var host = new Host(new HostOptions { Saves = saves });
        for (var state = State(Preferences.Player) + 1; ; state++)
        {
            for (var i = 0; i < Keys; i++) Preferences.Player.Set(Key(i), state);
            Preferences.Player.Save();
            if (state % 3 != 0) continue;
            host.Storage.Finish();
            Console.WriteLine(state);
        }
    }

    static void Crash(string saves, bool keeps)
    {
        using var host = new Host(new HostOptions { Saves = saves, Logs = true });
        Log.KeepCrashReports = keeps;
        Log.Info("[Test] the last step before");
        throw new InvalidOperationException("nobody expects this");
    }

    /// <summary>Again and again, while the window asks for events.</summary>
    static unsafe void BeginAndEndSound()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var sound = new Thread(static () =>
        {
            for (var i = 0; i < 3000; i++)
                if (SystemEvents.BeginSound()) SystemEvents.EndSound();
        });
        sound.Start();
        SDL_Event e;
        while (sound.IsAlive) SystemEvents.Next(&e);
    }

    static string Key(int i) => i.ToString(CultureInfo.InvariantCulture);
}
