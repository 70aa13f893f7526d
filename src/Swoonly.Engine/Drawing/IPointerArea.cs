namespace Swoonly.Engine;

/// <summary>A component that takes the pointer in its whole rectangle, whatever is drawn there.</summary>
interface IPointerArea;
