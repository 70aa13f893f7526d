namespace Swoonly.Game.Tests;

/// <summary>An evening with Vedova, from the list of dates to the diamonds it earns.</summary>
public sealed class DialogueDateTests : IDisposable
{
    const short DateToRemember = 197;

    readonly string saves = Directory.CreateTempSubdirectory().FullName;
    GameHost game;
    int diamondsBefore;

    public DialogueDateTests() => game = GameHost.Start(saves, taught: true);

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void A_finished_date_is_rewarded_once()
    {
        PlayerResources.Cash = 4321;
        GoOut(game.Screenshot);
        Play(game.Screenshot);
        game.Frame(30);
        game.Screenshot("date-end");
        Assert.Equal([DateToRemember], DialogueManager.AwardedAchievements!);
        game.Tap("Canvas/Popups/End Date Menu/Dialog/End Date Button");
        game.Until(static () => GameState.currentState != null);
        game.UntilReady();
        game.Frame(30);
        Assert.True(PlayerResources.Cash >= 4321);
        Assert.Equal((int)Girl.LoveLevel.Lover, Girl.GetLove(Balance.GirlName.Vedova));
        Assert.Equal((diamondsBefore + 5, true), (PlayerResources.Diamonds, HasAchievement));

        // A second evening is only lovely.
        GoOut();
        Play();
        game.Tap("Canvas/Popups/End Date Menu/Dialog/End Date Button");
        game.Until(static () => GameState.currentState != null);
        game.UntilReady();
        game.Frame(30);
        Assert.Equal(diamondsBefore, PlayerResources.Diamonds);
    }

    [Fact]
    public void Who_leaves_midway_gets_nothing_and_loses_nothing()
    {
        PlayerResources.Cash = 4321;
        GoOut();
        game.Frame(60);
        game.Press(Key.Escape);
        game.Frame(15);
        game.Screenshot("date-exit");
        var line = game.Get<Text>("Canvas/Story/Line");
        var letters = line.VisibleLetters;
        game.Frame(30);
        Assert.Equal(letters, line.VisibleLetters);
        game.Press(Key.Escape);
        game.Frame(90);
        Assert.NotEqual(letters, line.VisibleLetters);
        game.Tap("Canvas/Safe Area/Canvas/Exit Button");
        game.Frame(15);
        game.Tap("Canvas/Popups/Exit Popup/Dialog/Exit Button");
        // Closing the question takes nothing back.
        game.Press(Key.Escape);
        game.Until(static () => GameState.currentState != null);
        game.UntilReady();
        game.Frame(30);
        Assert.Equal((diamondsBefore, false), (PlayerResources.Diamonds, HasAchievement));
        Assert.True(PlayerResources.Cash >= 4321);
    }

    [Fact]
    public void A_window_closed_on_the_result_keeps_it()
    {
        PlayerResources.Cash = 4321;
        GoOut();
        Play();
        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
        game.Frame(30);
        Assert.Equal((diamondsBefore + 5, true), (PlayerResources.Diamonds, HasAchievement));
        Assert.True(PlayerResources.Cash >= 4321);
        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
        game.Frame(30);
        Assert.Equal(diamondsBefore + 5, PlayerResources.Diamonds);
    }

    [Theory]
    [InlineData(false, false, Girl.LoveLevel.Lover, "")]
    [InlineData(true, false, Girl.LoveLevel.Girlfriend, "entry Requires store bundle")]
    [InlineData(true, false, Girl.LoveLevel.Lover, "entry banner Requires store bundle")]
    [InlineData(false, true, Girl.LoveLevel.Girlfriend, "entry Unlocks at Lover Level")]
    [InlineData(false, true, Girl.LoveLevel.Lover, "entry go")]
    public void What_stands_between_her_and_the_evening(bool isPromoted, bool isOwned, Girl.LoveLevel level, string shown)
    {
        const string entry = "Girls/Popups/Dating/Dialog/Dialogue Date";
        KorvaneInventory.Promotion = isPromoted ? "kaiju.vedovadlc." : "kaiju.vedovadlc-popup.";
        if (isOwned) KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.VedovaDate);
        var her = Girl.FindGirl(Balance.GirlName.Vedova)!;
        her.SetLove((int)level);
        GameState.GetGirlScreen()!.SetGirl(her);
        game.Frame(5);
        var why = game.Get<Text>(entry + "/Why Locked");
        string?[] seen =
        [
            game.Get(entry).Active ? "entry" : null,
            game.Get("Girls/Girl Information/Requirements/Date Offer").Active ? "banner" : null,
            !game.Get(entry).Active ? null : why.Object.Active ? why.Value : game.Get<Button>(entry).Interactable ? "go" : "?",
        ];
        Assert.Equal(shown, string.Join(' ', seen.OfType<string>()));
        GameState.GetGirlScreen()!.SetGirl(Girl.FindGirl(Balance.GirlName.Dadive)!);
        game.Frame(5);
        Assert.False(game.Get(entry).Active);
    }

    static bool HasAchievement => GameState.GetAchievements() is { } all && !all.ActiveAchievements.Exists(static a => a.Data.Id == DateToRemember);

    void GoOut(Action<string>? look = null)
    {
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.VedovaDate);
        var her = Girl.FindGirl(Balance.GirlName.Vedova)!;
        her.SetLove((int)Girl.LoveLevel.Lover);
        GameState.GetGirlScreen()!.SetGirl(her);
        // That she is a lover now is an achievement as well.
        Achievements.TriggerLoveAchievement(her.GirlName);
        game.Frame(30);
        if (game.Get("Canvas/Popups/Affection Milestone").IsShown) game.Tap("Canvas/Popups/Affection Milestone/Accept Button");
        game.Frame(10);
        diamondsBefore = PlayerResources.Diamonds;
        game.Tap("Girls/Girl Information/Interaction Buttons/Date Button");
        game.Frame(30);
        look?.Invoke("date-offered");
        game.Tap("Girls/Popups/Dating/Dialog/Dialogue Date");
        game.Frame(30);
        look?.Invoke("date-confirmation");
        game.Tap("Canvas/Popups/Date Confirmation/Dialog/Go Button");
        game.Until(static () => Scenes.First<DialogueManager>() != null);
        game.Until(() => !game.Get("Canvas/Popups/Loading Screen").Active);
    }

    /// <summary>Always takes the first answer.</summary>
    void Play(Action<string>? look = null)
    {
        var seen = new HashSet<string>();
        while (!game.Get("Canvas/Popups/End Date Menu").Active)
        {
            Assert.True(seen.Count < 200);
            if (game.Get("Canvas/Answers").Active)
            {
                game.Frame(8);
                if (seen.Count % 10 == 0) look?.Invoke($"date-{seen.Count}");
                game.Tap("Canvas/Answers/answer-button");
            }
            else if (!game.Get("Canvas/Fader/Black").Active) game.Tap("Canvas/Next Button");
            game.Frame();
            seen.Add(game.Get<Text>("Canvas/Story/Line").Value);
        }
    }
}
