namespace Swoonly.Game;

/// <summary>Changes are written a while after the last one, and to the cloud once in a while.</summary>
public sealed partial class GameState
{
    const float SaveDelay = 10;
    const float RetryDelay = 10;
    const float LongestSaveDelay = 60;
    const float CloudInterval = 300;
    const float ShortestCloudInterval = 60;

    /// <summary>A quick save is in the cloud after this time.</summary>
    const float QuickCloudDelay = 2;

    /// <summary>Its sign is seen just before it writes: somebody is always earning, and it would never go out.</summary>
    const float SignTime = 1.5f;

    /// <summary>It comes softly: a quick save is done with the next frame, and would make it flash.</summary>
    const float SignArrival = 0.2f;

    bool queueSave;
    bool queueCloudSave;
    float timeSinceLastQueue;
    float pendingFor;
    float unsavedFor;
    double lastCloudSave = 60;

    /// <summary>Another change starts the wait anew, but nobody who keeps clicking waits longer than a minute.</summary>
    public void QueueSave()
    {
        // What is due takes this change along.
        if (queueSave && timeSinceLastQueue <= 0) return;
        if (!queueSave) pendingFor = 0;
        queueSave = true;
        timeSinceLastQueue = SaveDelay;
    }

    public void QueueQuickSave()
    {
        queueSave = true;
        timeSinceLastQueue = 0;
        lastCloudSave = Time.SinceScene - CloudInterval + QuickCloudDelay;
    }

    void WorkSaveQueue()
    {
        pendingFor += Time.Delta;
        if (queueSave && (timeSinceLastQueue <= 0 || pendingFor >= LongestSaveDelay))
        {
            SaveNow();
            queueCloudSave = true;
        }
        else if (timeSinceLastQueue > 0) timeSinceLastQueue -= Time.Delta;
        if (!queueCloudSave || Time.SinceScene - lastCloudSave <= CloudInterval) return;
        CloudSave(false);
        queueCloudSave = false;
    }

    /// <summary>For what must be on the disk before anything else happens.</summary>
    internal void SaveNow()
    {
        StoreState(force: true);
        queueSave = false;
        PlayerPrefs.Save();
    }

    /// <summary>A full disk doesn't end the game. It says so as long as that lasts, and tries again.</summary>
    void WatchDisk()
    {
        var isUnsaved = Preferences.Player.IsUnsaved;
        Object.Show("Disk Message", isUnsaved);
        unsavedFor = isUnsaved ? unsavedFor + Time.RealDelta : 0;
        if (unsavedFor < RetryDelay) return;
        unsavedFor = 0;
        SaveNow();
    }

    void ShowSaving()
    {
        WatchDisk();
        if (Object.Find("Saving") is not { } saving) return;
        var isDue = queueSave && (timeSinceLastQueue <= SignTime || pendingFor >= LongestSaveDelay - SignTime);
        var wasSeen = saving.Active;
        saving.Active = (isDue || Preferences.Player.IsUnsaved) && !StoryTime.IsOn;
        if (!saving.Active || saving.Get<Group>() is not { } look) return;
        look.Alpha = wasSeen ? Math.Min(1, look.Alpha + Time.RealDelta / SignArrival) : 0;
        LoadingIndicator.Turn(saving.Find("Icon"));
    }
}
