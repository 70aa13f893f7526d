namespace Swoonly.Engine;

/// <summary>Children beside each other, from left to right.</summary>
public sealed class Row : Line
{
    private protected override bool IsRow => true;
}
