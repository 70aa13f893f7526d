using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What only the makers' own devices show.</summary>
public sealed class DebugPanelTests
{
    const string Panel = "Canvas/Popups/Debug";
    const string Menu = $"{Panel}/Debug Panels/Debug Panel/Scroll View/Viewport/Content";
    const string Misc = $"{Panel}/Debug Panels/Miscellaneous Panel/Scroll View/Viewport/Content";
    const string Saves = $"{Panel}/Debug Panels/Save and Load Panel/Scroll View/Viewport/Content";

    [Fact]
    public void Players_never_get_it()
    {
        using var game = GameHost.Start();
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Null(GameState.currentState!.Object.Find("Popups/Debug"));
    }

    [Fact]
    public void A_test_device_opens_it_by_a_short_tap_and_gets_what_its_buttons_say()
    {
        using var game = StartTestDevice();
        game.Tap($"{Panel}/Debug Button");
        game.Frame(20);
        game.Screenshot("debug");
        game.Tap($"{Menu}/Misc. Button");
        game.Frame(20);
        game.Screenshot("debug-misc");
        var (blocks, diamonds) = (FreeTime.PurchasedTime, PlayerResources.Diamonds);
        game.Tap($"{Misc}/Add 1k timeblocks Button");
        game.Tap($"{Misc}/Add 10k Diamonds Button");
        game.Tap($"{Misc}/Max Out Reset Boost Button");
        game.Tap($"{Misc}/Get Current Game Version Button");
        game.Frame(10);
        game.Screenshot("debug-popup");
        Assert.Equal((blocks + 1000, diamonds + 10000, 2048f), (FreeTime.PurchasedTime, PlayerResources.Diamonds, GameState.TimeMultiplier.Value));
        game.Advance(TimeSpan.FromSeconds(6));
        Assert.Null(GameState.currentState!.Object.Find("Popups/Debug/Game Version Popup"));
    }

    [Fact]
    public void Its_button_can_not_be_pushed_out_of_reach()
    {
        using var game = StartTestDevice();
        game.Resize(1600, 900);
        game.Drag($"{Panel}/Debug Button", new Vector2(1300, 0));
        game.Tap($"{Panel}/Debug Button");
        Assert.True(game.Get($"{Panel}/Debug Panels").IsShown);
    }

    [Fact]
    public void The_widget_stays_on_screen_and_changes_the_reset_boost()
    {
        using var game = StartTestDevice();
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/Runtime\n&\nWidgets Button");
        game.Frame(20);
        game.Tap($"{Panel}/Debug Panels/Runtime & Widgets Panel/Scroll View/Viewport/Content/Runtime Automations Button");
        game.Tap($"{Panel}/Debug Panels/Runtime & Widgets Panel/Title Parent/Back Button");
        game.Tap($"{Menu}/Game Data Button");
        game.Frame(20);
        game.Screenshot("debug-data");
        game.Tap($"{Panel}/Debug Panels/Game Data Panel/Title Parent/Back Button");
        game.Tap($"{Panel}/Debug Panels/Debug Panel/Title Parent/Back Button");
        game.Frame(20);
        game.Screenshot("debug-widget");

        const string boosts = $"{Panel}/Reset Boost Panel/Scroll View/Viewport/Content";
        game.Tap($"{Panel}/Widget/UpLeft Button");
        game.Get($"{boosts}/Set Reset Boost Input Field").GetBelow<InputField>()!.Text = "12";
        game.Frame(20);
        game.Screenshot("debug-boost");
        game.Tap($"{boosts}/Set Reset Boost Input Field/Button");
        Assert.Equal(12, GameState.TimeMultiplier.Value);
        game.Get($"{boosts}/Set Reset Boost Input Field").GetBelow<InputField>()!.Text = "1.5";
        game.Tap($"{boosts}/Set Reset Boost Input Field/Button");
        Assert.Equal(12, GameState.TimeMultiplier.Value);
    }

    [Fact]
    public void A_stored_save_brings_the_game_back_as_it_was()
    {
        using var game = StartTestDevice();
        Assert.False(game.Get<Button>($"{Saves}/Save Layout 1/Load Button").Interactable);
        PlayerResources.Diamonds = 77;
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/Save\nLoad Button");
        game.Frame(20);
        game.Tap($"{Saves}/Save Layout 1/Save Button");
        game.Frame(20);
        game.Screenshot("debug-saves");
        PlayerResources.Diamonds = 5;
        game.Tap($"{Saves}/Save Layout 1/Load Button");
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal(77, PlayerResources.Diamonds);

        // The game that comes back has a panel again, and can begin from nothing.
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug") != null);
        game.Frame(10);
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/Reset\nGame Button");
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal(0, PlayerResources.Diamonds);
    }

