using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What the menu offers around the player's account, in the whole game and with its backend.</summary>
public sealed class AccountPopupTests : IDisposable
{
    const string More = "Canvas/Popups/More/";
    const string Slots = More + "Select Save Slot";
    const string Comparison = "Canvas/Popups/View Saved Game/Dialog Box";

    readonly GameHost game = GameHost.Start();

    public AccountPopupTests()
    {
        game.Until(static () => KorvaneClient.LoggedIn);
        PlayerPrefs.SetInt("Tutorial", 1);
        game.Frame(30);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_game_saved_to_a_slot_can_be_looked_at_and_loaded()
    {
        PlayerResources.Diamonds = 1234;
        Choose("Save Game");
        game.Until(() => game.Get(Slots).IsShown);
        Shoot("save-slots");
        game.Tap(Slots + "/Dialog/Save Slot 2");
        Assert.False(game.Get(Slots).IsShown);
        game.Advance(TimeSpan.FromSeconds(31));

        PlayerResources.Diamonds = 5;
        game.Frame(30);
        Tap("Load Game");
        game.Until(() => game.Get(Slots).IsShown);
        Shoot("load-slots");
        Assert.Equal(("Empty", false), (game.Get<Text>(Slots + "/Dialog/Save Slot 1/Time Text").Value, game.Get<Button>(Slots + "/Dialog/Save Slot 1").Interactable));
        Assert.Equal("1,234", game.Get<Text>(Slots + "/Dialog/Save Slot 2/Diamond Text").Value);
        game.Tap(Slots + "/Dialog/Save Slot 2");
        Shoot("saved-game");
        Assert.Equal(("Slot 2", "1,234 Diamonds"), (game.Get<Text>(Comparison + "/Text").Value, game.Get<Text>(Comparison + "/Diamonds/Text").Value));

        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(1);
        game.Tap(Comparison + "/Load Button");
        Assert.False(game.Get<Button>(Comparison + "/Load Button").Interactable);
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal(1234, PlayerResources.Diamonds);
    }

    [Fact]
    public void A_saved_game_is_replaced_only_after_a_yes()
    {
        const string slot = Slots + "/Dialog/Save Slot 1";
        PlayerResources.Diamonds = 1;
        Choose("Save Game");
        game.Until(() => game.Get(Slots).IsShown);
        game.Tap(slot);
        PlayerResources.Diamonds = 2;
        Open();
        game.Tap(slot);
        Shoot("replace-saved-game");
        Answer("No");
        game.Press(Key.Escape);
        Open();
        Assert.Equal("1", game.Get<Text>(slot + "/Diamond Text").Value);
        game.Tap(slot);
        Answer("Yes");
        Open();
        Assert.Equal("2", game.Get<Text>(slot + "/Diamond Text").Value);

        void Answer(string answer) => game.Tap($"Canvas/Popups/Feedback Popup/Dialog/Buttons/{answer} Button");

        void Open()
        {
            game.Frame(30);
            Tap("Save Game");
            game.Until(() => game.Get(Slots).IsShown);
        }
    }

    /// <summary>The button of a slot may still do what it did when the player was about to save.</summary>
    [Fact]
    public void A_damaged_slot_is_called_so_and_a_tap_leaves_it_alone()
    {
        const string slot = Slots + "/Dialog/Save Slot 1";
        game.Expect("SendAnalyticException Exception PlayerPrefs.Import*");
        var isStored = false;
        KorvaneClient.SetUserData(new() { Data = new() { ["save1"] = "lzfcAAAA" } }, reply => isStored = reply.Succeeded);
        game.Until(() => isStored);
        Choose("Save Game");
        game.Until(() => game.Get(Slots).IsShown);
        game.Press(Key.Escape);
        Tap("Load Game");
        game.Until(() => game.Get(Slots).IsShown);
        Shoot("damaged-slot");
        Assert.Equal(("Damaged", false), (game.Get<Text>(slot + "/Time Text").Value, game.Get<Button>(slot).Interactable));
        game.Get<Button>(slot).Clicked.Raise();
        game.Frame(10);
        Dictionary<string, string>? kept = null;
        KorvaneClient.GetUserData(new() { Keys = ["save1"] }, reply => kept = reply.Data);
        game.Until(() => kept != null);
        Assert.Equal("lzfcAAAA", kept!["save1"]);
    }

    [Fact]
    public void A_coupon_is_written_down_and_accepted_once()
    {
        Choose("Coupon");
        Shoot("coupon");
        var field = game.Get<InputField>(More + "Redeem Coupon Popup/Dialog/InputField");
        field.Text = "ＲｏｕｎｄTrip\r\n";
        game.Tap(More + "Redeem Coupon Popup/Dialog/Accept Button");
        game.Until(() => game.Get("Canvas/Popups/Feedback Popup").IsShown);
        Assert.Equal(("Success!", "", false), (Message("Title"), field.Text, field.Object.IsShown));
        game.Press(Key.Escape);

        game.Frame(30);
        Tap("Coupon");
        game.Until(() => !field.Label!.Object.Find("Caret")!.Active);
        game.Until(() => field.Label!.Object.Find("Caret")!.Active);
        field.Text = "roundtrip";
        game.Tap(More + "Redeem Coupon Popup/Dialog/Accept Button");
        game.Until(() => game.Get("Canvas/Popups/Feedback Popup").IsShown);
        Shoot("coupon-refused");
        Assert.Matches("already used this coupon.*CouponAlreadyUsed", Message("Content").Replace('\n', ' '));
        Assert.Equal("roundtrip", field.Text);

        string Message(string part) => game.Get<Text>("Canvas/Popups/Feedback Popup/Dialog/" + part).Value;
    }

    [Fact]
    public void Support_is_told_the_account()
    {
        Choose("Support");
        Shoot("support");
        Assert.EndsWith(KorvaneClient.KorvaneId.ToString("X"), game.Get<Text>("Canvas/Popups/Support Popup/Dialog/Account").Value);
        Assert.False(game.Get("Canvas/Popups/Support Popup/Dialog/Buttons/Load Button").Active);
        game.Tap("Canvas/Popups/Support Popup/Dialog/Buttons/Close Button");
        Assert.False(game.Get("Canvas/Popups/Support Popup").IsShown);
    }

    [Fact]
    public void An_account_is_linked_and_taken_off_again()
    {
        GooglePlayWrapper.Platform = new LocalGamesService(LocalBackend.Current!, "Robin");
        Choose("Link Account");
        game.Until(KorvaneClient.LinkedToGooglePlay);
        Tap("Link Account");
        Shoot("unlink");
        game.Tap("Canvas/Popups/Google Play Log Out Popup/Dialog/Unlink Button");
        game.Until(static () => !KorvaneClient.LinkedToGooglePlay());
        Assert.False(game.Get("Canvas/Popups/Google Play Log Out Popup").IsShown);
    }

    [Fact]
    public void A_loaded_game_is_played_with_the_account_that_was_linked()
    {
        GooglePlayWrapper.Platform = new LocalGamesService(LocalBackend.Current!, "Robin");
        Choose("Link Account");
        game.Until(KorvaneClient.LinkedToGooglePlay);
        KorvaneIntegration.TakeOver(PlayerPrefs.Import(PlayerPrefs.Export()));
        Assert.True(KorvaneClient.LinkedToGooglePlay());
    }

    [Fact]
    public void The_player_gets_what_is_kept()
    {
        Choose("Privacy Button");
        Shoot("privacy");
        game.Tap("Canvas/Popups/Privacy Popup/Dialog/About Crashes");
        Shoot("about-crashes");
        game.Press(Key.Escape);
        const string popup = "Canvas/Popups/Request Data Popup";
        game.Tap("Canvas/Popups/Privacy Popup/Dialog/Request Data");
        Shoot("request-data");
        LocalBackend.Current!.Fault = BackendFault.Offline;
        game.Expect("[Korvane] Error while sending Korvane data: [client/RequestGDPRData*");
        game.Tap(popup + "/Dialog/Buttons/Send Request Button");
        game.Until(() => Feedback == "Ticket Response Error");
        Shoot("no-server");
        game.Press(Key.Escape);
        LocalBackend.Current.Fault = BackendFault.None;
        game.Tap(popup + "/Dialog/Buttons/Send Request Button");
        game.Until(() => !game.Get(popup).IsShown);
        Assert.Equal("Success", Feedback);
        Assert.Contains("my-account.json", game.Get<Text>("Canvas/Popups/Feedback Popup/Dialog/Content").Value);
        Assert.NotNull(Files.Read("my-account.json"));
        Shoot("data-written");
    }

    [Fact]
    public void A_deletion_can_be_taken_back()
    {
        const string popup = "Canvas/Popups/Delete Data Popup";
        Choose("Privacy Button");
        game.Tap("Canvas/Popups/Privacy Popup/Dialog/Delete Data");
        game.Frame(20);
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        game.Tap(popup + "/Dialog/Buttons/Send Request Button");
        game.Until(() => Feedback == "Error:");
        game.Press(Key.Escape);
        LocalBackend.Current.Fault = BackendFault.None;
        game.Tap(popup + "/Dialog/Buttons/Send Request Button");
        game.Until(() => Feedback == "Success");
        game.Press(Key.Escape);

        // The next login tells of it.
        KorvaneClient.OnKorvaneLogin.Value!.PendingDeletion = true;
        GameState.StartAnew();
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        var pending = game.Get("Canvas/Popups/Delete Data Pending Popup");
        game.Until(() => pending.IsShown, TimeSpan.FromSeconds(1));
        Shoot("deletion");
        game.Tap("Canvas/Popups/Delete Data Pending Popup/Dialog/Keep Button");
        game.Until(() => !pending.IsShown);
        Assert.Equal("Success", Feedback);
    }

    [Fact]
    public void What_was_chosen_for_the_screen_counts_from_the_next_start()
    {
        Choose("Display Button");
        Shoot("display");
        game.Get<DropDown>("Canvas/Popups/Graphics Settings/Dialog/Quality").Selected = 0;
        game.Get<DropDown>("Canvas/Popups/Graphics Settings/Dialog/Vertical Sync").Selected = 1;
        game.Tap("Canvas/Popups/Graphics Settings/Dialog/OK Button");
        (Screen.Quality, Screen.VSync) = (2, true);
        GameState.StartAnew();
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal((0, false), (Screen.Quality, Screen.VSync));
    }

    /// <summary>A window is as large as the player makes it.</summary>
    [Fact]
    public void Resolution_and_rate_belong_to_the_whole_screen()
    {
        DropDown List(string name) => game.Get<DropDown>($"Canvas/Popups/Graphics Settings/Dialog/{name}");
        Choose("Display Button");
        Assert.False(List("Resolution").Interactable || List("Refresh Rate").Interactable);
        List("Window Mode").Selected = 0;
        List("Resolution").Selected = List("Resolution").Options.IndexOf("540x960");
        Assert.True(List("Refresh Rate").Interactable);
        game.Tap("Canvas/Popups/Graphics Settings/Dialog/OK Button");
        Assert.Equal((WindowMode.FullScreen, new DisplayMode(540, 960, 60)), (Screen.Window, Screen.Mode));
    }

    [Fact]
    public void Who_starts_over_is_asked_and_keeps_what_was_bought()
    {
        PlayerResources.Diamonds = 50;
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Mortha);
        game.Get<Skills>("Stats/Stats").UpdateGender(true);
        GameState.currentState!.SaveNow();
        Choose("Settings Button");
        game.Tap("Canvas/Popups/Settings Popup/Dialog/Start Over Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/Start Over/Dialog/Keep Button");
        Assert.Equal(50, PlayerResources.Diamonds);
        game.Tap("Canvas/Popups/Settings Popup/Dialog/Start Over Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/Start Over/Dialog/Start Over Button");
        // From the next login on, the account has the say.
        Assert.True(KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Mortha));
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Equal(0, PlayerResources.Diamonds);
        // A woman is in the pictures of her new game, too.
        Assert.True(Skills.Gender);
    }

    [Fact]
    public void Credits_roll_to_the_thanks_and_close()
    {
        Choose("Credits");
        game.Advance(TimeSpan.FromSeconds(9));
        game.Screenshot("account/credits");
        game.Until(() => !game.Get("Canvas/Popups/Credits").IsShown, TimeSpan.FromMinutes(2));
        Assert.DoesNotContain(game.Get("Canvas/Popups/Credits/Content").Children, static c => c.Name == "Spacing");
    }

    string Feedback => game.Get<Text>("Canvas/Popups/Feedback Popup/Dialog/Title").Value;

    void Choose(string entry)
    {
        game.Get("Canvas").Get<PanelScript>()!.ClickMore();
        game.Frame(30);
        Tap(entry);
    }

    void Tap(string entry)
    {
        game.Tap($"{More}More Panel/{entry}");
        game.Frame(5);
    }

    void Shoot(string name)
    {
        game.Frame(30);
        game.Screenshot($"account/{name}");
    }
}
