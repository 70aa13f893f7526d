using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>Limited-time events as a player sees them.</summary>
public sealed class EventPanelTests
{
    [Theory]
    [InlineData("", 540, 960, Translations.Language.English)]
    [InlineData("-wide", 720, 960, Translations.Language.English)]
    [InlineData("-tall", 420, 1000, Translations.Language.English)]
    [InlineData("-german", 540, 960, Translations.Language.German)]
    [InlineData("-japanese", 540, 960, Translations.Language.Japanese)]
    public void The_panel_fits_every_window(string suffix, int width, int height, Translations.Language language)
    {
        using var game = GameHost.Start(size: (width, height), taught: true, clock: new TestClock(new DateTimeOffset(2026, 12, 25, 9, 39, 52, TimeSpan.Zero)));
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        if (language != Translations.Language.English) Translations.InitLanguage(language);
        game.Until(() => Translations.SelectedLanguage == language);
        // Every state that a row can have.
        var events = GameState.GetTaskSystem()!;
        events.EventTasks[3].DateStart = Utilities.ServerTimeWithOffset.AddHours(-1).Ticks;
        events.EventTasks[4].Complete = true;
        AdManager.AdAvailable.Value = true;
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(90);
        game.Screenshot("events" + suffix);
    }

    /// <summary>Beside the price stands only her face.</summary>
    [Fact]
    public void What_was_missed_is_named_in_other_languages_too()
    {
        using var game = GameHost.Start(taught: true);
        Translations.InitLanguage(Translations.Language.German);
        game.Until(static () => Translations.SelectedLanguage == Translations.Language.German);
        Assert.Matches("^Verpasst: Monsterkostüm für .+ & .+$", TaskManager.MissedText(Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.MonsterOutfit))));
        Assert.Matches("^Verpasst: Hochzeitskleid für .+ & .+$", TaskManager.MissedText(Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.WeddingOutfit))));
        Assert.Matches("^Verpasst: Outfits für .+$", TaskManager.MissedText(Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.AllOutfits))));
    }

    [Fact]
    public void Who_wants_to_see_an_event_that_nobody_can_load_hears_so()
    {
        using var game = GameHost.Start(taught: true, clock: new TestClock(new(2026, 12, 20, 23, 50, 0, TimeSpan.Zero)));
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        // It ends at midnight, and the server can't tell what comes next.
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        game.Skip(TimeSpan.FromMinutes(20));
        game.Tap("Bottom UI/EventsBTN");
        game.Until(static () => Scenes.First<Notifications>()!.NotificationTexts.Any(static t => t.Value == "Could not load the current event."));
        Assert.False(GameState.GetTaskSystem()!.Object.IsShown);
    }

    [Fact]
    public void A_chat_that_was_read_to_its_end_leads_to_her_event_and_then_to_the_store()
    {
        var clock = new TestClock(new(2027, 11, 10, 23, 50, 0, TimeSpan.Zero));
        using var game = GameHost.Start(taught: true, clock: clock);
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        var amelia = Universe.CellphoneGirls[19];
        amelia.PathPref.SetString(string.Join('`', amelia.Messages.Select(static m => m is PhoneModel.PhoneResponse ? "-1" : "0")) + "`-4");
        amelia.DatePref.SetLong(Time.UtcNow.ToBinary());
        GameState.currentState!.CheckCellphoneUnlock();
        foreach (var (days, way) in new[] { (0, "Coming Soon"), (1, "Open Event"), (8, "Open Store") })
        {
            clock.Advance(TimeSpan.FromDays(days));
            game.Advance(TimeSpan.FromSeconds(10));
            game.ClosePopups();
            game.Tap("Bottom UI/FlingsBTN");
            game.Frame(30);
            game.Tap("Cellphone/Phone UI/Contacts/List/Content/" + amelia.Name);
            game.Frame(30);
            var button = game.Get<Button>("Cellphone/Phone UI/Messenger/Messages/Content/event-block/Button");
            Assert.Equal((way, way != "Coming Soon"), (button.Object.Find<Text>("Text")!.Value, button.Interactable));
            if (days == 8) button.Press();
            else game.Tap("Bottom UI/JobsBTN");
        }
        game.Frame(30);
        Assert.True(game.Get("Store Revamp/Content/Bundles Content/Phone Flings Scroll View/Content/LTE Pair/Amelia Bundle/Button").IsWhollyInView);
    }
}
