namespace Swoonly.Engine;

/// <summary>Brings files to the disk in order, beside the game thread. What was overtaken by a newer state is skipped.</summary>
sealed class Writer(bool inline)
{
    readonly Dictionary<string, Action> waiting = [];
    readonly Lock gate = new();
    Task busy = Task.CompletedTask;

    /// <param name="file">A newer state of the same file takes the place of one that still waits.</param>
    /// <param name="write">Puts it on the disk.</param>
    /// <param name="done">Hears whether it is there, on the thread that wrote.</param>
    public void Write(string file, Action write, Action<bool>? done = null)
    {
        void Work() => Try(file, write, done);
        if (inline)
        {
            Work();
            return;
        }
        lock (gate)
        {
            waiting[file] = Work;
            if (busy.IsCompleted) busy = Task.Run(WorkOff);
        }
    }

    /// <summary>Ends when everything is written.</summary>
    public Task Busy
    {
        get
        {
            lock (gate) return busy;
        }
    }

    public void Finish(TimeSpan atMost)
    {
        if (!Busy.Wait(atMost)) Log.Error("[Writer] the disk did not keep up; the last save may be missing");
    }

    void WorkOff()
    {
        while (true)
        {
            KeyValuePair<string, Action> next;
            lock (gate)
            {
                if (waiting.Count == 0)
                {
                    // Whoever comes now must start a new task: this one no longer looks.
                    busy = Task.CompletedTask;
                    return;
                }
                next = waiting.First();
                waiting.Remove(next.Key);
            }
            next.Value();
        }
    }

    void Try(string file, Action write, Action<bool>? done)
    {
        var isWritten = false;
        try
        {
            Patience.Try(write, inline ? Patience.Few : Patience.Many);
            isWritten = true;
        }
        catch (Exception e)
        {
            Log.Error($"[Writer] {file} could not be written: {e.Message}");
        }
        done?.Invoke(isWritten);
    }
}
