namespace Swoonly.Game.Tests;

/// <summary>The phone in the whole game, through taps.</summary>
public sealed class PhoneTests : IDisposable
{
    const string Messenger = "Cellphone/Phone UI/Messenger";

    readonly TestHost game;

    public PhoneTests()
    {
        game = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (540, 960) });
        Run.Start();
        GameHost.SkipFirstLessons();
        Scenes.Load("main");
        game.Until(static () => GameState.UniverseReady.Value);
        game.Frame(60);
    }

    public void Dispose() => game.Dispose();

    static Cellphone Phone => GameState.GetCellphone()!;

    void OpenPhone()
    {
        GameState.currentState!.CheckCellphoneUnlock();
        game.Tap("Bottom UI/FlingsBTN");
        game.Frame(30);
    }

    [Fact]
    public void Looks()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(9);
        Girl.FindGirl(Balance.GirlName.Iro)!.SetLove(9);
        OpenPhone();
        game.Screenshot("phone-contacts");
        game.Tap("Cellphone/Phone UI/Contacts/List/Content/Vedova");
        game.Advance(TimeSpan.FromSeconds(1));
        game.Screenshot("phone-typing");
        game.Advance(TimeSpan.FromSeconds(2));
        game.Screenshot("phone-first");
        game.Tap(Messenger + "/Divider/Highlight");
        game.Frame(30);
        game.Screenshot("phone-replies");
        game.Tap(Messenger + "/Reply/Reply 1");
        game.Advance(TimeSpan.FromSeconds(20));
        game.Screenshot("phone-chat");
    }
}
