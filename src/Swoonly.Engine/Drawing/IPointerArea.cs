namespace Swoonly.Engine;

/// <summary>A component that takes the pointer in its whole rectangle though it draws nothing.</summary>
interface IPointerArea
{
    bool CatchesPointer { get; }
}
