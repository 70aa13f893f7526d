namespace Swoonly.Engine;

/// <summary>Everything that one player keeps on this computer.</summary>
sealed class StorageSet
{
    /// <summary>A disk that sleeps takes some seconds to wake up, and the last save is worth them.</summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(20);

    readonly Writer writer;
    readonly Lazy<Preferences> player;
    readonly Lazy<Preferences> machine;
    readonly Lazy<string> deviceId = new(DeviceFile.Read);
    readonly List<Action> writeAgain = [];

    /// <param name="folder">Empty: nothing is kept.</param>
    /// <param name="inline">Writes at once, on the calling thread.</param>
    public StorageSet(string folder, bool inline)
    {
        Folder = folder;
        writer = new Writer(inline);
        player = new(() => Open("player"));
        machine = new(() => Open("machine"));
        WhenLost(() => DeviceFile.WriteAgain(DeviceId));
    }

    public string Folder { get; }
    public Preferences Player => player.Value;
    public Preferences Machine => machine.Value;

    /// <summary>128 random bits in a file of their own: they are the credential of an account whose save may be emptied. May be read on any thread.</summary>
    public string DeviceId => deviceId.Value;

    /// <summary>Runs when the folder was deleted under the running game, on any thread: what is written seldom must be written anew.</summary>
    public void WhenLost(Action action)
    {
        lock (writeAgain) writeAgain.Add(action);
    }

    /// <summary>Waits until everything is written: the program is about to end.</summary>
    public void Finish() => writer.Finish(LongestWait);

    /// <summary>Runs on the game thread when nothing waits for the disk any more; at once if that is so now.</summary>
    public void WhenWritten(Action action)
    {
        var work = Host.Current.Work;
        if (writer.Busy is { IsCompleted: false } busy) busy.ContinueWith(_ => work.Post(action), TaskScheduler.Default);
        else action();
    }

    Preferences Open(string name) => new(Folder.Length == 0 ? null : new PreferenceFile(Folder, name, writer, WriteAgain));

    void WriteAgain()
    {
        Log.Warning("[Storage] the save folder was deleted and is written anew");
        Action[] actions;
        lock (writeAgain) actions = [.. writeAgain];
        foreach (var action in actions) action();
    }
}
