namespace Swoonly.Engine;

/// <summary>Brings files to the disk in order, on a thread of its own. What was overtaken by a newer state is skipped.</summary>
sealed class Writer(bool inline)
{
    readonly Dictionary<string, Action> waiting = [];
    readonly Lock gate = new();
    Task busy = Task.CompletedTask;

    public void Write(string file, Action write)
    {
        if (inline)
        {
            Guard(file, write);
            return;
        }
        lock (gate)
        {
            waiting[file] = write;
            if (busy.IsCompleted) busy = Task.Run(Work);
        }
    }

    /// <summary>Waits until everything is written.</summary>
    public void Finish(TimeSpan atMost)
    {
        Task last;
        lock (gate) last = busy;
        if (!last.Wait(atMost)) Log.Error("[Writer] the disk did not keep up; the last save may be missing");
    }

    void Work()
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
            Guard(next.Key, next.Value);
        }
    }

    static void Guard(string file, Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Writer] {file} could not be written: {e.Message}");
        }
    }
}
