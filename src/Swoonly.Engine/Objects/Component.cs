using System.Collections;

namespace Swoonly.Engine;

/// <summary>Behaviour or data of one object. Subclasses override only the callbacks they need.</summary>
public abstract partial class Component
{
    SceneObject? holder;
    bool enabled = true;

    internal Callbacks Callbacks { get; }

    protected Component() => Callbacks = Callbacks.Of(GetType());

    /// <summary>The object that carries this component. A component made with "new" alone has one of its own, outside every scene.</summary>
    public SceneObject Object
    {
        get
        {
            if (holder == null)
            {
                holder = new SceneObject(GetType().Name);
                holder.Components.Add(this);
            }
            return holder;
        }
    }

    public bool Exists { get; private set; } = true;

    /// <summary>Switched on, and its object and every parent are shown.</summary>
    public bool IsRunning { get; private set; }

    internal bool WasCreated { get; private set; }
    internal bool WasStarted { get; set; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (!Exists || enabled == value) return;
            enabled = value;
            Changes.Tree();
            if (this is ILayoutPart) Object.ComponentsChanged();
            UpdateRunning();
        }
    }

    public void Destroy()
    {
        if (!Exists) return;
        enabled = false;
        UpdateRunning();
        TellDestroyed();
        Object.Components.Remove(this);
        Object.ComponentsChanged();
        Changes.Tree();
    }

    public Routine Run(IEnumerator steps) => Host.Current.Routines.Run(this, steps);

    public void StopRoutines()
    {
        if (Routines > 0) Host.Current.Routines.StopAll(this);
    }

    /// <summary>How many belong to this component: most have none, and hiding a screen must not look for them.</summary>
    internal int Routines { get; set; }

    public Routine Every(float firstAfter, float interval, Action action)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(firstAfter);
            while (true)
            {
                action();
                yield return Wait.Seconds(interval);
            }
        }
    }

    /// <summary>A scene file has set everything it says about this component, or everything was copied from another one.</summary>
    internal virtual void OnFilled(Component? original) { }

    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnStart() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    protected virtual void OnFixedStep() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }
    protected virtual void OnPause(bool paused) { }
    protected virtual void OnFocus(bool focused) { }
    protected virtual void OnQuit() { }

    internal void AttachTo(SceneObject to)
    {
        if (holder != null && holder != to) throw new InvalidOperationException($"{GetType().Name} already belongs to {holder.Path}");
        holder = to;
    }

    internal void TellCreated()
    {
        if (WasCreated || !Exists) return;
        WasCreated = true;
        Guard(static c => c.OnCreated());
    }

    internal void UpdateRunning()
    {
        var run = Exists && enabled && WasCreated && Object.IsShown;
        if (run == IsRunning) return;
        IsRunning = run;
        if (run)
        {
            Host.Current.Frames.Add(this);
            Guard(static c => c.OnEnabled());
            return;
        }
        Host.Current.Frames.Remove(this);
        StopRoutines();
        Guard(static c => c.OnDisabled());
    }

    internal void TellDestroyed()
    {
        if (!Exists) return;
        if (WasCreated) Guard(static c => c.OnDestroyed());
        Exists = false;
    }

    internal void TellStart() => Guard(static c => c.OnStart());
    internal void TellFrame() => Guard(static c => c.OnFrame());
    internal void TellLateFrame() => Guard(static c => c.OnLateFrame());
    internal void TellFixedStep() => Guard(static c => c.OnFixedStep());
    internal void TellPaused(bool paused) => Guard(c => c.OnPause(paused));
    internal void TellFocused(bool focused) => Guard(c => c.OnFocus(focused));
    internal void TellQuit() => Guard(static c => c.OnQuit());

    // One faulty component must not keep the others from their frame. Static callbacks leave nothing to the garbage collector.
    void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"{GetType().Name} on {Object.Path}");
        }
    }
}
