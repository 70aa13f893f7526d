using System.Diagnostics;

namespace Swoonly.Engine;

/// <summary>
/// A stretch of long work after which a frame is due. Where frames take long anyway, so may the work between them: on a slow computer
/// it would otherwise wait for hundreds of pictures. An inline host never cuts it, so that a run has the same frames on every computer.
/// </summary>
public sealed class WorkSlice(TimeSpan length)
{
    static readonly TimeSpan UsualFrame = TimeSpan.FromSeconds(1 / 30.0);

    readonly bool isWhole = Host.Current.Options.Inline;
    TimeSpan extra;
    long begun = Stopwatch.GetTimestamp();
    long ended;

    public bool IsOver
    {
        get
        {
            if (isWhole || Stopwatch.GetElapsedTime(begun) < length + extra) return false;
            ended = Stopwatch.GetTimestamp();
            return true;
        }
    }

    public void Begin()
    {
        begun = Stopwatch.GetTimestamp();
        if (ended == 0) return;
        var late = Stopwatch.GetElapsedTime(ended, begun) - UsualFrame;
        extra = late > TimeSpan.Zero ? late : TimeSpan.Zero;
    }
}
