namespace Swoonly.Game;

/// <summary>On a page full of rows the bottom bar rises and carries the toasts, so that they lie on nothing that is read or pressed.</summary>
public sealed class ToastTray : Component
{
    // Canvas units. Lists end so far above the bar: their last row can be read beside a toast.
    internal const float Full = 120;
    const float RowHeight = 95;

    /// <summary>A long one, and another one that it has moved up.</summary>
    static readonly Vector2 TwoToasts = new(700, 84 + RowHeight);

    // Seconds.
    const float RisingTime = 0.2f;
    const float LookAgainAfter = 0.5f;

    float risen;
    float sinceLook = LookAgainAfter;
    bool isNeeded;

    public bool IsUp => risen > 0;

    /// <param name="toast">The middle of the newest one; null: there is none, or it lies elsewhere.</param>
    public void Carry(Vector2? toast)
    {
        sinceLook += Time.Delta;
        if (toast is not { } middle) (isNeeded, sinceLook) = (false, LookAgainAfter);
        else if (sinceLook >= LookAgainAfter) (isNeeded, sinceLook) = (!FreeEdge.IsFree(middle + new Vector2(0, RowHeight / 2), TwoToasts), 0);
        if (risen == (isNeeded ? 1 : 0)) return;
        risen = Math.Clamp(risen + (isNeeded ? 1 : -1) * Time.Delta / RisingTime, 0, 1);
        Object.Active = IsUp;
        Object.Height = Full * ZestroEasings.Cubic.Out(risen);
    }
}
