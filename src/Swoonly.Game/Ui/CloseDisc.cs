namespace Swoonly.Game;

/// <summary>A popup's close button beside its dialog: it stays on the upper right corner, however large the dialog is, and within the canvas.</summary>
public sealed class CloseDisc : Component
{
    /// <summary>From the corner to the disc's middle.</summary>
    static readonly Vector2 Inside = new(-26, -22);

    SceneObject? dialog;

    protected override void OnEnabled()
    {
        dialog = Object.Parent?.Children.FirstOrDefault(static o => o.Get<PopupMotion>() != null);
        Follow();
    }

    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        if (dialog == null) return;
        var size = new Vector2(dialog.Width, dialog.Height);
        var place = dialog.Position + dialog.Scale * (size * (Vector2.One - dialog.Pivot) + Inside);
        place.X = Math.Min(place.X, (Screen.Canvas.X - Object.Width) / 2);
        if (Vector2.Distance(place, Object.Position) > 0.01f) Object.Position = place;
    }
}
