namespace Swoonly.Game;

/// <summary>The player keeps a picture outside the game. On a computer that is a file among his own pictures.</summary>
public sealed partial class Kiss
{
    public void TakeScreenshot() => GameState.currentState?.Run(Share());

    IEnumerator Share()
    {
        // Neither buttons nor toasts belong to a photo.
        var photo = Screen.Capture(KissImage.Object);
        yield return photo;
        KorvaneClient.AddApiCount("ShareOpened");
        var name = $"Screenshot_{Time.Now.ToString("yyyy-MM-dd-HH-mm-ss", CultureInfo.InvariantCulture)}.png";
        var (id, english) = Files.SavePicture(name, photo.Picture.ToPng()).Length > 0
            ? ("scene_picture_saved", "Saved to your pictures")
            : ("scene_picture_not_saved", "The picture could not be saved");
        Notifications.Answer(id, english);
    }
}
