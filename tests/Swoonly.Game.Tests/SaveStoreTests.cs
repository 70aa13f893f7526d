namespace Swoonly.Game.Tests;

/// <summary>Every test plays one or several runs of the program over the same save folder.</summary>
public sealed class SaveStoreTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    TestHost host;

    public SaveStoreTests() => host = Start();

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    TestHost Start()
    {
        var started = TestHost.Start(saves: saves);
        Run.Start();
        return started;
    }

    void Restart()
    {
        host.Dispose();
        host = Start();
    }

    [Fact]
    public void Every_kind_of_value_comes_back_in_the_next_run()
    {
        PlayerPrefs.SetInt("int", 5);
        PlayerPrefs.SetFloat("float", 1.25f);
        PlayerPrefs.SetLong("long", (1L << 32) + 2);
        PlayerPrefs.SetLong("negative", -7);
        PlayerPrefs.SetString("text", "naïve 日本");
        PlayerPrefs.SetString("digits", "123456789012");
        PlayerPrefs.SetString("padded", "0042");
        PlayerPrefs.SetString("GameStateMoney", "99");
        PlayerPrefs.Save();
        var engine = Preferences.Player;
        Assert.Equal((2, 1), (engine.GetInt(PlayerPrefs.GetEncodedString("long")), engine.GetInt(PlayerPrefs.GetEncodedString("long") + "h")));

        Restart();
        Assert.Equal((5, 1.25f, (1L << 32) + 2, -7L), (PlayerPrefs.GetInt("int"), PlayerPrefs.GetFloat("float"), PlayerPrefs.GetLong("long"), PlayerPrefs.GetLong("negative")));
        Assert.Equal(["naïve 日本", "123456789012", "0042", "99"], new[] { "text", "digits", "padded", "GameStateMoney" }.Select(k => PlayerPrefs.GetString(k)));
        Assert.Equal(123456789012, PlayerPrefs.GetLong("digits"));
        Assert.Equal((3, 3), (PlayerPrefs.GetInt("text", 3), PlayerPrefs.GetInt("digits", 3)));
    }

    [Fact]
    public void A_text_of_digits_is_found_as_a_number_before_and_after_a_restart()
    {
        PlayerPrefs.SetString("event", "-42");
        Assert.Equal(-42, PlayerPrefs.GetInt("event", 3));
        PlayerPrefs.SetString("id", "42");
        PlayerPrefs.Save();
        Restart();
        Assert.Equal((42, "42", 42L), (PlayerPrefs.GetInt("id", 3), PlayerPrefs.GetString("id"), PlayerPrefs.GetLong("id")));
    }

    [Fact]
    public void Nothing_reaches_the_disk_between_emptying_and_saving()
    {
        PlayerPrefs.SetInt("progress", 1);
        PlayerPrefs.Save();
        PlayerPrefs.DeleteKey("progress");
        // The program ends here.
        Restart();
        Assert.Equal(1, PlayerPrefs.GetInt("progress"));
        PlayerPrefs.DeleteAll();
        PlayerPrefs.SetInt("new", 1);
        Restart();
        Assert.Equal((1, false), (PlayerPrefs.GetInt("progress"), PlayerPrefs.HasKey("new")));

        PlayerPrefs.DeleteAll();
        PlayerPrefs.Save();
        Restart();
        Assert.False(PlayerPrefs.HasKey("progress"));
    }

    [Fact]
    public void Keys_that_differ_in_case_live_side_by_side_and_one_bad_callback_harms_nobody()
    {
        var heard = 0;
        PlayerPrefs.SaveCallbacks.Add(() => throw new InvalidOperationException("on purpose"));
        PlayerPrefs.SaveCallbacks.Add(() => heard++);
        PlayerPrefs.SetInt("key", 1);
        PlayerPrefs.SetInt("KEY", 2);
        host.Expect("*on purpose*");
        PlayerPrefs.Save();
        PlayerPrefs.SetInt("key", 3);
        PlayerPrefs.Save();
        Assert.Equal((1, 3, 2), (heard, PlayerPrefs.GetInt("key"), PlayerPrefs.GetInt("KEY")));
    }

    [Fact]
    public void Seasons_keep_to_themselves()
    {
        PlayerPrefs.SetInt("CurrentGirl", 1);
        PesManager.ActivePES = new PesManager(new() { Id = 3 });
        Universe.PES = true;
        PlayerPrefs.SetInt("CurrentGirl", 2);
        PlayerPrefs.SetInt("CurrentGirl", 4, ignorePes: true);
        Assert.Equal(int.MaxValue, PlayerPrefs.GetInt("Tutorial"));
        Universe.PES = false;
        PlayerPrefs.SetInt("pes30CurrentGirl", 3);
        Assert.Equal((4, 2), (PlayerPrefs.GetInt("CurrentGirl"), PlayerPrefs.GetInt("pes3CurrentGirl")));
        Assert.Equal(["pes3CurrentGirl"], PlayerPrefs.GetPesKeys(3).Select(e => e.Key));

        // A text of digits lies on the disk as a pair of numbers.
        PlayerPrefs.SetString("pes3Payout", "12345678901");
        PlayerPrefs.Save();
        PlayerPrefs.DeletePesKeys(3);
        var stored = PlayerPrefs.GetEncodedString("pes3Payout");
        Assert.DoesNotContain(Preferences.Player.Keys, key => key.StartsWith(stored, StringComparison.Ordinal));
        Assert.Equal(3, PlayerPrefs.GetInt("pes30CurrentGirl"));
    }

    [Fact]
    public void Only_seasons_that_are_neither_kept_nor_recent_are_forgotten()
    {
        PlayerPrefs.SetString("LastPesId2", "pes12");
        foreach (var (season, days) in new[] { (12, 40), (13, 9), (14, 11), (15, 11) })
        {
            PlayerPrefs.SetLong($"pes{season}GameStateDateUTC", (Time.UtcNow - TimeSpan.FromDays(days)).ToBinary());
            PlayerPrefs.SetInt($"pes{season}Love", 1);
            PlayerPrefs.SetInt($"pes{season}Goals", 1);
        }
        // Read back from the disk, where the dates are pairs of numbers.
        PlayerPrefs.Save();
        Restart();
        PlayerPrefs.CleanUpActivePes();
        Assert.Equal([true, true, false, false], new[] { 12, 13, 14, 15 }.Select(s => PlayerPrefs.HasKey($"pes{s}Love")));
        Assert.True(PlayerPrefs.HasKey("pes14Goals"));
    }

    [Fact]
    public void The_export_is_written_as_other_installations_read_it()
    {
        Assert.Equal("lzfc", PlayerPrefs.Export());
        PlayerPrefs.SetInt("GameStateX", 1);
        PlayerPrefs.SetInt("Skill3", 0);
        PlayerPrefs.SetInt("Tutorial", 0);
        PlayerPrefs.SetFloat("TimeMultiplier", 2);
        PlayerPrefs.SetString("GameStateMoney", "15");
        PlayerPrefs.SetInt("ad", 12);
        PlayerPrefs.SetString("pes27DO-NOT-BACKUP", "secret");
        const string expectedText = "::\nad:12i\n::GameState\nMoney:15\nX\n::Skill\n3:0i\n::\nTimeMultiplier:2f\n";
        Assert.Equal(expectedText, PlayerPrefs.ExportText());

        // A cloud save also holds what nobody has looked at since the start.
        PlayerPrefs.Save();
        Restart();
        Assert.Equal(expectedText, PlayerPrefs.ExportText());

        // The format can't write a line break; everything after it would be lost.
        host.Expect("*GameStateNote holds a line break*");
        PlayerPrefs.SetString("GameStateNote", "a\n\nb");
        var packed = PlayerPrefs.Export();
        Assert.StartsWith("lzfc", packed);
        Dictionary<string, object> expected = new() { ["ad"] = 12, ["GameStateMoney"] = "15", ["GameStateX"] = 1, ["Skill3"] = 0, ["TimeMultiplier"] = 2f };
        Assert.Equal(expected, PlayerPrefs.Import(packed));
        Assert.Equal(expected, PlayerPrefs.Import(Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(PlayerPrefs.ExportText()))));
    }

    [Theory]
    [InlineData("no save!")]
    [InlineData("lzfcAAAA")]
    [InlineData("lzfc")]
    [InlineData("")]
    public void A_text_that_is_no_save_leaves_the_store_as_it_is(string text)
    {
        host.Expect("*PlayerPrefs*");
        PlayerPrefs.SetInt("progress", 1);
        var values = PlayerPrefs.Import(text);
        Assert.Empty(values);
        PlayerPrefs.Import(values, loadScene0: false);
        Assert.Equal(1, PlayerPrefs.GetInt("progress"));
    }

    /// <summary>Texts travel through clipboards, clouds and disks. What was changed on the way must not be played as another game.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_wrong_letter_or_a_missing_end_is_noticed(bool compressed)
    {
        host.Expect("*PlayerPrefs*");
        PlayerPrefs.SetString("GameStateDate", "638400000000000000");
        for (var i = 0; i < 40; i++) PlayerPrefs.SetInt($"GirlDadiveGift{i}", i * 7919);
        PlayerPrefs.SetInt("GameStateDiamonds", 787);
        var packed = PlayerPrefs.Export();
        if (!compressed) packed = Convert.ToBase64String(Lzf.Decompress(Convert.FromBase64String(packed["lzfc".Length..])));
        Assert.Equal(787, PlayerPrefs.Import(packed)["GameStateDiamonds"]);
        for (var i = 0; i < packed.Length; i++)
        {
            for (var bit = 0; bit < 7; bit++) Refuse(packed[..i] + (char)(packed[i] ^ 1 << bit) + packed[(i + 1)..]);
            Refuse(packed[..i]);
        }

        void Refuse(string text)
        {
            var read = PlayerPrefs.Import(text);
            // White space and some last letters mean nothing in Base64.
            Assert.True(!SavedGame.IsWhole(read) || (read.Count == 41 && read["GameStateDiamonds"] is 787), text);
        }
    }

    [Fact]
    public void Saves_are_the_same_where_the_library_is_missing()
    {
        var chance = new Random(1);
        foreach (var kinds in new[] { 2, 7, 256 })
            for (var length = 1; length < 200_000; length *= 3)
            {
                var plain = new byte[length];
                for (var i = 0; i < length; i++) plain[i] = i > 900 && chance.Next(8) != 0 ? plain[i - 900] : (byte)chance.Next(kinds);
                var packed = Lzf.Compress(plain);
                Assert.Equal(plain, ManagedLzf.Read(packed, length));
                Assert.Throws<InvalidDataException>(() => ManagedLzf.Read(packed, length - 1));
                var own = ManagedLzf.Write(plain);
                Assert.Equal(plain, Lzf.Decompress(own));
                Assert.InRange(own.Length, 1, packed.Length * 1.1);
            }
        for (var i = 0; i < 2000; i++)
        {
            var noise = new byte[chance.Next(60)];
            chance.NextBytes(noise);
            try
            {
                ManagedLzf.Read(noise, 1000);
            }
            catch (InvalidDataException)
            {
                // The one answer to noise.
            }
        }
    }

    [Fact]
    public void A_small_text_can_not_fill_the_memory()
    {
        host.Expect("*PlayerPrefs*");
        var bomb = "lzfc" + Convert.ToBase64String(Lzf.Compress(new byte[(16 << 20) + 1]));
        Assert.Empty(PlayerPrefs.Import(bomb));
    }

    [Fact]
    public void Odd_lines_are_reported_and_never_stop_the_reading()
    {
        host.Expect("*PlayerPrefs*");
        var text = "::Girl\nA:1i\nA:2i\nB:x1f\nC:3:4\n::\nGameStateBuild:abi\n\nafter:1i\n";
        var values = PlayerPrefs.Import(Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(text)));
        Assert.Equal(new Dictionary<string, object> { ["GirlA"] = 1, ["GirlB"] = "x1f", ["GirlC"] = "3:4", ["GameStateBuild"] = "abi" }, values);
    }
}
