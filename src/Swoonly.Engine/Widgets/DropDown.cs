namespace Swoonly.Engine;

/// <summary>
/// A choice from a list that opens on a press. The list lies in front of everything, over a blocker that closes it.
/// </summary>
public sealed class DropDown : Button
{
    readonly List<SceneObject> rows = [];
    SceneObject? blocker;
    int selected = -1;
    float? tallest;

    public List<string> Options { get; set; } = [];

    /// <summary>Shows the selected option.</summary>
    public Text? Label { get; set; }

    /// <summary>Holds the rows while the list is open; hidden otherwise. It stands above the choice, and its height is the most that it takes.</summary>
    public SceneObject? List { get; set; }

    /// <summary>What a row is copied from: an object with a button and a text.</summary>
    public SceneObject? Row { get; set; }

    /// <summary>−1 shows nothing.</summary>
    public int Selected
    {
        get => selected;
        set
        {
            if (selected == value) return;
            SetQuietly(value);
            Changed.Raise(selected);
        }
    }

    public string? SelectedText => selected >= 0 && selected < Options.Count ? Options[selected] : null;

    public Signal<int> Changed { get; } = new();

    public bool IsOpen => blocker != null;

    public DropDown() => Clicked.Add(Toggle);

    public void SetQuietly(int index)
    {
        selected = index;
        Label?.Value = SelectedText ?? "";
    }

    void Toggle()
    {
        if (IsOpen) Close();
        else Open();
    }

    protected override void OnFrame()
    {
        if (IsOpen && Keys.Take(Key.Escape)) Close();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    void Open()
    {
        if (List == null || Row == null) return;
        blocker = SceneObject.New("Blocker", Object);
        blocker.Layer = DrawLayer.Front;
        blocker.Size = Screen.Canvas * 2;
        blocker.Add<Button>().Clicked.Add(Close);
        blocker.Index = List.Parent == Object ? List.Index : 0;

        Row.Active = false;
        for (var i = 0; i < Options.Count; i++)
        {
            var choice = i;
            var row = Row.CopyTo(Row.Parent ?? List, Options[i]);
            row.GetBelow<Text>()?.Value = Options[i];
            row.GetBelow<Button>()?.Clicked.Add(() =>
            {
                Close();
                Selected = choice;
            });
            row.Active = true;
            rows.Add(row);
        }
        List.Layer = DrawLayer.Front;
        List.Active = true;
        if (List.GetBelow<ScrollView>() is { Content: { } content } view) Place(List, view.Object, content);
    }

    /// <summary>As tall as its rows, and towards the middle of the window: nothing above or below is hidden without need.</summary>
    void Place(SceneObject list, SceneObject view, SceneObject content)
    {
        list.LayoutNow();
        var frame = list.Height - view.Height;
        list.Height = Math.Min(tallest ??= list.Height, frame + content.Height);
        var (gap, isBelow) = (Math.Abs(list.At.Y), Object.WorldPosition.Y > 0);
        list.AnchorMin = new(0, isBelow ? 0 : 1);
        list.AnchorMax = new(1, isBelow ? 0 : 1);
        list.Pivot = new(0.5f, isBelow ? 1 : 0);
        list.At = new(0, isBelow ? -gap : gap);
    }

    public void Close()
    {
        if (!IsOpen) return;
        blocker!.Destroy();
        blocker = null;
        foreach (var row in rows) row.Destroy();
        rows.Clear();
        List!.Active = false;
    }
}
