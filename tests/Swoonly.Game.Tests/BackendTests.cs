using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneResponseError;

public sealed class BackendTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
    readonly LocalBackend backend;

    public BackendTests()
    {
        Run.Start();
        backend = LocalBackend.Start();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_new_player_gets_an_account_that_the_device_finds_again()
    {
        var id = LogIn();
        Assert.NotEqual(0ul, id);
        Assert.True(KorvaneClient.AllowGameLoad.Value);
        Assert.True(KorvaneClient.OnKorvaneLogin.Value!.Created);

        Run.Start();
        LocalBackend.Start();
        Assert.Equal(id, LogIn());
        Assert.False(KorvaneClient.OnKorvaneLogin.Value!.Created);
    }

    ulong LogIn()
    {
        KorvaneClient.SetupKorvane(true);
        Assert.Null(KorvaneClient.OnKorvaneLogin.Value);
        host.Until(() => KorvaneClient.OnKorvaneLogin.Value != null);
        Assert.True(KorvaneClient.LoggedIn);
        return KorvaneClient.KorvaneId;
    }

    /// <summary>Asks and waits for the answer.</summary>
    T Ask<T>(Action<Action<T>> question) where T : class
    {
        T? answer = null;
        question(a => answer = a);
        host.Until(() => answer != null);
        return answer!;
    }
}
