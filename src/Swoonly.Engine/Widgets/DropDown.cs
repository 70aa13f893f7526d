namespace Swoonly.Engine;

/// <summary>
/// A choice from a list that opens on a press. The list lies in front of everything, over a blocker that closes it.
/// </summary>
public sealed class DropDown : Control, IPointerArea
{
    readonly List<SceneObject> rows = [];
    SceneObject? blocker;
    int selected = -1;

    public List<string> Options { get; set; } = [];

    /// <summary>Shows the selected option.</summary>
    public Text? Label { get; set; }

    /// <summary>Holds the rows while the list is open; hidden otherwise.</summary>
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

    public void SetQuietly(int index)
    {
        selected = index;
        Label?.Value = SelectedText ?? "";
    }

    protected internal override void OnPointerClick(PointerEvent e)
    {
        if (IsOpen) Close();
        else if (CanInteract) Open();
    }

    protected override void OnFrame()
    {
        if (IsOpen && Keys.Take(Key.Escape)) Close();
    }

    protected override void OnDisabled() => Close();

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
