namespace Swoonly.Game;

/// <summary>Two columns of words that make a name.</summary>
public sealed class LeaderboardUsernamePicker : Component
{
    NameColumn? _first;
    NameColumn? _last;

    /// <summary>The height of a word.</summary>
    public float ItemSize { get; set; } = 110;

    public float FontSizeLarge { get; set; } = 52;
    public float FontSizeSmall { get; set; } = 38;
    public Color SelectedColor { get; set; } = Color.White;
    public SceneObject? FirstName { get; set; }
    public SceneObject? LastName { get; set; }

    /// <summary>Copied for every word.</summary>
    public SceneObject? NameEntry { get; set; }

    public Signal<ushort> OnUsernameSelected { get; } = new();

    /// <summary>Whoever looks elsewhere in between finds the name that he was putting together.</summary>
    public void Init(IReadOnlyList<string[]> rows)
    {
        if (_first != null) return;
        _first = new(this, FirstName!, rows, 0);
        _last = new(this, LastName!, rows, 1);
        SetRandomUsername();
    }

    public void ConfirmUsername()
    {
        if (_first != null && _last != null) OnUsernameSelected.Raise((ushort)((_first.Index + 1) << 8 | (_last.Index + 1)));
    }

    public void SetRandomUsername()
    {
        _first?.SelectAny();
        _last?.SelectAny();
    }

    /// <param name="direction">1 is up, to the word before.</param>
    public void FirstNameButtonClick(int direction) => _first?.Step(-direction);
    public void LastNameButtonClick(int direction) => _last?.Step(-direction);
    public void OnDragFirstName(PointerEvent e) => _first?.Drag(e.Delta.Y);
    public void OnDragLastName(PointerEvent e) => _last?.Drag(e.Delta.Y);
    public void SetFirstNameIndex(int value) => _first?.Select(value);
    public void SetLastNameIndex(int value) => _last?.Select(value);
}