    [Fact]
    public void A_testers_schedule_takes_the_place_of_the_backends()
    {
        const string panels = $"{Panel}/Debug Panels";
        const string editor = $"{panels}/Schedule Notifications Panel/Scroll View/Viewport/Content";
        using var game = StartTestDevice();
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/Notifications Button");
        game.Frame(20);
        game.Screenshot("debug-notifications");
        game.Tap($"{panels}/Notifications Panel/Scroll View/Viewport/Content/Schedule Notifications Button");
        game.Tap($"{editor}/Editor Buttons/Add Button");
        game.Get<DropDown>($"{editor}/Notification/Notification Type Dropdown").Selected = 4;
        game.Get<InputField>($"{editor}/Notification/Hours").Text = "2";
        game.Get<InputField>($"{editor}/Notification/Item ID").Text = "55";
        game.Frame(20);
        game.Screenshot("debug-schedule");
        game.Tap($"{editor}/Editor Buttons/Schedule Button");
        game.Frame(40);
        game.Screenshot("debug-schedule-report");
        game.Tap($"{Panel}/Notifications Report Popup/Dialog");
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug") != null);
        game.Frame(10);

        var fromBackend = new ScheduledNotification { Title = "backend" };
        ScheduledNotification[]? list = [fromBackend];
        MobileNotificationType[]? cancel = null;
        GameState.currentState!.Object.Find<DebugCanvasController>("Popups/Debug")!.ReplaceSchedule(ref list, ref cancel);
        Assert.Equal(("Item ID Notification Sale", "Info: Item: 55", 55L), (list!.Single().Title, list![0].Message, list![0].ItemID));
    }

    [Fact]
    public void A_season_begins_when_a_tester_says_so()
    {
        const string seasons = $"{Panel}/Debug Panels/PES Panel/Scroll View/Viewport/Content";
        using var game = StartTestDevice();
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/PES Button");
        game.Frame(20);
        game.Screenshot("debug-seasons");
        game.Tap($"{seasons}/Init High Fantasy: Zugorra Button");
        game.Until(static () => PesManager.LoadedPES.Exists(static season => season.IdNumber == 59));

        PlayerPrefs.SetInt("pes27Goals", 2, ignorePes: true);
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{seasons}/Fuzzy: Clear and Check Prefs Button");
        Assert.Equal((0, "All Fuzzy Data Cleared!"), (PlayerPrefs.GetPesKeys(27).Count, game.Get<Text>("Popups/Feedback Popup/Dialog/Title").Value));
    }

    [Fact]
    public void The_album_tests_itself()
    {
        using var game = StartTestDevice();
        foreach (var name in new[] { Balance.GirlName.Dadive, Balance.GirlName.Quill })
            for (var i = 0; i < 4; i++) Album.Add(Girl.FindGirl(name)!.Data, i);
        // On her page some places have no picture yet, and no lock either.
        KorvaneInventory.AwardItem("pinup_16");
        game.ReadIntroduction();
        game.Get("Popups/Intro Tutorial").Active = false;
        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Menu}/Automations Button");
        game.Tap($"{Panel}/Debug Panels/Automations Panel/Scroll View/Viewport/Content/Memory Album Test Button");
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug")!.Children.Any(static o => o.Name.StartsWith("Memory Album Test", StringComparison.Ordinal)), TimeSpan.FromSeconds(60));
        game.Frame(5);
        game.Screenshot("debug-album");
        Assert.NotNull(GameState.currentState!.Object.Find("Popups/Debug/Memory Album Test: Success! Popup"));
    }

    [Fact]
    public void The_game_tries_its_store_by_itself()
    {
        using var game = StartTestDevice();
        PlayerResources.Diamonds = 5000;
        game.Get<Button>($"{Panel}/Debug Panels/Automations Panel/Scroll View/Viewport/Content/Run Store Tests Button").Press();
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug/Purchasing TimeSkipLarge Popup") != null, TimeSpan.FromSeconds(60));
        Assert.Equal("Skipping: 72 Hours (3 Days)", game.Get<Text>($"{Panel}/Purchasing TimeSkipLarge Popup/Dialog/Text").Value);
        Assert.True(Popup.IsOpen("Confirm Purchase"));
    }

    static GameHost StartTestDevice()
    {
        var game = GameHost.Open(before: static () => LocalBackend.Current!.IsTestDevice = true);
        game.AcceptTerms();
        game.UntilReady();
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug") != null);
        game.Frame(10);
        return game;
    }
}
