namespace Swoonly.Game;

/// <summary>What the panels are made of: copies of the templates beside them.</summary>
public sealed partial class DebugCanvasController
{
    const float Gap = 5;
    const float RowWidth = 900;
    const float MainButtonText = 100;

    static readonly Color COLOR_BROWN_DARKEST = new(0.4705882f, 0.2039216f, 0.02745098f);
    static readonly Color COLOR_BROWN_DARKER = new(0.757f, 0.459f, 0.263f);
    static readonly Color COLOR_BROWN_DARK = new(0.906f, 0.627f, 0.447f);

    SceneObject CreatePanel(SceneObject parent, string title, bool isMainPanel)
    {
        var panel = Object.Find("Debug Panels/Panel Template")!.CopyTo(parent, title + " Panel");
        panel.Write("Title Parent/Title", title);
        panel.Find<Image>("Title Parent")!.Tint = isMainPanel ? COLOR_BROWN_DARKER : COLOR_BROWN_DARKEST;
        panel.Find<Button>("Title Parent/Back Button")!.Clicked.Add(isMainPanel ? DisablePanel : () => panel.Active = false);
        if (!isMainPanel) return panel;
        panel.Get<BackButtonView>()?.Destroy();
        panel.Active = true;
        return panel;
    }

    static SceneObject Content(SceneObject panel) => panel.Find("Scroll View/Viewport/Content")!;

    static void AddGridLayout(SceneObject content, Vector2 cell)
    {
        var grid = content.Add<Grid>();
        (grid.Cell, grid.Padding, grid.Align) = (cell, new Padding(7, 0, 0, 0), Align.Upper);
    }

    static void AddVerticalLayout(SceneObject content)
    {
        var column = content.Add<Column>();
        (column.Spacing, column.Padding, column.Align) = (Gap, new Padding(0, 50, 0, 0), Align.Upper);
    }

    SceneObject MakeDebugButton(SceneObject parent, string text, Action callback, bool isMainPanel = false)
    {
        var made = Make("Template Button", parent, text + " Button");
        var label = made.GetBelow<Text>()!;
        label.Value = text;
        if (isMainPanel)
        {
            label.MaxSize = MainButtonText;
            _mainPanelButtonCount++;
        }
        made.Get<Button>()!.Clicked.Add(callback);
        return made;
    }

    CheckBox MakeCheckboxButton(SceneObject parent, string text, Action<bool> callback)
    {
        var made = Make("Checkbox Template", parent, text + " Button");
        made.GetBelow<Text>()!.Value = text;
        var box = made.Get<CheckBox>()!;
        box.Checked = false;
        // The template's own listener comes first: it flips the box.
        made.Get<Button>()!.Clicked.Add(() => callback(box.Checked));
        return box;
    }

    void MakeInputField(SceneObject parent, string label, string buttonText, Action<string> callback)
    {
        var made = Make("Input Field Template", parent, label + " Input Field");
        made.Write("Label Text", label);
        made.Write("Button/Text", buttonText);
        var field = made.GetBelow<InputField>()!;
        made.Find<Button>("Button")!.Clicked.Add(() => callback(field.Text));
    }

    void MakeInfoEntry(SceneObject parent, string key, string value)
    {
        var made = Make("Info Template", parent, "Info_" + key);
        made.Write("Header/Header Text", key);
        made.Write("Info/Info Text", value);
    }

    void MakeTitle(SceneObject parent, string text, Color? color = null)
    {
        var made = Make("Title Template", parent, text + " Title");
        made.GetBelow<Text>()!.Value = text;
        if (color != null) made.Get<Image>()!.Tint = color.Value;
    }

    void CreateSpacing(SceneObject parent, float height) => Make("Spacing Template", parent, $"Spacing: {height}").Height = height;

    static void MakeHorizontalLayout(SceneObject parent, string name, params SceneObject[] objects)
    {
        var row = SceneObject.New(name, parent);
        row.Size = new(RowWidth, objects[0].Height);
        row.Add<Engine.Row>().Spacing = Gap;
        foreach (var part in objects)
        {
            part.Width = (RowWidth - Gap * objects.Length) / objects.Length;
            part.MoveTo(row);
        }
    }

    SceneObject Make(string template, SceneObject parent, string name)
    {
        var made = Object.Find(template)!.CopyTo(parent, name);
        made.Active = true;
        return made;
    }
}
