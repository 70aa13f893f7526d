using System.Collections;

namespace Swoonly.Engine;

/// <summary>Work spread over frames. It belongs to a component and ends with it.</summary>
public sealed class Routine : IWait
{
    // A loop that lets no frame pass would freeze the window.
    const int MostStepsAFrame = 1000;

    readonly Stack<IEnumerator> steps = new();
    object? waitingFor;
    bool stepping;
    bool stopped;

    internal Routine(Component owner, IEnumerator first)
    {
        Owner = owner;
        Owner.Routines++;
        steps.Push(first);
    }

    internal Component Owner { get; }
    internal bool WaitsForEndOfFrame => waitingFor == Wait.EndOfFrame;

    public bool Done { get; private set; }

    /// <summary>What ended the routine early; it was logged.</summary>
    public Exception? Error { get; private set; }

    public void Stop()
    {
        if (Done) return;
        stopped = true;
        // An iterator that is running can't be disposed; it ends at its next yield.
        if (!stepping) Finish();
    }

    internal void EndOfFrameReached() => waitingFor = null;

    internal void Advance()
    {
        if (Done || stepping) return;
        stepping = true;
        try
        {
            Step();
        }
        catch (Exception e)
        {
            Error = e;
            stopped = true;
            Log.Exception(e, $"routine of {Owner.GetType().Name} on {Owner.Object.Path}");
        }
        finally
        {
            stepping = false;
        }
        if (stopped || steps.Count == 0) Finish();
    }

    void Step()
    {
        for (var count = 0; count < MostStepsAFrame; count++)
        {
            if (!IsOver(waitingFor)) return;
            waitingFor = null;
            if (!steps.TryPeek(out var current)) return;
            if (!current.MoveNext())
            {
                (steps.Pop() as IDisposable)?.Dispose();
                if (stopped) return;
                continue;
            }
            if (stopped) return;
            switch (current.Current)
            {
                case null: return;
                case IEnumerator nested: steps.Push(nested); break;
                case var wait: waitingFor = wait; break;
            }
        }
        Log.Warning($"[Routine] {Owner.Object.Path} let no frame pass for {MostStepsAFrame} steps");
    }

    static bool IsOver(object? wait) => wait switch
    {
        null => true,
        IWait w => w.Done,
        Task t => t.IsCompleted,
        _ => throw new InvalidOperationException($"a routine can't wait for {wait.GetType().Name}"),
    };

    // From the inside out, so that every "finally" runs in the order it would have.
    void Finish()
    {
        if (Done) return;
        Done = true;
        Owner.Routines--;
        while (steps.TryPop(out var left))
            try
            {
                (left as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"end of a routine on {Owner.Object.Path}");
            }
    }
}
