namespace Swoonly.Game;

/// <summary>Short messages to the tester, one above the other.</summary>
public sealed partial class DebugCanvasController
{
    const float PopupGap = 25;

    float _lastTemporaryPopupYPos;
    int _temporaryPopupsCount;

    public void ShowTemporaryPopup(string title, string text, float durationInSeconds, float delay = 0, Action? callback = null) =>
        State?.Run(ShowPopup(title, text, durationInSeconds, delay, callback));

    /// <summary>Runs on the game state: closing the menu doesn't stop it.</summary>
    IEnumerator ShowPopup(string title, string text, float duration, float delay, Action? callback)
    {
        while ((delay -= Time.Delta) > 0) yield return null;
        if (!Object.Exists) yield break;
        Object.MoveToTop();
        var popup = Make("Temporary Popup", Object, title + " Popup");
        popup.Write("Dialog/Title Parent/Title", title);
        popup.Write("Dialog/Text", text);
        var group = popup.Get<Group>() ?? popup.Add<Group>();
        group.Alpha = 0;
        popup.Find<Button>("Dialog")?.Clicked.Add(() =>
        {
            callback?.Invoke();
            popup.Active = false;
        });
        // Its height is known once it was laid out.
        yield return null;
        if (!popup.Exists) yield break;
        group.Alpha = 1;
        Stack(popup.Find("Dialog")!);
        while (popup.Active && (duration -= Time.Delta) > 0) yield return null;
        _temporaryPopupsCount--;
        popup.Destroy();
    }

    void Stack(SceneObject dialog)
    {
        if (_temporaryPopupsCount++ == 0) _lastTemporaryPopupYPos = 0.25f * dialog.Height;
        dialog.At = new(dialog.At.X, _lastTemporaryPopupYPos);
        _lastTemporaryPopupYPos += dialog.Height + PopupGap;
    }
}
