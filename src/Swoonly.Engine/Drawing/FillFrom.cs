namespace Swoonly.Engine;

public enum FillFrom { Left, Right, Bottom, Top, Clock, CounterClock }
