namespace Swoonly.Engine.Tests;

public sealed class ObjectTests : IDisposable
{
    readonly Host host = new(new HostOptions { Inline = true, Components = [typeof(ObjectTests).Assembly] });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Callbacks_come_parents_first_and_leave_children_first()
    {
        var calls = new List<string>();
        var parent = SceneObject.New("Parent");
        parent.Active = false;
        var child = SceneObject.New("Child", parent);
        parent.Add<Recorder>().Calls = calls;
        child.Add<Recorder>().Calls = calls;
        Assert.Empty(calls);

        parent.Active = true;
        Assert.Equal(["Parent created", "Child created", "Parent enabled", "Child enabled"], calls);
        calls.Clear();

        host.Frame();
        Assert.Equal(["Parent start", "Child start", "Parent frame", "Child frame"], calls);
        calls.Clear();

        parent.Destroy();
        Assert.Equal(["Child disabled", "Parent disabled", "Child destroyed", "Parent destroyed"], calls);
        Assert.False(child.Exists);
        host.Frame();
        Assert.Equal(4, calls.Count);
    }

    [Fact]
    public void A_copy_points_into_itself_and_keeps_the_scenes_listeners_only()
    {
        var original = SceneObject.New("Row");
        var label = SceneObject.New("Label", original);
        var recorder = original.Add<Recorder>();
        recorder.Partner = label;
        recorder.Partners = [label, original];
        recorder.Happened.Add(() => recorder.Heard++);
        ((ISignal)recorder.Happened).AddFromScene(new SceneListener(recorder, typeof(Recorder).GetMethod(nameof(Recorder.Hear))!, null));

        var copy = original.CopyTo(null, "Copy");
        var copied = copy.Get<Recorder>()!;
        Assert.Same(copy.Find("Label"), copied.Partner);
        Assert.Equal([copy.Find("Label")!, copy], copied.Partners);

        copied.Happened.Raise();
        Assert.Equal((0, 1), (recorder.Heard, copied.Heard));
    }

    [Fact]
    public void A_faulty_component_does_not_keep_the_others_from_their_frame()
    {
        var calls = new List<string>();
        var o = SceneObject.New("Object");
        o.Add<Faulty>();
        o.Add<Recorder>().Calls = calls;
        host.Frame();
        Assert.Contains("Object frame", calls);
        Assert.Contains(Log.Recent, l => l.Text.Contains("Object", StringComparison.Ordinal) && l.Text.Contains("on purpose", StringComparison.Ordinal));
    }

    [Fact]
    public void A_signal_calls_who_was_there_when_it_began()
    {
        var signal = new Signal();
        var heard = new List<string>();
        Action late = () => heard.Add("late");
        Action removed = () => heard.Add("removed");
        signal.Add(() => { heard.Add("first"); signal.Add(late); signal.Remove(removed); });
        signal.Add(removed);
        signal.Raise();
        Assert.Equal(["first"], heard);
        signal.Raise();
        Assert.Equal(["first", "first", "late"], heard);
    }
}

public sealed class Recorder : Component
{
    internal List<string> Calls = [];
    public SceneObject? Partner { get; set; }
    public List<SceneObject> Partners { get; set; } = [];
    public Signal Happened { get; } = new();
    internal int Heard;

    public void Hear() => Heard++;

    protected override void OnCreated() => Note("created");
    protected override void OnEnabled() => Note("enabled");
    protected override void OnStart() => Note("start");
    protected override void OnFrame() => Note("frame");
    protected override void OnDisabled() => Note("disabled");
    protected override void OnDestroyed() => Note("destroyed");

    void Note(string what) => Calls.Add($"{Object.Name} {what}");
}

public sealed class Faulty : Component
{
    protected override void OnFrame() => throw new InvalidOperationException("on purpose");
}
