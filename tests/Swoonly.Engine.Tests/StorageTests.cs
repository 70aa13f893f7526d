using System.Globalization;

namespace Swoonly.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("schön%20").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void Values_of_every_kind_come_back()
    {
        using (TestHost.Start(saves: saves))
        {
            var player = Preferences.Player;
            player.Set("int", int.MinValue);
            player.Set("float", 0.1f);
            player.Set("text", "Dödel 日本 \0 \U0001F600");
            player.Set("gone", 1);
            player.Delete("gone");
            player.Save();
            player.Set("too late", 1);
            Preferences.Machine.Set("int", 2);
            Preferences.Machine.Save();
        }
        using (TestHost.Start(saves: saves))
        {
            var player = Preferences.Player;
            Assert.Equal(["float", "int", "text"], player.Keys.Order());
            Assert.Equal((int.MinValue, 0.1f, "Dödel 日本 \0 \U0001F600"), (player.GetInt("int"), player.GetFloat("float"), player.GetString("text")));
            Assert.Equal((7, 7f, "none"), (player.GetInt("text", 7), player.GetFloat("int", 7), player.GetString("int", "none")));
            Assert.Equal(2, Preferences.Machine.GetInt("int"));
        }
    }

    [Fact]
    public void A_save_is_whole_whenever_the_program_is_killed()
    {
        const int games = 10;
        const int killsEach = 10;
        Parallel.For(0, games, game =>
        {
            var folder = Path.Combine(saves, game.ToString(CultureInfo.InvariantCulture));
            var chance = new Random(game);
            for (var i = 0; i < killsEach; i++)
            {
                using var program = TestProgram.Start("save", folder);
                var written = int.Parse(program.StandardOutput.ReadLine()!, CultureInfo.InvariantCulture);
                Thread.Sleep(chance.Next(20));
                program.Kill();
                program.WaitForExit();
                if (program.StandardOutput.ReadToEnd().Split('\n') is [.., var last, _]) written = int.Parse(last, CultureInfo.InvariantCulture);

                var file = new PreferenceFile(folder, "player", new Writer(inline: true));
                var player = new Preferences(file);
                Assert.True(TestProgram.State(player) >= written);
                Assert.EndsWith("player.save", player.LoadedFrom, StringComparison.Ordinal);
            }
        });
    }

    [Theory]
    [InlineData("player.save", 2, "player.spare is used instead")]
    [InlineData("player.save player.spare", 0, "Nothing is left")]
    public void A_damaged_file_is_kept_aside_and_the_spare_read(string damaged, int expected, string says)
    {
        using (TestHost.Start(saves: saves))
            for (var i = 1; i <= 3; i++)
            {
                Preferences.Player.Set("state", i);
                Preferences.Player.Save();
            }
        foreach (var name in damaged.Split(' '))
        {
            var bytes = File.ReadAllBytes(Path.Combine(saves, name));
            bytes[bytes.Length / 2] ^= 1;
            File.WriteAllBytes(Path.Combine(saves, name), bytes);
        }
        using (var host = TestHost.Start(saves: saves))
        {
            host.Expect("[Preferences] damaged and put aside*" + says);
            Assert.Equal(expected, Preferences.Player.GetInt("state"));
            Assert.Equal(expected == 0 ? null : Path.Combine(saves, "player.spare"), Preferences.Player.LoadedFrom);
            Assert.Single(Log.Recent, static l => l.Level == LogLevel.Error);
            Assert.Equal(damaged.Split(' ').Length, Directory.GetFiles(saves, "*.damaged-*").Length);
            Preferences.Player.Set("state", 9);
            Preferences.Player.Save();
        }
        using (TestHost.Start(saves: saves)) Assert.Equal(9, Preferences.Player.GetInt("state"));
    }

    [Fact]
    public void Every_torn_file_is_noticed()
    {
        var whole = PreferenceFormat.Write(new() { ["a"] = 1, ["b"] = 2.5f, ["c"] = "text" }).ToArray();
        Assert.Equal(3, PreferenceFormat.Read(whole).Count);
        for (var length = 0; length < whole.Length; length++)
            Assert.Throws<InvalidDataException>(() => PreferenceFormat.Read(whole[..length]));
    }

    [Fact]
    public void States_are_written_in_order_and_overtaken_ones_skipped()
    {
        var written = new List<int>();
        using var begun = new ManualResetEventSlim();
        using var mayGoOn = new ManualResetEventSlim();
        var writer = new Writer(inline: false);
        writer.Write("a", () =>
        {
            begun.Set();
            mayGoOn.Wait();
            written.Add(1);
        });
        begun.Wait();
        for (var i = 2; i <= 5; i++)
        {
            var state = i;
            writer.Write("a", () => written.Add(state));
        }
        writer.Write("b", () => written.Add(100));
        mayGoOn.Set();
        writer.Finish(TimeSpan.FromSeconds(20));
        Assert.Equal([1, 5, 100], written);
    }

    [Theory]
    [InlineData("../outside")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    [InlineData("..")]
    [InlineData("C:a")]
    [InlineData("")]
    public void Files_refuse_names_that_are_paths(string name)
    {
        using var host = TestHost.Start(content: saves, saves: Path.Combine(saves, "inside"));
        File.WriteAllText(Path.Combine(saves, "outside"), "x");
        Files.Write(name, [1]);
        Files.Delete(name);
        Assert.Null(Files.Read(name));
        Assert.Null(Files.Shipped(name));
        Assert.Equal("", Files.SavePicture(name, [1]));
        Assert.Equal("x", File.ReadAllText(Path.Combine(saves, "outside")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Files_are_written_read_and_deleted(bool kept)
    {
        using var host = TestHost.Start(saves: kept ? saves : "");
        Files.Delete("manifest_a-1.json");
        Files.Write("manifest_a-1.json", [1, 2]);
        Assert.Equal([1, 2], Files.Read("manifest_a-1.json")!);
        Assert.Equal(kept, App.OpenFiles());
        if (kept) Assert.True(File.Exists(Path.Combine(new Uri(host.OpenedLinks.Single()).LocalPath, "manifest_a-1.json")));
        Files.Delete("manifest_a-1.json");
        Assert.Null(Files.Read("manifest_a-1.json"));
        Assert.NotEqual("", Files.SavePicture("photo.png", [1]));
        if (kept) Assert.NotEqual(Files.SavePicture("photo.png", [1]), Files.SavePicture("photo.png", [1]));
    }

    [Fact]
    public void A_file_that_is_held_for_a_moment_is_written()
    {
        using var host = TestHost.Start(saves: saves);
        Files.Write("a", [1]);
        var held = new FileStream(Path.Combine(saves, "files", "a~"), FileMode.Create, FileAccess.Write, FileShare.None);
        host.Host.Sleep = _ => held.Dispose();
        Assert.True(Files.Write("a", [2]));
    }

    [Fact]
    public void The_last_save_outlasts_a_scanner_that_takes_a_second()
    {
        var held = new FileStream(Path.Combine(saves, "player.save~"), FileMode.Create, FileAccess.Write, FileShare.None);
        using (var host = new Host(new HostOptions { Saves = saves }))
        {
            var waits = 0;
            host.Sleep = _ =>
            {
                if (++waits == 10) held.Dispose();
            };
            Preferences.Player.Save();
        }
        Assert.True(File.Exists(Path.Combine(saves, "player.save")));
    }

    [Fact]
    public void A_device_keeps_its_id_when_it_can_not_be_read_for_a_while()
    {
        string Id(bool isLocked = false)
        {
            using var host = TestHost.Start(saves: saves);
            if (isLocked) host.Expect("*can't be read*");
            return Device.Id;
        }
        var id = Id();
        var locks = Array.ConvertAll(["device", "device-copy"], name => new FileStream(Path.Combine(saves, "files", name), FileMode.Open, FileAccess.ReadWrite, FileShare.None));
        Assert.NotEqual(id, Id(isLocked: true));
        Array.ForEach(locks, static l => l.Dispose());
        Assert.Equal(id, Id());
    }

    /// <summary>What a backup holds for more than a moment ends the program before anything is written.</summary>
    [Fact]
    public void A_save_that_is_held_by_somebody_is_never_taken_for_damaged()
    {
        using (TestHost.Start(saves: saves))
        {
            Preferences.Player.Set("state", 1);
            Preferences.Player.Save();
        }
        var held = new FileStream(Path.Combine(saves, "player.save"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using (TestHost.Start(saves: saves)) Assert.Throws<SaveLockedException>(Preferences.Load);
        Assert.Equal(["player.save"], Directory.GetFiles(saves).Select(Path.GetFileName));
        using var host = TestHost.Start(saves: saves);
        host.Host.Sleep = _ => held.Dispose();
        Assert.Equal(1, Preferences.Player.GetInt("state"));
    }

    [Fact]
    public void A_save_that_did_not_reach_the_disk_is_known_until_it_does()
    {
        using var host = TestHost.Start(saves: Path.Combine(saves, "here"));
        Preferences.Player.Set("state", 1);
        File.WriteAllText(Path.Combine(saves, "here"), "in the way");
        host.Expect("[Writer] player could not be written*");
        Preferences.Player.Save();
        Assert.True(Preferences.Player.IsUnsaved);
        File.Delete(Path.Combine(saves, "here"));
        Preferences.Player.Save();
        Assert.False(Preferences.Player.IsUnsaved);
    }

    /// <summary>A virus scanner holds the file, and the game goes on meanwhile.</summary>
    [Fact]
    public void Nobody_waits_for_a_slow_disk()
    {
        using var host = new Host(new HostOptions { Saves = saves });
        bool? isKept = null;
        using var isFree = new ManualResetEventSlim();
        host.Sleep = _ => isFree.Wait();
        using (new FileStream(Path.Combine(saves, "player.save~"), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            Preferences.Player.Save();
            Preferences.Player.WhenSaved(kept => isKept = kept);
            host.Frame();
            Assert.Null(isKept);
        }
        isFree.Set();
        TestHost.InRealTime(() =>
        {
            host.Frame();
            return isKept != null;
        });
        Assert.True(isKept);
    }

    [Fact]
    public void A_folder_that_was_deleted_comes_back_whole()
    {
        var folder = Path.Combine(saves, "here");
        using var first = SingleRun.TryStart(folder, null, static _ => { })!;
        using var host = TestHost.Start(saves: folder);
        Files.WhenLost(first.HoldAgain);
        var id = Device.Id;
        Preferences.Player.Save();
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException) when (OperatingSystem.IsWindows())
        {
            // There the lock stays, and everything else is gone.
        }
        Assert.False(File.Exists(Path.Combine(folder, "player.save")));
        host.Expect("[Storage] the save folder was deleted*");
        Preferences.Player.Save();
        Assert.Null(SingleRun.TryStart(folder, null, static _ => { }));
        using var later = TestHost.Start(saves: folder);
        Assert.Equal(id, Device.Id);
    }

    /// <summary>Each of its files is protected.</summary>
    [Fact]
    public void A_backup_that_comes_back_from_a_disc_is_played_and_saved()
    {
        using (TestHost.Start(saves: saves))
            for (var save = 0; save < 2; save++) Preferences.Player.Save();
        var running = Path.Combine(saves, "running");
        File.Create(running).Dispose();
        foreach (var file in Directory.EnumerateFiles(saves)) File.SetAttributes(file, FileAttributes.ReadOnly);

        using (SingleRun.TryStart(saves, null, static _ => { }))
        using (TestHost.Start(saves: saves))
            for (var save = 0; save < 2; save++)
            {
                Preferences.Player.Set("jobs", save);
                Preferences.Player.Save();
                Assert.False(Preferences.Player.IsUnsaved);
            }
        Assert.False(new FileInfo(running).IsReadOnly);
    }

    /// <summary>A start that finds no room says so; that the game already runs would be a lie.</summary>
    [Fact]
    public void Only_a_held_lock_means_that_the_game_runs()
    {
        // It takes a link that leads nowhere, and Windows lets only developers and administrators make links.
        if (OperatingSystem.IsWindows()) return;
        File.CreateSymbolicLink(Path.Combine(saves, "running"), Path.Combine(saves, "nowhere", "running"));
        Assert.ThrowsAny<IOException>(() => SingleRun.TryStart(saves, null, static _ => { }));
    }

    [Fact]
    public async Task A_second_start_hands_over_its_link()
    {
        var heard = new TaskCompletionSource<string>();
        using (var first = SingleRun.TryStart(saves, null, heard.SetResult))
        {
            Assert.NotNull(first);
            Assert.Null(SingleRun.TryStart(saves, "swoonly://coupon/ü", static _ => { }));
            Assert.Equal("swoonly://coupon/ü", await heard.Task.WaitAsync(TimeSpan.FromMinutes(2)));
        }
        using var later = SingleRun.TryStart(saves, null, static _ => { });
        Assert.NotNull(later);
    }
}
