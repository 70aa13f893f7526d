using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneInventory;

/// <summary>What a full disk, a damaged file or a lost account takes from the player: nothing, or nothing without a word.</summary>
public sealed class KeptGameTests : IDisposable
{
    const string DamagePopup = "Title Screen/Damage Popup";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Theory]
    [InlineData("player.save", 500)]
    [InlineData("player.save player.spare", 0)]
    public void The_player_hears_of_a_damaged_save_before_the_game_begins(string damaged, int diamonds)
    {
        using (GameHost.Start(saves, taught: true))
        {
            PlayerResources.Diamonds = 500;
            GameState.currentState!.SaveNow();
        }
        foreach (var name in damaged.Split(' ')) Damage(name);

        using var game = GameHost.Open(saves, expect: "[Preferences] damaged and put aside*");
        game.Until(() => game.Get(DamagePopup).IsShown);
        game.Frame(30);
        game.Screenshot(diamonds == 0 ? "account/save-lost" : "account/save-damaged");
        Assert.Contains("player.save.damaged-", game.Get<Text>(DamagePopup + "/Dialog/Text").Value, StringComparison.Ordinal);
        game.Tap(DamagePopup + "/Dialog/Continue Button");
        game.AcceptTerms();
        game.UntilReady();
        Assert.Equal(diamonds, PlayerResources.Diamonds);
    }

    /// <summary>The day's answer is worth two diamonds, and not lost when there is no room to write it down.</summary>
    [Fact]
    public void An_answer_that_was_not_kept_can_be_given_again()
    {
        var folder = Path.Combine(saves, "answers");
        using var game = GameHost.Start(folder, taught: true);
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        foreach (var log in new[] { "[Backend] an answer was not kept*", "*could not be written*", "[Storage]*" }) game.Expect(log);
        Directory.Move(folder, folder + "-away");
        File.WriteAllText(folder, "no room");
        Answer();
        Assert.Equal(0, PlayerResources.Diamonds);
        File.Delete(folder);
        Directory.Move(folder + "-away", folder);
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        Answer();
        Assert.Equal(2, PlayerResources.Diamonds);

        void Answer()
        {
            OfferWallManager.ShowOfferwall();
            game.Frame(20);
            game.Tap("Survey/Dialog/Left");
            game.Frame(5);
            Assert.Null(Scenes.Find("Survey"));
        }
    }

    [Fact]
    public void A_full_disk_is_told_until_the_game_is_saved()
    {
        const string message = "Canvas/Disk Message";
        var folder = Path.Combine(saves, "disk");
        using (var game = GameHost.Start(folder, taught: true))
        {
            game.Expect("[Writer] player could not be written*");
            game.Expect("*could not be written*");
            game.Expect("[Storage] the save folder was deleted*");
            Directory.Delete(folder, recursive: true);
            File.WriteAllText(folder, "no room");
            PlayerResources.Diamonds = 777;
            GameState.currentState!.SaveNow();
            game.Frame(30);
            Assert.True(game.Get(message).IsShown);
            game.Screenshot("account/disk-full");

            File.Delete(folder);
            game.Advance(TimeSpan.FromSeconds(11));
            Assert.False(game.Get(message).IsShown);
        }
        using (var game = GameHost.Start(folder)) Assert.Equal(777, PlayerResources.Diamonds);
    }

    /// <summary>The receipt is gone, and so is the only save that was written since.</summary>
    [Fact]
    public void What_was_paid_for_outlives_the_newest_save()
    {
        using (var game = GameHost.Start(saves, taught: true))
        {
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value && Store2.DiamondItems != null);
            GameState.currentState!.SaveNow();
            Payments.Buy(Store2.GetKorvaneItemByIdSuffix(".diamond55")!);
            game.Get<PaymentQuestion>("Popups/Confirm Payment").Accept();
            game.Frame(30);
            Assert.Equal(55, PlayerResources.Diamonds);
            // The program is killed here.
            GameHost.CopySaves(saves, saves + "-killed");
        }
        Directory.Delete(saves, recursive: true);
        Directory.Move(saves + "-killed", saves);
        Damage("player.save");

        using var later = GameHost.Open(saves, expect: "[Preferences] damaged and put aside*");
        later.Until(() => later.Get(DamagePopup).IsShown);
        later.Frame(30);
        later.Tap(DamagePopup + "/Dialog/Continue Button");
        later.UntilReady();
        later.Frame(60);
        Assert.Equal(55, PlayerResources.Diamonds);
    }

    /// <summary>Both files of the backend and the device's id are gone, or those of another computer stand there: only the save knows what was bought.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_account_takes_nothing_away(bool isOfAnotherComputer)
    {
        var another = Path.Combine(saves, "another");
        if (isOfAnotherComputer)
            using (GameHost.Start(another, taught: true)) { }
        using (var game = GameHost.Start(saves, taught: true))
        {
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value);
            foreach (var bought in new[] { "vaviduvev", "pes27_storebundle" }) LocalBackend.Current!.Book("ca.quenlow.swoonly.android." + bought);
            KorvaneIntegration.ConsumeKorvaneInventory();
            game.Until(static () => HasItem(KorvaneItem.Vaviduvev));
            GameState.currentState!.SaveNow();
        }
        Directory.Delete(Path.Combine(saves, "files"), recursive: true);
        if (isOfAnotherComputer) Directory.Move(Path.Combine(another, "files"), Path.Combine(saves, "files"));
        for (var start = 0; start < 2; start++)
        {
            using var game = GameHost.Start(saves);
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value);
            game.Frame(30);
            Assert.True(HasItem(KorvaneItem.Vaviduvev));
            Assert.Equal(start == 0, game.Get("Canvas/Popups/Feedback Popup").IsShown);
            if (start == 0) game.Screenshot(isOfAnotherComputer ? "account/another-account" : "account/new-account");
            else
            {
                GameState.currentState!.ResetAll();
                game.UntilReady();
                game.Frame(100);
            }
            Assert.Equal(Requirement.OutfitType.All, Girl.FindGirl(Balance.GirlName.RerodiVevore)!.LifetimeOutfits);
        }
    }

    /// <summary>Each computer keeps its account, and only the save travels.</summary>
    [Fact]
    public void What_was_bought_on_the_way_comes_home()
    {
        var (home, away) = (Path.Combine(saves, "home"), Path.Combine(saves, "away"));
        using (GameHost.Start(away, taught: true)) { }
        Play(home, "ca.quenlow.swoonly.android.revuvi");
        Carry(home, away);
        Play(away, "ca.quenlow.swoonly.android.vaviduvev");
        Carry(away, home);
        Play(home);
        Assert.Equal((true, true), (HasItem(KorvaneItem.Revuvi), HasItem(KorvaneItem.Vaviduvev)));

        static void Play(string computer, string? buys = null)
        {
            using var game = GameHost.Start(computer, taught: true);
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value);
            if (buys != null) LocalBackend.Current!.Book(buys);
            KorvaneIntegration.ConsumeKorvaneInventory();
            game.Frame(30);
            GameState.currentState!.SaveNow();
        }

        static void Carry(string from, string to)
        {
            foreach (var file in Directory.EnumerateFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
        }
    }

    [Fact]
    public void What_support_has_prepared_is_loaded_once()
    {
        const string load = "Popups/Support Popup/Dialog/Buttons/Load Button";
        using (var before = GameHost.Start(saves, taught: true))
        {
            before.Until(static () => KorvaneClient.LoggedIn);
            PlayerResources.Diamonds = 500;
            GameState.currentState!.SaveNow();
            var isPrepared = false;
            KorvaneClient.SetUserData(new() { Data = new() { ["qz_save"] = PlayerPrefs.Export() } }, reply => isPrepared = reply.Succeeded);
            before.Until(() => isPrepared);
            PlayerResources.Diamonds = 0;
            GameState.currentState.SaveNow();
        }
        using var game = GameHost.Start(saves, taught: true);
        game.Until(static () => KorvaneIntegration.HasSupportSave);
        Open();
        game.Tap(load);
        game.Frame(20);
        game.Tap("Popups/View Saved Game/Dialog Box/Load Button");
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal(500, PlayerResources.Diamonds);
        game.Frame(30);
        Open();
        Assert.False(game.Get(load).IsShown);

        void Open()
        {
            Popup.Show("Support Popup");
            game.Frame(20);
        }
    }

    /// <summary>The same person plays on the same computer, whichever game it is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_game_and_a_loaded_one_know_who_plays(bool isLoaded)
    {
        // What was stored here, what the other save holds, and what is left after a hard reset and after that save was loaded.
        (string Key, object Here, object There, object? Anew, object? Loaded)[] values =
        [
            ("GameStatePokeCount", 5, 3, null, 3),
            ("SettingsAdsDisabled", 1, 0, 1, 1),
            ("SettingsAnalyticsDisabled", 0, 1, 0, 1),
            ("settings.graphics.quality", 0, 2, 0, 0),
            (EventDataResolver.POPUP_INFO_SAVE_KEY, "{}", "", "{}", "{}"),
            ("PlayfabParticipationUnsent", 1, 0, 1, 1),
            ("HandedOverReceipt", "new", "old", "new", "old"),
            ("AwaitedPurchases", "FullVoices=30", "", "FullVoices=30", ""),
        ];
        using var game = GameHost.Start(taught: true);
        var save = PlayerPrefs.Import(PlayerPrefs.Export());
        foreach (var (key, _, there, _, _) in values) save[key] = there;
        PlayerPrefs.Take(values.ToDictionary(static v => v.Key, static v => v.Here));
        if (isLoaded) PlayerPrefs.Import(save);
        else GameState.currentState!.ResetAll();
        Assert.Equal(values.Select(v => (v.Key, isLoaded ? v.Loaded : v.Anew)), values.Select(static v => (v.Key, PlayerPrefs.All.TryGetValue(v.Key, out var left) ? left : null)));
    }

    [Fact]
    public void A_loaded_game_that_can_not_start_gives_way_to_the_one_before()
    {
        using var game = GameHost.Start(saves, taught: true);
        PlayerResources.Diamonds = 321;
        KorvaneIntegration.TakeOver(new() { ["GameStateDate"] = "1" });
        Assert.NotNull(KorvaneIntegration.WayBack);
        KorvaneIntegration.WayBack!();
        game.UntilReady();
        Assert.Equal(321, PlayerResources.Diamonds);
        Assert.Null(KorvaneIntegration.WayBack);
    }

    /// <summary>The scene changed while the title was reading the list of bundles, which went with the title.</summary>
    [Fact]
    public void A_start_that_was_left_in_the_middle_harms_no_later_one()
    {
        using var game = GameHost.Open(before: static () => GameState.AssetManager = new AssetBundleManager());
        game.AcceptTerms();
        game.UntilReady();
    }

    /// <summary>Numbers that no game can hold: it starts with the nearest that it can.</summary>
    [Theory]
    [InlineData(int.MaxValue, long.MaxValue, float.NaN)]
    [InlineData(int.MinValue, long.MinValue, float.MaxValue)]
    [InlineData(-1, -1L, float.NegativeInfinity)]
    public void Absurd_numbers_in_a_loaded_save_keep_nobody_out(int whole, long large, float real)
    {
        using var game = GameHost.Start(taught: true);
        GameState.currentState!.StoreState(force: true);
        var save = PlayerPrefs.All.Where(static e => !e.Key.Contains("Terms", StringComparison.Ordinal)).ToDictionary(static e => e.Key, object (e) => e.Value switch
        {
            int => whole,
            long => large,
            float => real,
            var text => text,
        });
        save[TermsOfUse.TermsVersionAcceptedKey] = TermsOfUse.CurrentTermsVersion;
        // One of them is the player's language.
        game.Expect("[ABM] No hash existed for the bundle lang/*");
        game.Expect("Amount was zero!*");
        KorvaneIntegration.TakeOver(save);
        game.UntilReady();
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.True(double.IsFinite(PlayerResources.Cash));
    }

    void Damage(string name)
    {
        var path = Path.Combine(saves, name);
        var bytes = File.ReadAllBytes(path);
        bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(path, bytes);
    }
}
