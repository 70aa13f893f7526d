using System.Collections;

namespace Swoonly.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly Host host = new(new HostOptions { Inline = true });
    readonly List<string> log = [];
    readonly Recorder owner;

    public RoutineTests() => owner = SceneObject.New("Owner").Add<Recorder>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_first_stretch_runs_inside_the_call_and_nested_steps_cost_no_frame()
    {
        var routine = owner.Run(Outer());
        Assert.Equal(["outer", "inner"], log);
        host.Frame();
        Assert.Equal(["outer", "inner", "inner again", "outer again"], log);
        Assert.True(routine.Done);

        IEnumerator Outer()
        {
            log.Add("outer");
            yield return Inner();
            log.Add("outer again");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return null;
            log.Add("inner again");
        }
    }

    [Theory]
    [InlineData("hidden")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    [InlineData("stopped")]
    [InlineData("hides itself")]
    public void However_it_ends_every_finally_runs_from_the_inside_out(string end)
    {
        var routine = owner.Run(Outer());
        switch (end)
        {
            case "hidden": owner.Object.Active = false; break;
            case "disabled": owner.Enabled = false; break;
            case "destroyed": owner.Object.Destroy(); break;
            case "stopped": routine.Stop(); break;
            default: host.Frame(); break;
        }
        Assert.True(routine.Done);
        Assert.Equal(["inner released", "outer released"], log);

        IEnumerator Outer()
        {
            try { yield return Inner(); }
            finally { log.Add("outer released"); }
        }

        IEnumerator Inner()
        {
            try
            {
                yield return null;
                owner.Object.Active = false;
                yield return null;
                log.Add("went on");
            }
            finally { log.Add("inner released"); }
        }
    }

    [Fact]
    public void A_failure_is_kept_and_whoever_waits_goes_on()
    {
        var failing = owner.Run(Fail());
        var waiting = owner.Run(WaitFor(failing));
        host.Frame();
        host.Frame();
        Assert.IsType<InvalidOperationException>(failing.Error);
        Assert.True(waiting.Done);

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }

        static IEnumerator WaitFor(IWait other)
        {
            yield return other;
        }
    }

    [Fact]
    public void A_loop_without_a_pause_is_halted_until_the_next_frame()
    {
        var turns = 0;
        owner.Run(Forever());
        Assert.InRange(turns, 1, 2000);

        IEnumerator Forever()
        {
            while (true)
            {
                turns++;
                yield return Task.CompletedTask;
            }
        }
    }
}
