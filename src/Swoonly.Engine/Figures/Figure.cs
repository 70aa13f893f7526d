namespace Swoonly.Engine;

/// <summary>
/// Shows a skeleton in the object's rectangle, standing on its lower edge. People from the art kit breathe, blink and look about
/// by themselves.
/// </summary>
public sealed partial class Figure : Graphic, IMeasured, IDrawn
{
    Pose? pose;
    FigureLife? life;

    public Skeleton? Skeleton
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // Nobody comes in the shape of whoever stood here before.
            if (!IsRunning && view?.Of.Who != value?.Who) (view, drawn) = (null, null);
            StopAll();
            pose = value == null ? null : new Pose(value);
            life = value?.Life is { } signs ? life?.Continue(signs) ?? new FigureLife(signs) : null;
            PlayStart();
            GetReady();
            Object.ContentChanged();
        }
    }

    /// <summary>The animation that begins on track 0 as soon as there is a skeleton.</summary>
    public string? Start
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            PlayStart();
        }
    }

    public bool StartLoops
    {
        get;
        set
        {
            field = value;
            if (tracks[0] is { } first && first.Name == Start) first.Loops = value;
        }
    } = true;

    public float Speed { get; set; } = 1;

    /// <summary>People have a halo, which keeps the shape they stand in at first. Not for somebody who moves her arms about.</summary>
    public bool Glows
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            areLayersNew = true;
            Restand();
        }
    } = true;

    /// <summary>What the animations announce.</summary>
    public Signal<FigureEvent> Happened { get; } = new();

    float IMeasured.PreferredWidth => Skeleton?.Plan.Canvas.Width ?? 0;
    float IMeasured.PreferredHeight(float width) => Skeleton is { Plan.Canvas: var canvas } ? width * canvas.Height / canvas.Width : 0;

    protected override void OnFrame()
    {
        if (pose == null) return;
        var seconds = Time.Delta * Speed;
        life?.Advance(seconds);
        Advance(seconds);
        Stand();
    }

    /// <summary>Reads the skeleton's parts on another thread. What was shown before stands until they are there.</summary>
    void GetReady()
    {
        if (Skeleton is not { IsReady: false } skeleton)
        {
            Restand();
            return;
        }
        Host.Current.Work.Run(() =>
        {
            skeleton.Prepare();
            return skeleton;
        }, ready =>
        {
            if (Skeleton == ready) Restand();
        }, e => Log.Exception(e, $"[Figure] {skeleton.Name}"));
    }

    void PlayStart()
    {
        if (Skeleton != null && !string.IsNullOrEmpty(Start)) Play(0, Start, StartLoops);
    }
}
