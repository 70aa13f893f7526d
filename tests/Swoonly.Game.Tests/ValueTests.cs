namespace Swoonly.Game.Tests;

public sealed class ValueTests : IDisposable
{
    readonly TestHost host = TestHost.Start();

    public ValueTests() => Run.Start();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(999.99, "999", "999")]
    [InlineData(1000, "1.00 Thousand", "1.00k")]
    [InlineData(123456, "123.45 Thousand", "123.4k")]
    [InlineData(999999, "999.99 Thousand", "999.9k")]
    [InlineData(1999, "1.99 Thousand", "1.99k")]
    [InlineData(4.2e6, "4.20 Million", "4.20M")]
    [InlineData(0.29 * 100, "29", "29")]
    [InlineData(25000 / 22.0 * 880, "1.00 Million", "1.00M")]
    [InlineData(2e123, "2.00 Quadragintillion", "2.00Quadrag")]
    [InlineData(2e126, "2.00 Quadragintillion", "2.00Quadrag")]
    [InlineData(-1500, "-1.50 Thousand", "-1.50k")]
    [InlineData(-0.4, "-0", "-0")]
    [InlineData(double.NaN, "0", "0")]
    [InlineData(double.NegativeInfinity, "-0", "-0")]
    public void Large_numbers_are_cut_and_named(double number, string text, string shortText)
    {
        NumberFormatter.UpdatePrefixes(Translations.Language.English);
        Assert.Equal((text, shortText), (NumberFormatter.ToPrefixedNumber(number), NumberFormatter.ToPrefixedNumber(number, shortHand: true)));
    }

    [Fact]
    public void Every_language_has_its_own_names()
    {
        NumberFormatter.UpdatePrefixes(Translations.Language.German);
        Assert.Equal(("1,23 Million", "1,23Mio", "12,34 M"), (NumberFormatter.ToPrefixedNumber(1234567), NumberFormatter.ToPrefixedNumber(1234567, true), NumberFormatter.ToPrefixedNumber(12345678, true, true, true)));
        Assert.Equal(("500", "1k", "10,05k", "100Mio"), (NumberFormatter.ToRoundNumber(500), NumberFormatter.ToRoundNumber(1000), NumberFormatter.ToRoundNumber(10050), NumberFormatter.ToRoundNumber(1e8)));
        NumberFormatter.UpdatePrefixes(Translations.Language.Portuguese);
        Assert.Equal("2,50 Mil Milhões", NumberFormatter.ToPrefixedNumber(2.5e9));
        NumberFormatter.UpdatePrefixes(Translations.Language.Russian);
        Assert.Equal("2,00 Вигинтиллиард", NumberFormatter.ToPrefixedNumber(2e120));
        NumberFormatter.UpdatePrefixes(Translations.Language.MexicanSpanish);
        Assert.Equal("2.00Vigd", NumberFormatter.ToPrefixedNumber(2e126, shortHand: true));
        NumberFormatter.UpdatePrefixes(Translations.Language.English);
    }

    [Fact]
    public void Countdowns_show_whole_units()
    {
        var day = new TimeSpan(1, 2, 3, 4);
        Assert.Equal(["1:02:03:04", "1d 02h 03m 04s", "1d 02h 03m", "1d 02h", "02:03:04"],
            [Utilities.CreateCountdown(day), Utilities.CreateCountdownPostFix(day), Utilities.CreateCountdownPostFixShort(day), Utilities.CreateCountdownPostFixShorter(day), Utilities.CreateCountdownDay(day)]);
        var hours = new TimeSpan(2, 3, 4);
        Assert.Equal(["0:02:03:04", "2h 03m 04s", "2h 03m"], [Utilities.CreateCountdown(hours), Utilities.CreateCountdownPostFixShort(hours), Utilities.CreateCountdownPostFixShorter(hours)]);
        Assert.Equal(["123:04:05:06", "25:01:01", "00m 00s"], [Utilities.CreateCountdown(new TimeSpan(123, 4, 5, 6)), Utilities.CreateCountdownDay(90061), Utilities.CreateCountdownPostFixShort(TimeSpan.Zero)]);
    }

    [Fact]
    public void Resources_are_announced_once_a_frame_and_what_listeners_change_in_the_next()
    {
        var heard = new List<string>();
        PlayerResources.OnCashChanged += v =>
        {
            heard.Add($"cash {v}");
            PlayerResources.Diamonds += 1;
        };
        PlayerResources.OnDiamondsChanged += v => heard.Add($"diamonds {v}");
        PlayerResources.Cash = 5;
        PlayerResources.Cash = -5;
        PlayerResources.Cash = 7;
        PlayerResources.FlushEvents();
        Assert.Equal(["cash 7"], heard);
        PlayerResources.FlushEvents();
        Assert.Equal(["cash 7", "diamonds 1"], heard);

        // One who fails doesn't keep the news from the others: it comes only once.
        host.Expect("*broken on purpose*");
        PlayerResources.OnCashChanged += static _ => throw new InvalidOperationException("broken on purpose");
        PlayerResources.OnCashChanged += v => heard.Add($"also {v}");
        (PlayerResources.Cash, PlayerResources.Diamonds) = (8, 3);
        PlayerResources.FlushEvents();
        Assert.Equal(["also 8", "diamonds 4"], heard[^2..]);

        PlayerResources.HeartCount = long.MaxValue;
        PlayerResources.HeartCount += 1;
        Assert.Equal(long.MaxValue, PlayerResources.HeartCount);
    }

    [Fact]
    public void Time_blocks_are_held_and_given_back()
    {
        // The rows before it could not be read.
        var job = new JobModel { Id = 3, Name = "Job" };
        Universe.Jobs[3] = job;
        FreeTime.InitArrays();
        FreeTime.SetPurchasedTime(2);
        FreeTime.SetVEzaraBlocks(2);
        Assert.True(FreeTime.AllocateJobTime(5, job) && FreeTime.AllocateDateTime(3));
        Assert.Equal(8, FreeTime.Free);
        Universe.PES = true;
        Assert.Equal(10, FreeTime.Free);
        Universe.PES = false;
        Assert.False(FreeTime.AllocateJobTime(14, job));
        Assert.Equal(0, FreeTime.JobTime);
        Assert.False(FreeTime.AllocateDateTime(0) || FreeTime.FreeDateTime(4));
        FreeTime.Reset();
        Assert.Equal(2, PlayerPrefs.GetInt("PurchasedTime"));
        Universe.Jobs.Clear();
    }

    [Fact]
    public void Bits_grow_shrink_and_read_damaged_texts_as_nothing()
    {
        var bits = new AutoResizeBitArray(0) { [20] = true };
        Assert.Equal((24, true, false, false), (bits.Length, bits[20], bits[21], bits[1000]));
        Assert.Equal([20], Enumerable.Range(0, 40).Where(i => (bits | new AutoResizeBitArray(40))[i]));
        bits[20] = false;
        bits.Shrink();
        Assert.Equal("", bits.ToBase64());
        var full = new AutoResizeBitArray([0xFF]);
        full.Resize(4);
        Assert.Equal([0x0F], full.Inner);
        host.Expect("[AutoResizeBitArray]*");
        Assert.Null(AutoResizeBitArray.FromBase64("?"));
        PlayerPrefs.SetString("GameStateAdjust1", "?");
        Utilities.SendGirlUnlockedEvent(Balance.GirlName.Doz);
        Assert.True(AutoResizeBitArray.FromBase64(PlayerPrefs.GetString("GameStateAdjust1"))![1]);
    }

    [Fact]
    public void Reactive_values_call_once_for_each_real_change()
    {
        var heard = new List<float>();
        var property = new ReactiveProperty<float>(float.NaN);
        ReactiveProperty<float>.Changed listener = heard.Add;
        property += listener;
        property.Value = float.NaN;
        property.Value = 0;
        property.Value = -0f;
        property.AddLateListener(listener);
        property.Value = 1;
        property -= listener;
        property.Force(1);
        Assert.Equal([float.NaN, 0, 1, 1, 1], heard);

        var queued = new QueuedReactiveProperty<int>(1);
        var delivered = new List<int>();
        queued.AddLateListener(delivered.Add);
        queued.Value = 2;
        queued.Value = 1;
        QueuedReactiveProperty.ProcessQueue();
        QueuedReactiveProperty.ProcessQueue();
        Assert.Equal([1], delivered);
    }

    [Fact]
    public void A_view_follows_its_value_until_it_is_disposed_of()
    {
        var heard = new List<LoginResponse?>();
        var login = new ReactiveProperty<LoginResponse?>();
        var view = login.ToReadOnlyReactiveProperty();
        view += heard.Add;
        var first = new LoginResponse { AuthToken = "a" };
        login.Value = first;
        // The same token is no news.
        login.Value = new LoginResponse { AuthToken = "a" };
        login.Value = null;
        view.Dispose();
        login.Value = first;
        Assert.Equal([null, first, null], heard);
        Assert.Same(first, view.Value);
    }

    [Fact]
    public void Colours_and_words_are_read_as_people_write_them()
    {
        Assert.Equal(Color.Bytes(255, 128, 0), Utilities.ColorFromHex("#ff8000"));
        Assert.All(new[] { null, "", "FF8000", "#FFF", "#GG8000" }, static text => Assert.Equal(Color.White, Utilities.ColorFromHex(text)));
        Assert.Equal("128,64,255", Utilities.ColorToCSV(new Color(0.5f, 0.25f, 2, 0)));
        Assert.Equal(["Hello Big World", "", "Mixed"], new[] { "hello_big  world", "__", "mIXED" }.Select(StringExtensions.ToTitleCase));
        Assert.Equal([false, true, false], new[] { "a@", "a@b", "abc" }.Select(Utilities.IsValidEmail));
        Assert.Equal([DeviceInfo.DeviceMemoryClass.UltraLow, DeviceInfo.DeviceMemoryClass.Low, DeviceInfo.DeviceMemoryClass.High], new[] { 1024, 3072, 3073 }.Select(DeviceInfo.ClassOf));
    }

    [Fact]
    public void A_sheet_ends_at_its_first_empty_line()
    {
        Assert.Equal([["a", "b", "", "c", ""], ["one\ntwo"], ["  "]], Universe.FromCsv("a`b``c`\r\none\\ntwo\n  \n\nafter"));
        Assert.Empty(Universe.FromCsv("\na`b"));
        Assert.Equal([true, true, true, false, false, false], new[] { "Android", "ALL", "ios,android", "ios, android", "ios", "" }.Select(Universe.IsCorrectPlatform));
    }

    [Fact]
    public void Names_lead_to_girls_and_back()
    {
        Assert.Equal([Balance.GirlName.Zerad, Balance.GirlName.RerodiVevore, Balance.GirlName.LingLing, Balance.GirlName.LingLing, Balance.GirlName.VEzara, Balance.GirlName.Renee, Balance.GirlName.Unknown],
            new[] { "ZERADA", "Ginger", "Ling Ling", "lingling", "RUravizuru", "Renée", "Nobody" }.Select(Utilities.GirlFromString));
        Assert.Equal(["VEzara", "Renee", "Unknown"], new[] { Balance.GirlName.VEzara, Balance.GirlName.ReneePF, Balance.GirlName.Unknown }.Select(g => g.ToFriendlyString()));
        Assert.Equal(["FAST FOOD", "UNKNOWN", "OTHER", "OTHER"], new[] { Requirement.JobType.Burger, Requirement.JobType.Zamphoney, Requirement.JobType.None, Requirement.JobType.Burger | Requirement.JobType.Restaurant }.Select(j => j.ToSaveName()));
        Assert.True(Utilities.TryParseGirlAndOutfitFromItem("DadiveValentine", out var girl, out var outfit));
        Assert.Equal(("dadive", "valentine"), (girl, outfit));
        Assert.False(Utilities.TryParseGirlAndOutfitFromItem("bunny", out _, out _));
        Assert.True(Utilities.DoesGirlHaveOutfit(Balance.GirlName.Mallory, Requirement.OutfitType.Unique));
        PlayerPrefs.SetInt("GirlRosaLifeOutfits", (int)Requirement.OutfitType.Animated);
        Assert.False(Utilities.DoesGirlHaveOutfit(Balance.GirlName.Rosa, Requirement.OutfitType.Animated));
        Assert.Equal([Requirement.JobType.None, Requirement.JobType.Burger, Requirement.JobType.Zoo], (Requirement.JobType.Burger | Requirement.JobType.Zoo).DestructureFlags());
    }

    [Fact]
    public void Owned_items_survive_every_format()
    {
        var changes = 0;
        KorvaneInventory.OnInventoryChanged += () => changes++;
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Nova, KorvaneInventory.KorvaneItem.Unknown]);
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Nova]);
        Assert.Equal(1, changes);
        Assert.Equal([true, true, true, false, false, false], new[] { "NOVA", "ca.store.nova", "nova", ".nova", "nova.", "" }.Select(KorvaneInventory.HasItem));

        Run.Start();
        PlayerPrefs.SetInt("SaveFileVersion", 0);
        PlayerPrefs.SetString("KorvaneAwardedItems", new AutoResizeBitArray(100) { [10] = true, [99] = true }.ToBase64());
        PlayerPrefs.SetLong("PlayfabAwardedItems", 1 | 1L << 13 | 1L << 50);
        host.Expect("*is not valid*");
        Assert.Equal([KorvaneInventory.KorvaneItem.VelvoraUserOutreach, KorvaneInventory.KorvaneItem.NSFW, KorvaneInventory.KorvaneItem.Velvora2019], KorvaneInventory.GetAwardedItems());
        Assert.Equal(1, PlayerPrefs.GetInt("SaveFileVersion"));
        Assert.True(PlayerPrefs.HasKey("PlayfabAwardedItems"));
    }

    [Fact]
    public void Easings_end_where_they_should_and_noise_is_smooth()
    {
        foreach (var style in ZestroEasings.Styles)
        {
            var easing = ZestroEasings.Get(style);
            Assert.Equal(0, easing(0), 0.001);
            Assert.Equal(1, easing(1), 0.001);
        }
        Assert.Equal(ZestroEasings.Linear(0.3f), ZestroEasings.Get("quad/in")(0.3f));
        Assert.Equal(0.5f, ZestroEasings.Loop(ZestroEasings.Linear)(0.75f));
        Assert.Equal(0, ZestroNoise.Generate(7));
        Assert.Equal(0, ZestroNoise.Generate(0, 0), 4);
        Assert.Equal(ZestroNoise.Generate(1.3f, 2.7f), ZestroNoise.Generate(-1.3f, -2.7f));
        for (var x = -3f; x < 3; x += 0.01f)
            Assert.InRange(Math.Abs(ZestroNoise.Generate(x) - ZestroNoise.Generate(x + 0.01f)), 0, 0.1f);
    }

    [Fact]
    public void A_tween_ends_exactly_where_it_should()
    {
        var o = SceneObject.New("Tween");
        var runner = o.Add<SpringFloat>();
        var places = new List<float>();
        var moving = runner.Run(ZestroTween.TweenAnchorPosition(o, 1, default, new(10, 0), ZestroEasings.Linear));
        while (!moving.Done)
        {
            places.Add(MathF.Round(o.At.X, 3));
            host.Clock.Advance(TimeSpan.FromSeconds(0.3));
            host.Host.Frame();
        }
        Assert.Equal([0, 3, 6, 9, 10], places);

        // Some easings run past their end; a colour must not.
        var picture = o.Add<Image>();
        var reddest = 0f;
        moving = runner.Run(ZestroTween.TweenColor(picture, 1, Color.Black, new(0.5f, 0, 0), ZestroEasings.Back.Out));
        while (!moving.Done)
        {
            host.Frame();
            reddest = Math.Max(reddest, picture.Tint.R);
        }
        Assert.Equal(0.5f, reddest);
    }

    [Fact]
    public void Springs_arrive_and_say_so_once()
    {
        var o = SceneObject.New("Spring");
        var arrived = 0;
        var turn = o.Add<SpringRotation>();
        turn.Rotation = 170;
        turn.SetGoal(-170, SpringRotation.Axis.Z, resetVelocity: true);
        turn.Then = () => arrived++;
        host.Frame();
        Assert.True(turn.Rotation is > 170 or < -170);
        host.Until(() => turn.Complete);
        host.Frame(10);
        Assert.Equal((1, -170f), (arrived, turn.Rotation));

        var number = o.Add<SpringFloat>();
        number.Clamp = true;
        number.SetGoal(1, resetVelocity: true);
        host.Until(() => number.Complete);
        Assert.Equal(1, number.Value);
        number.SetGoal(2, resetVelocity: true);
        host.Skip(TimeSpan.FromSeconds(1));
        host.Frame(60);
        Assert.Equal(2, number.Value);
    }

    [Fact]
    public void Settings_follow_the_device_on_a_first_start_only()
    {
        Assert.Equal((0.2f, 1f), (Settings.MusicVolume, Settings.VoiceVolume));
        PlayerPrefs.SetInt("SettingsMusicMute", 1);
        PlayerPrefs.SetInt("SettingsIntrosOff", 2);
        Settings.LoadState();
        Assert.Equal((0f, false, false), (Settings.MusicVolume, Settings.IntrosDisabled, PlayerPrefs.HasKey("SettingsMusicMute")));

        PrivacySettings.AnalyticsQuenlowDisabled = true;
        Assert.False(PrivacySettings.AllowsOwnAnalytics);
    }
}
