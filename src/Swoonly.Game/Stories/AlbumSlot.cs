namespace Swoonly.Game;

/// <summary>The place for one picture on a page of the album. A missing one says what it takes.</summary>
public sealed class AlbumSlot : Component
{
    public Image Photo { get; set; } = null!;

    /// <summary>Stands in front of the place where a date went.</summary>
    public Image Her { get; set; } = null!;
    public DateFront Front { get; set; } = null!;
    public SceneObject Paper { get; set; } = null!;
    public SceneObject Unknown { get; set; } = null!;
    public Text Needed { get; set; } = null!;

    public Requirement.DateType Date { get; private set; }

    public Sprite? Picture => Photo.Sprite;

    /// <param name="picture">The whole picture, or the place of a date.</param>
    /// <param name="her">On a date.</param>
    /// <param name="date">None for a whole picture.</param>
    public void Show(Sprite? picture, Sprite? her = null, Requirement.DateType date = default)
    {
        Date = date;
        Front.Show(date);
        MilestonePhoto.Fill(Photo, picture);
        Her.Sprite = her;
        Her.Object.Active = her != null;
        Lay(paper: true, unknown: false);
    }

    /// <summary>The picture is on its way.</summary>
    public void Wait() => Show(null);

    public void Lock(string needed)
    {
        Clear();
        Needed.Value = needed;
        Lay(paper: false, unknown: true);
    }

    /// <summary>A lock would promise a picture.</summary>
    public void LeaveEmpty()
    {
        Clear();
        Lay(paper: false, unknown: false);
    }

    public void Take(AlbumSlot other)
    {
        // A photo of the page before must not stand in for one that is still being drawn.
        Clear();
        Show(other.Picture, other.Her.Sprite, other.Date);
        Needed.Value = other.Needed.Value;
        Lay(other.Paper.Active, other.Unknown.Active);
    }

    public void Clear() => (Photo.Sprite, Her.Sprite) = (null, null);

    void Lay(bool paper, bool unknown)
    {
        (Paper.Active, Unknown.Active) = (paper, unknown);
        Object.Get<Button>()?.Interactable = paper;
    }
}
