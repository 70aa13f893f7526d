using System.Collections.Concurrent;

namespace Swoonly.Engine;

/// <summary>Carries work to other threads and its results back to the game thread, at the start of a frame.</summary>
sealed class WorkQueue(bool inline)
{
    readonly ConcurrentQueue<Action> arrived = new();

    /// <summary>Wakes a window that sleeps between two frames.</summary>
    public Action? Wake { get; set; }

    public bool HasNews => !arrived.IsEmpty;

    public void Post(Action action)
    {
        arrived.Enqueue(action);
        Wake?.Invoke();
    }

    /// <summary>Does the work on another thread; <paramref name="done"/> runs on the game thread in a later frame (inline hosts: now).</summary>
    public void Run<T>(Func<T> work, Action<T> done, Action<Exception> failed)
    {
        if (inline)
        {
            Finish();
            return;
        }
        Task.Run(Finish);

        void Finish()
        {
            try
            {
                var result = work();
                Give(() => done(result));
            }
            catch (Exception e)
            {
                Give(() => failed(e));
            }
        }

        void Give(Action answer)
        {
            if (inline) answer();
            else Post(answer);
        }
    }

    public void Deliver()
    {
        // Only what is here now: an answer that posts again must not hold up the frame.
        for (var left = arrived.Count; left > 0 && arrived.TryDequeue(out var action); left--)
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Exception(e, "posted work");
            }
    }
}
