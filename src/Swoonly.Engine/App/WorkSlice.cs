using System.Diagnostics;

namespace Swoonly.Engine;

/// <summary>A stretch of long work after which a frame is due. An inline host never cuts it, so that a run has the same frames on every computer.</summary>
public sealed class WorkSlice(TimeSpan length)
{
    readonly bool isWhole = Host.Current.Options.Inline;
    long begun = Stopwatch.GetTimestamp();

    public bool IsOver => !isWhole && Stopwatch.GetElapsedTime(begun) >= length;

    public void Begin() => begun = Stopwatch.GetTimestamp();
}
