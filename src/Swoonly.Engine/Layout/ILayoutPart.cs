namespace Swoonly.Engine;

/// <summary>A component that shapes its object's rectangle or that of the children. Layout hears when it is switched on or off.</summary>
interface ILayoutPart;
