namespace Swoonly.Game;

/// <summary>A tap on a picture shows it on the whole screen.</summary>
public sealed partial class Album
{
    public Kiss? AlbumPopup { get; set; }

    /// <summary>She stands in front of the place where the date went.</summary>
    public Image? GirlOverlay { get; set; }
    public DateFront? Front { get; set; }

    public SceneObject? ReminisceButton { get; set; }

    void InitPopup(int slot)
    {
        if (Slots[slot].Picture is not { } picture) return;
        Utilities.PlaySound(Audio.AudioFile.HoverSelect3A);
        if (Shown >= _girlCount)
        {
            var pinup = exclusive[slot];
            Open(Balance.GirlName.Unknown, picture, slot, award: pinup == 0, pinup);
            return;
        }
        var girl = Girl.FindGirl((Balance.GirlName)Shown);
        if (slot >= PinupsOfGirl)
        {
            if (girl != null) InitDatePopup(girl, slot - PinupsOfGirl);
            return;
        }
        Open((Balance.GirlName)Shown, picture, slot);
        _currentImage = slot;
        ReminisceButton?.Active = slot == 0 && girl != null && Girls.HasIntro(girl);
    }

    void Open(Balance.GirlName girl, Sprite picture, int imageType, bool award = false, int image = 0) =>
        AlbumPopup?.InitAlbum(girl, picture, imageType, date: false, award, image);

    /// <summary>Also used after a date, while the album is closed.</summary>
    public void InitDatePopup(Girl girl, int dateIndex) => GameState.currentState?.Run(ShowDate(girl, dateIndex));

    /// <summary>Plays her introduction again.</summary>
    public void OpenFinale()
    {
        AlbumPopup?.Close();
        if (_currentImage == 0 && Girl.FindGirl((Balance.GirlName)Shown) is { } girl) GameState.GetGirlScreen()?.LaunchIntro(girl, firstMeeting: false);
    }

    IEnumerator ShowDate(Girl girl, int dateIndex)
    {
        var request = new Girl.LoadImageAsyncRequest(girl, Girl.SpriteType.Moonlight + dateIndex);
        yield return request.GetSpriteAsync();
        if (request.Sprite is not { } her || PlaceOf(dateIndex) is not { } place || AlbumPopup is not { } viewer)
        {
            GameState.AssetManager?.UnloadBundle(request.Bundle, unloadAllLoadedObjects: true);
            yield break;
        }
        viewer.InitAlbum(girl.GirlName, place, imageType: 0, date: true, award: false, image: 0);
        viewer.Keep(request.Bundle);
        if (GirlOverlay == null) yield break;
        MilestonePhoto.Fill(GirlOverlay, her);
        Place(GirlOverlay.Object, girl.DateOffsets[dateIndex]);
        GirlOverlay.Object.Active = true;
        Front?.Show(Dates[dateIndex]);
    }

    /// <param name="her">As high as the picture.</param>
    /// <param name="offset">From the left edge; below 0 from the right one, where −1 touches it.</param>
    static void Place(SceneObject her, int offset)
    {
        var edge = offset >= 0 ? 0 : 1;
        her.Placement = her.Placement with { AnchorMin = new(edge, 0), AnchorMax = new(edge, 1), Pivot = new(edge, 0.5f), At = new(offset >= 0 ? offset : -offset - 1, 0) };
    }
}
