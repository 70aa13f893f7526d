namespace Swoonly.Game.Tests;

/// <summary>The evening with Vedova, played through taps.</summary>
public sealed class DialogueDateTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });

    public DialogueDateTests() => Run.Start();

    public void Dispose() => host.Dispose();

    DialogueManager Date => host.Get<DialogueManager>("Canvas");

    void Begin()
    {
        Scenes.Load("vedova-date");
        host.Frame(2);
        host.Until(() => !host.Get("Canvas/Popups/Loading Screen").Active);
    }

    [Fact]
    public void A_whole_evening()
    {
        Begin();
        var seen = new List<string>();
        var shots = 0;
        host.Frame(60);
        host.Screenshot("date-start");
        while (!host.Get("Canvas/Popups/End Date Menu").Active)
        {
            var place = Date.SceneDescriptions.First(static d => d.Container!.Active).Container!.Name;
            if (host.Get("Canvas/Answers").Active)
            {
                host.Frame(10);
                if (shots++ % 3 == 0) host.Screenshot($"date-{place}-{shots}");
                host.Tap("Canvas/Answers/answer-button");
            }
            else if (host.Get("Canvas/Next Button").Active && !host.Get("Canvas/Fader/Black").Active) host.Tap("Canvas/Next Button");
            host.Frame(3);
            var line = host.Get<Text>("Canvas/Story/Line").Value;
            if (seen.Count == 0 || seen[^1] != line) seen.Add(line);
            Assert.True(seen.Count < 300);
        }
        host.Frame(30);
        host.Screenshot("date-end");
        Assert.DoesNotContain("Error: No translation", seen);
    }

    [Fact]
    public void From_the_list_of_dates_and_back()
    {
        GameHost.SkipFirstLessons();
        PlayerPrefs.SetInt("TermsVersionAccepted", 1, ignorePes: true);
        Scenes.Load("main");
        host.Until(static () => GameState.UniverseReady.Value);
        host.Frame(60);
        host.Get("Canvas").Get<PanelScript>()!.ClickGirl();
        var her = Girl.FindGirl(Balance.GirlName.Vedova)!;
        her.SetLove((int)Girl.LoveLevel.Lover);
        GameState.GetGirlScreen()!.SetGirl(her);
        host.Frame(30);
        Assert.False(host.Get("Girls/Popups/Dating/Dialog/Dialogue Date").Active);
        KorvaneInventory.Promotion += "vedovadlc.";
        GameState.GetGirlScreen()!.SetGirl(her);
        GameState.GetGirlScreen()!.ClickDate();
        host.Frame(30);
        host.Screenshot("date-offered");
        GameState.GetGirlScreen()!.HideInteractions();
        host.Frame(10);
        host.Screenshot("date-banner");
    }
}
