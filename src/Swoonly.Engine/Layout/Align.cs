namespace Swoonly.Engine;

/// <summary>Where a group puts its children when there is room left.</summary>
public enum Align { UpperLeft, Upper, UpperRight, Left, Centre, Right, LowerLeft, Lower, LowerRight }
