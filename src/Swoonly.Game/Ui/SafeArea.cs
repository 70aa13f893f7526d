namespace Swoonly.Game;

/// <summary>Pulls the main scene's panels inside the display's cut-outs, once, at the start.</summary>
public sealed class SafeArea : Component
{
    // The bars may reach this far into a cut-out.
    const float BottomReach = 16;
    const float TopReach = 29;

    static readonly string[] Panels =
    [
        "Girls", "Jobs", "Hobbies", "Stats", "Store Revamp", "Reset", "Goals", "Time Warp", "Task System", "Popups/More", "Popups/Offline Progress",
        "Popups/Download Content Popup", "Popups/Intro Tutorial", "Popups/Support Popup", "Popups/Confirm Purchase", "Popups/Album Popup", "Popups/Gild Popup",
        "Popups/Reset Info Popup", "Popups/Store Help", "Popups/Store Bio", "Popups/Store Small Bio", "Popups/Settings Popup", "Popups/Memory Album",
        "Popups/Modern Intro", "Popups/Credits", "Popups/Ticket Booth Popups/Ticket Booth Mobile",
    ];

    Vector2 anchorMin;
    Vector2 anchorMax;
    bool _hasInit;
    bool _hasSafeArea;

    /// <summary>Measured from the lower left corner of the canvas.</summary>
    public static Rect GetSafeArea()
    {
        var area = Screen.SafeArea;
        return area with { X = area.X + Screen.Canvas.X / 2, Y = area.Y + Screen.Canvas.Y / 2 };
    }

    public void ApplyAnchors(SceneObject rectangle) => ApplyAnchors(rectangle, true, true);

    public void ApplyAnchors(SceneObject rectangle, bool setAnchorMin, bool setAnchorMax)
    {
        Init();
        if (!_hasSafeArea) return;
        if (setAnchorMin) rectangle.AnchorMin = anchorMin;
        if (setAnchorMax) rectangle.AnchorMax = anchorMax;
    }

    protected override void OnStart() => Init();

    void Init()
    {
        if (_hasInit) return;
        _hasInit = true;
        var area = GetSafeArea();
        anchorMin = new Vector2(area.X, area.Y - BottomReach) / Screen.Canvas;
        anchorMax = new Vector2(area.Right, area.Top + TopReach) / Screen.Canvas;
        if (anchorMax.Y < 0.99f) MoveTop();
        if (anchorMin.Y > 0.01f) MoveBottom();
    }

    void MoveTop()
    {
        _hasSafeArea = true;
        foreach (var panel in Panels) Change(panel, o => o.AnchorMax = anchorMax);
        Change("Cellphone", o => o.AnchorMax = new(0.5f, anchorMax.Y));
        Change("Top UI", o =>
        {
            o.AnchorMin = o.AnchorMin with { Y = anchorMax.Y };
            o.AnchorMax = anchorMax;
        });
        Change("Top UI BG", o => o.AnchorMin = new(0, anchorMax.Y));
        Change("Saving", o => o.AnchorMin = o.AnchorMax = o.AnchorMax with { Y = anchorMax.Y });
    }

    void MoveBottom()
    {
        _hasSafeArea = true;
        foreach (var panel in Panels) Change(panel, o => o.AnchorMin = anchorMin);
        Change("Cellphone", o => o.AnchorMin = new(0.5f, anchorMin.Y));
        Change("Bottom UI", o =>
        {
            o.AnchorMin = anchorMin;
            o.AnchorMax = o.AnchorMax with { Y = anchorMin.Y };
        });
        foreach (var back in new[] { "Bottom UI BG", "Bottom UI Gradient", "Popups/Bottom UI Gradient" }) Change(back, o => o.AnchorMax = new(1, anchorMin.Y));
    }

    void Change(string path, Action<SceneObject> change)
    {
        if (Object.Find(path) is { } found) change(found);
        else Log.Warning($"[SafeArea] there is no {path}");
    }
}
