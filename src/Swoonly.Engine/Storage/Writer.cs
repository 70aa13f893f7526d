namespace Swoonly.Engine;

/// <summary>Brings files to the disk in order, beside the game thread. What was overtaken by a newer state is skipped.</summary>
sealed class Writer(bool inline)
{
    const int Tries = 3;
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    readonly Dictionary<string, Action> waiting = [];
    readonly Lock gate = new();
    Task busy = Task.CompletedTask;

    public void Write(string file, Action write)
    {
        if (inline)
        {
            Try(file, write);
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
            Try(next.Key, next.Value);
        }
    }

    // Virus scanners and backups hold a file for a moment.
    static void Try(string file, Action write)
    {
        for (var left = Tries - 1; ; left--)
            try
            {
                write();
                return;
            }
            catch (IOException) when (left > 0)
            {
                Thread.Sleep(Pause);
            }
            catch (Exception e)
            {
                Log.Error($"[Writer] {file} could not be written: {e.Message}");
                return;
            }
    }
}
