namespace Swoonly.Game;

/// <summary>One column of the name picker: the chosen word stands in the middle.</summary>
sealed class NameColumn
{
    readonly LeaderboardUsernamePicker picker;
    readonly SceneObject content;
    readonly Image[] entries;
    float scrollDelta;
    float turned;

    public NameColumn(LeaderboardUsernamePicker picker, SceneObject column, IReadOnlyList<string[]> rows, int word)
    {
        this.picker = picker;
        content = column.Find("Container/Content")!;
        content.DestroyChildren();
        content.Size = new(0, rows.Count * picker.ItemSize);
        entries = [.. rows.Select(row => Entry(row[word]))];
        column.Find<Button>("Button Up").Rebind(() => Step(-1));
        column.Find<Button>("Button Down").Rebind(() => Step(1));
        if (column.Find<PointerSignals>("Container") is not { } window) return;
        window.DragEnd.Add(_ => Settle());
        window.Wheel.Add(Turn);
        window.Click.Add(e => Pass(-window.Object.ToLocal(e.Position).Y / picker.ItemSize));
    }

    /// <summary>Counted from 0.</summary>
    public int Index { get; private set; }

    public void SelectAny() => Select(Chance.Range(0, entries.Length));

    public void Select(int value)
    {
        Paint(Index, Color.Black.WithAlpha(0), picker.FontSizeSmall);
        Index = value;
        content.At = new(0, PlaceOf(value));
        Paint(value, picker.SelectedColor, picker.FontSizeLarge);
    }

    public void Step(int by)
    {
        if (Index + by >= 0 && Index + by < entries.Length) Select(Index + by);
    }

    /// <summary>The words follow the finger, and every one that it passes is chosen.</summary>
    public void Drag(float delta)
    {
        content.At = new(0, Math.Clamp(content.At.Y + delta, 0, PlaceOf(entries.Length - 1)));
        scrollDelta += delta;
        if (Math.Abs(scrollDelta) < picker.ItemSize) return;
        var step = scrollDelta < 0 ? -1 : 1;
        Step(step);
        scrollDelta -= step * picker.ItemSize;
    }

    /// <summary>Let go between two words, it comes to rest on the nearer one.</summary>
    void Settle()
    {
        Pass(scrollDelta / picker.ItemSize);
        scrollDelta = 0;
    }

    void Turn(float clicks)
    {
        turned -= clicks;
        var whole = MathF.Truncate(turned);
        turned -= whole;
        Pass(whole);
    }

    void Pass(float words) => Select(Math.Clamp(Index + (int)MathF.Round(words), 0, entries.Length - 1));

    float PlaceOf(int index) => picker.ItemSize * 0.5f + picker.ItemSize * index;

    Image Entry(string word)
    {
        var entry = picker.NameEntry!.CopyTo(content);
        entry.Height = picker.ItemSize;
        var text = entry.GetBelow<Text>()!;
        (text.Value, text.Size) = (word, picker.FontSizeSmall);
        return entry.Get<Image>()!;
    }

    void Paint(int index, Color face, float size)
    {
        entries[index].Tint = face;
        entries[index].Object.GetBelow<Text>()!.Size = size;
    }
}
