namespace Swoonly.Game.Tests;

/// <summary>The small components that move, load and fit things.</summary>
public sealed class MotionTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Components = [typeof(Run).Assembly] });
    readonly SceneObject canvas;

    public MotionTests()
    {
        Run.Start();
        canvas = SceneObject.New("Canvas");
        canvas.Size = new(1080, 1920);
        host.Frame();
    }

    public void Dispose() => host.Dispose();

    T Make<T>(string name = "Thing") where T : Component, new() => SceneObject.New(name, canvas).Add<T>();

    void Advance(double seconds) => host.Advance(TimeSpan.FromSeconds(seconds));

    static Sprite[] Pictures(int count) => [.. Enumerable.Range(0, count).Select(static i => Sprite.Of(Texture.OfAlpha(4, 4), $"{i}"))];

    [Theory]
    [InlineData(false, 0.35, "3", true)]
    [InlineData(false, 0.55, "3", false)]
    [InlineData(true, 0.45, "0", true)]
    [InlineData(true, 0.55, "1", true)]
    public void A_flipbook_stops_on_its_last_page_or_begins_again(bool loops, double after, string page, bool plays)
    {
        var o = SceneObject.New("Book", canvas);
        var image = o.Add<Image>();
        var book = o.Add<FlipbookAnimator>();
        (book.frames, book.loop) = (Pictures(4), loops);
        Advance(after);
        Assert.Equal((page, plays), (image.Sprite!.Name, book.isPlaying));
    }

    [Fact]
    public void What_appears_says_so_once_and_only_with_a_picture()
    {
        var done = 0;
        var fade = Make<Image>("Fade").Object.Add<FadeOnLoad>();
        var image = fade.Object.Get<Image>()!;
        image.Alpha = 0;
        fade.Then(() => done++);
        Advance(1);
        Assert.Equal((0f, 0), (image.Alpha, done));
        image.Sprite = Sprite.Plain;
        Advance(2);
        Assert.Equal((1f, 1), (image.Alpha, done));
    }

    [Fact]
    public void Panels_that_open_together_pop_in_one_after_the_other()
    {
        OnEnableEffect Panel(string name, float order)
        {
            var panel = SceneObject.New(name, canvas);
            panel.Active = false;
            var element = SceneObject.New("Element", panel).Add<OnEnableEffectChild>();
            element.Scale = true;
            var effect = panel.Add<OnEnableEffect>();
            (effect.Order, effect.MyEffects) = (order, [element]);
            return effect;
        }

        var (late, early) = (Panel("Late", 1.5f), Panel("Early", 1));
        late.Object.Active = early.Object.Active = true;
        host.Frame(2);
        Assert.True(Size(early) > 0 && Size(late) == 0, $"early {Size(early)}, late {Size(late)}");
        Advance(0.1);
        Assert.True(Size(late) > 0);
        Advance(1.2);
        Assert.Equal((1f, 1f), (Size(early), Size(late)));

        static float Size(OnEnableEffect panel) => panel.MyEffects[0].Object.Scale.X;
    }

    [Fact]
    public void A_hit_shakes_and_everything_comes_to_rest_where_it_was()
    {
        var resolver = Make<PositionResolver>();
        resolver.Object.At = new(30, 40);
        var shake = resolver.Object.Add<PerlinShake>();
        shake.maxOffset = 50;
        resolver.Object.Add<PositionModifier>().TargetPosition = new(0, 5);
        host.Frame(2);
        shake.AddTrauma(5);
        host.Frame(3);
        var (x, y) = (resolver.Object.Position.X, resolver.Object.Position.Y);
        Assert.True(x != 30 && Math.Abs(x - 30) <= 50 && Math.Abs(y - 45) <= 50, $"at {x}, {y}");
        Advance(0.7);
        Assert.Equal(new Vector2(30, 45), resolver.Object.Position);
        // Somebody else gives it another place.
        resolver.Object.Position = new(70, 80);
        shake.AddTrauma(1);
        Advance(0.7);
        Assert.Equal(new Vector2(70, 85), resolver.Object.Position);

        var wiggle = Make<Wiggle2>("Wiggle");
        wiggle.Object.Rotation = 15;
        wiggle.Object.Active = false;
        wiggle.Object.Active = true;
        wiggle.Init(0.1f, 0.3f, 50);
        Advance(0.3);
        Assert.False(wiggle.IsDone);
        Advance(0.5);
        Assert.True(wiggle.IsDone);

        var pulse = Make<UIPulseNotification>("Pulse");
        pulse.EnablePulse();
        Advance(0.4);
        Assert.True(pulse.Object.Scale.X > 1.1f);
        pulse.Object.Active = false;
        Assert.Equal(Vector2.One, pulse.Object.Scale);
    }

    [Fact]
    public void A_cannon_shoots_a_hundred_at_most_and_shakes_whom_it_hits()
    {
        var template = SceneObject.New("Shot");
        template.Active = false;
        template.Add<Image>();
        template.Add<Flying>();
        template.Add<SpriteParticle>();
        var cannon = Make<SpriteCannon>("Cannon");
        cannon.Template = template;
        var target = Make<HitArea>("Girl").Object;
        (target.At, target.Size) = (new(400, 0), new(300, 600));
        target.Add<PositionResolver>();
        target.Add<PerlinShake>().maxOffset = 50;
        host.Frame();

        cannon.Emit(0, Sprite.Plain);
        Assert.Empty(cannon.Object.Children);
        cannon.Emit(250, Sprite.Plain);
        Advance(1.5);
        Assert.NotEqual(400, target.Position.X);
        Advance(0.7);
        Assert.Equal(100, cannon.Object.Children.Count);
        Advance(5.1);
        Assert.Empty(cannon.Object.Children);
        Assert.Equal(400, target.Position.X);
    }

    [Fact]
    public void Coins_fly_to_the_counter()
    {
        var coins = Make<Particles>("Coins");
        (coins.Life, coins.Sprite) = (new(1, 1), Sprite.Plain);
        var layer = coins.Object.Add<ParticleLayer>();
        host.Frame();
        coins.Emit(5);
        Advance(0.3);
        Assert.Equal(5, coins.Alive.Length);
        var counter = SceneObject.New("Counter", canvas);
        counter.At = new(300, 800);
        layer.SetMagnetPoint(counter);
        Advance(0.4);
        Assert.Equal(0, coins.Alive.Length);
    }

    [Fact]
    public void A_loading_screen_adds_up_what_it_waits_for()
    {
        var screen = Make<LoadingScreen>("Loading");
        (screen.ProgressText, screen.ProgressSlider) = (Make<Text>("Text"), Make<ValueSlider>("Slider"));
        var done = 0;
        screen.OnComplete.Add(() => done++);
        var (first, second, gone) = (screen.AddLoad(1), screen.AddLoad(1), screen.AddLoad(2));
        screen.UpdateLoad(first, 0.5f);
        screen.UpdateLoad(second, 1);
        screen.UpdateLoad(second, 7);
        screen.CompleteLoad(second);
        screen.RemoveLoad(gone);
        host.Frame();
        Assert.Equal((0.375f, 0), (screen.ProgressSlider.Value, done));
        Assert.Throws<ArgumentException>(() => screen.AddLoad(0));
        screen.CompleteLoad(first);
        host.Frame(2);
        Assert.Equal((1, false), (done, screen.Object.Active));
        // Its load was still running when the screen left.
        screen.UpdateLoad(first, 1);
    }

    [Fact]
    public void Panels_keep_out_of_the_cut_outs_and_bars_follow_them()
    {
        foreach (var name in new[] { "Girls", "Cellphone", "Top UI", "Bottom UI" }) SceneObject.New(name, canvas);
        host.Resize(1080, 2340);
        host.Insets(top: 80, bottom: 60);
        var area = canvas.Add<SafeArea>();
        host.Frame();
        var (low, high) = ((60 - 16) / 2340f, (2260 + 29) / 2340f);
        Assert.Equal((low, high), (canvas.Find("Girls")!.AnchorMin.Y, canvas.Find("Girls")!.AnchorMax.Y));
        Assert.Equal((high, low), (canvas.Find("Top UI")!.AnchorMin.Y, canvas.Find("Bottom UI")!.AnchorMax.Y));
        var element = SceneObject.New("Element", canvas);
        area.ApplyAnchors(element, setAnchorMin: false, setAnchorMax: true);
        Assert.Equal((0.5f, high), (element.AnchorMin.Y, element.AnchorMax.Y));
    }
}
