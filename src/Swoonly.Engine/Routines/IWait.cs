namespace Swoonly.Engine;

/// <summary>Everything a routine can wait for.</summary>
public interface IWait
{
    bool Done { get; }
}
