namespace Swoonly.Engine;

public sealed partial class Figure
{
    const int MostTracks = 10;

    readonly Track?[] tracks = new Track?[MostTracks];
    readonly List<(int Place, Track Track)> waiting = [];

    /// <summary>Plays an animation at once in place of what is on that track, 0 to 9. Higher tracks win where two move the same layer.</summary>
    public Track Play(int track, string animation, bool loop = false)
    {
        if (Skeleton?.Animation(animation) is not { } found) return new Track(animation);
        Clear(track);
        var run = new Track(found, loop);
        tracks[track] = run;
        Restand();
        return run;
    }

    /// <summary>Plays an animation after what is on that track; after its present round if that loops.</summary>
    public Track Queue(int track, string animation)
    {
        if (On(track) is not { Done: false } && !waiting.Exists(w => w.Place == track)) return Play(track, animation);
        if (Skeleton?.Animation(animation) is not { } found) return new Track(animation);
        var run = new Track(found, loops: false);
        waiting.Add((track, run));
        return run;
    }

    /// <summary>Lets go of the layers; with a time to fade they glide back.</summary>
    public void Stop(int track, float fade = 0)
    {
        if (tracks[track] is not { } run) return;
        if (fade <= 0 || !IsRunning)
        {
            Clear(track);
            Restand();
            return;
        }
        ForgetWaiting(track);
        run.Leave(fade);
    }

    public void StopAll()
    {
        for (var i = 0; i < MostTracks; i++) Stop(i);
    }

    /// <summary>What was played last on that track, also when its end was reached; null after <see cref="Stop"/>.</summary>
    public Track? On(int track) => tracks[track] is { IsLeaving: false } run ? run : null;

    void Clear(int track)
    {
        ForgetWaiting(track);
        tracks[track]?.End();
        tracks[track] = null;
    }

    void ForgetWaiting(int track)
    {
        foreach (var (place, run) in waiting)
            if (place == track) run.End();
        waiting.RemoveAll(w => w.Place == track);
    }

    void Advance(float seconds)
    {
        for (var i = 0; i < MostTracks; i++)
        {
            if (tracks[i] is not { } run) continue;
            if (run.IsLeaving && !run.Fade(seconds)) tracks[i] = null;
            else if (!run.Done) Advance(i, run, seconds * run.Speed);
        }
    }

    void Advance(int track, Track run, float seconds)
    {
        var from = run.Time;
        run.Time += seconds;
        while (run.Time >= run.Length)
        {
            var over = run.Time - run.Length;
            run.Time = run.Length;
            Tell(run, from, float.PositiveInfinity);
            // A pose without a length has no rounds.
            if (run is { Loops: true, Length: <= 0 } && !waiting.Exists(w => w.Place == track)) return;
            run.Ended.Raise();
            // A listener may have played or stopped something here.
            if (tracks[track] != run || run.Done) return;
            if (waiting.FindIndex(w => w.Place == track) is >= 0 and var next)
            {
                run.End();
                tracks[track] = run = waiting[next].Track;
                waiting.RemoveAt(next);
            }
            else if (!run.Loops)
            {
                run.End();
                return;
            }
            run.Time = over;
            from = 0;
        }
        Tell(run, from, run.Time);
    }

    void Tell(Track run, float from, float to)
    {
        foreach (var (at, happened) in run.Animation.Events)
            if (at >= from && at < to) Happened.Raise(happened);
    }
}
