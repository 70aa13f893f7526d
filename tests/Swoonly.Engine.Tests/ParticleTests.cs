using System.Numerics;

namespace Swoonly.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly TestHost test = TestHost.Start(content: Checkout.Content);

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_burst_flies_fades_and_ends()
    {
        var burst = New("Burst", 0, 0).Add<Particles>();
        var below = SceneObject.New("Below", burst.Object).Add<Particles>();
        (burst.Burst, burst.Max, burst.Life, burst.Gravity) = (20, 15, new Spread(1, 2), new Vector2(0, -100));
        (below.Rate, below.Life) = (30, new Spread(0.5f, 0.5f));
        burst.Sprite = below.Sprite = test.Host.Assets.Find<Sprite>("heart");
        burst.Play();
        Assert.True(burst.IsPlaying);
        Assert.Equal(15, burst.Alive.Length);
        test.Frame(10);
        Assert.InRange(below.Alive.Length, 8, 11);
        test.Screenshot("particles");
        burst.Stop();
        Assert.Equal(15, burst.Alive.Length);

        // Coins are drawn to a counter by moving them in place.
        foreach (ref var p in burst.Alive) (p.Position, p.Velocity) = (new Vector2(300, 0), Vector2.Zero);
        test.Frame();
        foreach (var p in burst.Alive) Assert.InRange(Vector2.Distance(p.Position, new Vector2(300, 0)), 0, 1);
        test.Screenshot("particles-gathered");
        test.Advance(TimeSpan.FromSeconds(2));
        Assert.False(burst.IsPlaying);
        Assert.Equal(0, burst.Alive.Length);

        // A hidden system forgets.
        burst.Restart();
        test.Frame();
        burst.Object.Active = false;
        Assert.Equal(0, burst.Alive.Length);
        burst.Object.Active = true;
        Assert.False(burst.IsPlaying);
    }

    [Fact]
    public void Thrown_things_hit_everybody_once()
    {
        var thrown = New("Gift", -400, 0).Add<Flying>();
        var girl = New("Girl", 0, 0);
        girl.Add<HitArea>();
        New("Far", 0, 800).Add<HitArea>();
        thrown.Velocity = new Vector2(800, 0);
        thrown.Spin = 90;
        var hits = new List<SceneObject>();
        thrown.Hit.Add(hits.Add);
        test.Frame(3);
        Assert.Empty(hits);
        test.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal([girl], hits);
        Assert.InRange(thrown.Object.Rotation, 90, 105);
    }

    static SceneObject New(string name, float x, float y)
    {
        var o = SceneObject.New(name);
        o.Size = new Vector2(100, 100);
        o.At = new Vector2(x, y);
        return o;
    }
}
