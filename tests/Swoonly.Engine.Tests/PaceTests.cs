namespace Swoonly.Engine.Tests;

public sealed class PaceTests : IDisposable
{
    readonly TestHost host = TestHost.Start();
    readonly SceneObject ball = SceneObject.New("Ball");
    readonly Pace pace;

    public PaceTests() => pace = new Pace(host.Host, new Shake());

    public void Dispose() => host.Dispose();

    /// <summary>On a display of 144 Hz.</summary>
    [Fact]
    public void What_answers_the_hand_is_as_smooth_as_the_display_and_the_rest_is_calmer()
    {
        Screen.TargetRate = 144;
        Play(seconds: 1, _ => { });
        Assert.Equal(10, pace.Rate);
        Play(seconds: 1, frame => ball.At = new(frame, 0));
        Assert.Equal(72, pace.Rate);
        // A clock is no movement.
        Play(seconds: 3, frame => ball.At = new(frame / 30, 0));
        Assert.Equal(10, pace.Rate);
        // Nor is a number that grows all the time; a line being typed is one.
        var text = ball.Add<Text>();
        Play(seconds: 3, frame => text.Value = $"{frame}");
        Assert.Equal(10, pace.Rate);
        Play(seconds: 1, frame => text.VisibleLetters = frame);
        Assert.Equal(72, pace.Rate);
        Play(seconds: 1, _ => { });

        host.Host.Input.PointerMoved(new(5, 5));
        Assert.Equal(72, pace.Rate);
        host.Frame();
        Assert.Equal(10, pace.Rate);
        host.Host.Input.Wheel(new(5, 5), new(0, 1));
        Play(seconds: 0.5f, _ => { });
        Assert.Equal(144, pace.Rate);
        host.Host.Input.PointerPressed(new(5, 5));
        Play(seconds: 2, _ => { });
        Assert.Equal(10, pace.Rate);
        Screen.IsMeasured = true;
        Assert.Equal(144, pace.Rate);
    }

    /// <summary>An even share: a frame that comes now after two and now after three of the display's looks like a stumble.</summary>
    [Theory]
    [InlineData(10, 10)]
    [InlineData(60, 60)]
    [InlineData(75, 75)]
    [InlineData(120, 60)]
    [InlineData(165, 82)]
    [InlineData(240, 80)]
    public void What_moves_by_itself_takes_a_share_of_the_frames(int display, int expected)
    {
        Screen.TargetRate = display;
        Play(seconds: 1, frame => ball.At = new(frame, 0));
        Assert.Equal(expected, pace.Rate);
    }

    void Play(float seconds, Action<int> change)
    {
        for (var frame = 0; frame < seconds * 30; frame++)
        {
            change(frame);
            host.Frame();
            pace.NoteChange();
        }
    }

    /// <summary>Four milliseconds of work between pictures that take a third of a second would keep whoever enters a season waiting.</summary>
    [Fact]
    public void Where_frames_are_slow_the_work_between_them_takes_its_share()
    {
        using var slow = new Host(new HostOptions());
        var slice = new WorkSlice(TimeSpan.FromMilliseconds(1));
        Thread.Sleep(5);
        Assert.True(slice.IsOver);
        Thread.Sleep(500);
        slice.Begin();
        Thread.Sleep(5);
        Assert.False(slice.IsOver);
    }
}
