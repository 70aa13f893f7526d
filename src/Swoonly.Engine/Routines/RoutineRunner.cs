using System.Collections;

namespace Swoonly.Engine;

sealed class RoutineRunner
{
    readonly List<Routine> running = [];

    public Routine Run(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.IsRunning)
        {
            Log.Warning($"[Routine] {owner.GetType().Name} on {owner.Object.Path} is not running; its routine ends before it began");
            routine.Stop();
            return routine;
        }
        // In the list before its first step: that step may hide the owner, which must end it.
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    public void StopAll(Component owner)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (i < running.Count && running[i].Owner == owner) running[i].Stop();
    }

    public void Frame()
    {
        // Routines started by others in this frame have had their first stretch already.
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (!running[i].WaitsForEndOfFrame) running[i].Advance();
        running.RemoveAll(static r => r.Done);
    }

    /// <returns>Whether any routine ran, so that what it changed is laid out again.</returns>
    public bool EndOfFrame()
    {
        var any = false;
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (!running[i].WaitsForEndOfFrame) continue;
            any = true;
            running[i].EndOfFrameReached();
            running[i].Advance();
        }
        return any;
    }
}
