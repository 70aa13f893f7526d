using System.Collections;
using System.Text;

namespace Swoonly.Game.Tests;

/// <summary>Popups that the backend sends: when they may be shown, and how they come to life.</summary>
public sealed class EventPopupTests : IDisposable
{
    const string Asset = "events/ducks";

    readonly TestClock clock = new(new DateTimeOffset(2026, 12, 25, 12, 0, 0, TimeSpan.Zero));
    readonly TestHost game;

    public EventPopupTests()
    {
        game = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Time = clock });
        Run.Start();
    }

    public void Dispose() => game.Dispose();

    /// <summary>The program is version 1.0 on a system of level 34.</summary>
    [Theory]
    [InlineData(HideEventRequirement.None, null, true)]
    [InlineData(HideEventRequirement.HasItem, null, true)]
    [InlineData(HideEventRequirement.MinClientVersion, null, true)]
    [InlineData(HideEventRequirement.MaxClientVersion, null, false)]
    [InlineData(HideEventRequirement.MinClientVersion, new[] { 1 }, false)]
    [InlineData(HideEventRequirement.MaxClientVersion, new[] { -1, -1, 0 }, true)]
    [InlineData(HideEventRequirement.MinApiLevel, new[] { -1, -1, -1, 26 }, true)]
    [InlineData(HideEventRequirement.MaxApiLevel, new[] { -1, -1, -1, -1, 26 }, false)]
    [InlineData(HideEventRequirement.CompletedLTE, new[] { -1, 4000 }, true)]
    [InlineData(HideEventRequirement.OfferwallIronSourceAvailable, null, true)]
    [InlineData(HideEventRequirement.OfferwallTapjoyAvailable, null, false)]
    public void It_waits_for_the_right_player(HideEventRequirement condition, int[]? ids, bool comes) =>
        Assert.Equal(comes, EventDataResolver.IsEventValid(new() { asset = Asset, hideEventRequirement = condition, ids = ids }, Asset));

    [Fact]
    public void Who_has_switched_ads_off_is_offered_no_silence()
    {
        var offer = new RequirementData { asset = Asset, hideEventRequirement = HideEventRequirement.HasItem, itemId = (long)KorvaneInventory.KorvaneItem.RemoveAdsBundle1 };
        Assert.True(EventDataResolver.IsEventValid(offer, Asset));
        PrivacySettings.DisableAds();
        Assert.False(EventDataResolver.IsEventValid(offer, Asset));
    }

    [Fact]
    public void It_comes_a_few_times_and_not_too_often()
    {
        var popup = new RequirementData { asset = Asset, hideEventRequirement = HideEventRequirement.HasItem, itemId = (1L << 32) + (long)KorvaneInventory.KorvaneItem.Suzu, maximumDisplayCount = 2, displayCooldownMinutes = 1440 };
        var always = new RequirementData { asset = Asset, maximumDisplayCount = 1 };
        Assert.True(Comes(popup));
        EventDataResolver.CountPopupAndSave(Asset);
        clock.Advance(TimeSpan.FromHours(2));
        Assert.Equal((false, true), (Comes(popup), Comes(always)));
        clock.Advance(TimeSpan.FromHours(22));
        Assert.True(Comes(popup));
        EventDataResolver.CountPopupAndSave(Asset);
        clock.Advance(TimeSpan.FromDays(2));
        // Also after a restart.
        EventDataResolver.StartRun();
        Assert.Equal((false, true), (Comes(popup), Comes(always)));
        Assert.Contains("\"shownAt\":\"2026-12-26T12:00:00Z\"", PlayerPrefs.GetString(EventDataResolver.POPUP_INFO_SAVE_KEY, ignorePes: true), StringComparison.Ordinal);
        clock.Advance(TimeSpan.FromDays(30));
        EventDataResolver.SaveState();
        Assert.True(Comes(popup));
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Suzu);
        Assert.False(Comes(popup));

        static bool Comes(RequirementData popup) => EventDataResolver.IsEventValid(popup, popup.asset);
    }

    [Fact]
    public void A_description_brings_a_tree_to_life_and_leaves_out_what_it_gets_wrong()
    {
        var root = SceneObject.New("Popup", SceneObject.New("Popups"));
        var dialog = SceneObject.New("Dialog", root);
        var button = SceneObject.New("Button", dialog).Add<Button>();
        var title = SceneObject.New("Title", dialog);
        game.Expect("No transform found for: *");
        game.Expect("Process null or not a subclass of EventDataContainer. Path: Dialog/Button");
        game.Expect("No button present on: Title");
        var described = KorvaneJson.Read<PopupEventData>(Encoding.UTF8.GetBytes("""
            { "dataContainers": [
              { "PathFromParent": "Dialog/Nobody", "ComponentType": "AudioData", "DataContainer": {} },
              { "PathFromParent": "Dialog/Button", "ComponentType": "Process", "DataContainer": { "Command": "rm" } },
              { "PathFromParent": "Dialog/Title", "ComponentType": "EventButtonCallbackData", "DataContainer": {} },
              { "PathFromParent": "Dialog/Title", "ComponentType": "TMProTextData", "DataContainer": { "Text": "Ducks!", "ColorA": 1, "AlignmentOptions": 514, "SizeDeltaX": 300, "SizeDeltaY": 80 } },
              { "PathFromParent": "Dialog/Button", "ComponentType": "AudioData", "DataContainer": { "OnMouseClick": 25 } },
              { "PathFromParent": "Dialog/Button", "ComponentType": "EventButtonCallbackData", "DataContainer": { "OnClickCallbacks": [16, 1], "DestinationUrl": "https://ducks.example/" } } ] }
            """));
        var isDone = false;
        root.Add<ProductPlacement>().Run(Replay());
        game.Until(() => isDone);
        Assert.Equal(("Ducks!", new Vector2(300, 80)), (title.Get<Text>()!.Value, title.Size));
        Assert.NotNull(button.Object.Get<ButtonAudio>()!.OnMouseClick);
        button.Press();
        Assert.Equal(["https://ducks.example/"], game.OpenedLinks);
        Assert.False(root.Active);

        IEnumerator Replay()
        {
            yield return described.Deserialize(root);
            isDone = true;
        }
    }

    [Fact]
    public void What_was_designed_is_written_down_and_read_again()
    {
        var root = SceneObject.New("Popup");
        var title = SceneObject.New("Title", SceneObject.New("Dialog", root));
        title.Add<Text>().Value = "Ducks!";
        SceneObject.New("Button", root).Add<Button>();
        root.Find("Button")!.Add<EventButtonCallbackController>().dataContainer.OnClickCallbacks = [ButtonCallbackType.ClickDiamonds];
        var made = new PopupEventData { _completedLteID = 6 };
        Assert.True(made.Serialize(root));
        Assert.Equal([-1, 6, -1, -1, -1], made.GetRequirementData().ids!);
        Assert.Null(title.Get<Text>());
        var read = KorvaneJson.Read<PopupEventData>(KorvaneJson.Write(made));
        Assert.Equal(["Button EventButtonCallbackData", "Dialog/Title TMProTextData"], read.dataContainers!.Select(static c => $"{c.PathFromParent} {c.ComponentType}"));

        SceneObject.New("Dialog", root);
        game.Expect("Found duplicate: Dialog");
        Assert.False(made.Serialize(root));
    }

    [Fact]
    public void The_author_of_a_sale_writes_the_month_first()
    {
        var sale = new SaleData();
        Assert.True(sale.TrySetDate("2/5/2024", 16, 0));
        Assert.False(sale.TrySetDate("2024-02-05", 16, 0));
        Assert.Equal(new DateTime(2024, 2, 5, 16, 0, 0), sale.GetEndOfSale());
        Assert.False(sale.TrySetDate("", 0, 0));
        Assert.Equal(0, sale.EndOfSale);
        Assert.Equal("{\"EndOfSale\":0}", Encoding.UTF8.GetString(KorvaneJson.Write(sale)));
    }
}
