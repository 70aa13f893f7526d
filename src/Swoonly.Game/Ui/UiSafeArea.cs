namespace Swoonly.Game;

/// <summary>Fits its rectangle to the safe area, which some displays report only after a few frames.</summary>
public sealed class UiSafeArea : Component
{
    const int SettleFrames = 30;

    protected override void OnStart() => Run(Settle());

    IEnumerator Settle()
    {
        var applied = default(Rect);
        for (var i = 0; i < SettleFrames; i++)
        {
            yield return null;
            var area = SafeArea.GetSafeArea();
            if (area == applied) continue;
            applied = area;
            Object.AnchorMin = new Vector2(area.X, area.Y) / Screen.Canvas;
            Object.AnchorMax = new Vector2(area.Right, area.Top) / Screen.Canvas;
            Object.OffsetMin = Object.OffsetMax = Vector2.Zero;
        }
    }
}
