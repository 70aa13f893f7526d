namespace Swoonly.Game;

/// <summary>The place for one picture on a page of the album. A missing one says what it takes.</summary>
public sealed class AlbumSlot : Component
{
    public Image Photo { get; set; } = null!;

    /// <summary>Stands in front of the place where a date went.</summary>
    public Image Her { get; set; } = null!;
    public SceneObject Paper { get; set; } = null!;
    public SceneObject Unknown { get; set; } = null!;
    public Text Needed { get; set; } = null!;

    public Sprite? Picture => Photo.Sprite;

    public void Show(Sprite? picture, Sprite? her = null)
    {
        MilestonePhoto.Fill(Photo, picture);
        Her.Sprite = her;
        Her.Object.Active = her != null;
        SetLocked(false);
    }

    /// <summary>The picture is on its way.</summary>
    public void Wait() => Show(null);

    public void Lock(string needed)
    {
        Clear();
        Needed.Value = needed;
        SetLocked(true);
    }

    public void Take(AlbumSlot other)
    {
        Show(other.Picture, other.Her.Sprite);
        Needed.Value = other.Needed.Value;
        SetLocked(other.Unknown.Active);
    }

    public void Clear() => (Photo.Sprite, Her.Sprite) = (null, null);

    void SetLocked(bool locked)
    {
        Paper.Active = !locked;
        Unknown.Active = locked;
        if (Object.Get<Button>() is { } button) button.Interactable = !locked;
    }
}
