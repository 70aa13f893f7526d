namespace Swoonly.Engine;

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class Column : Line
{
    private protected override bool IsRow => false;
}
