namespace Swoonly.Game;

/// <summary>Pictures in a chat, their gallery, and the way to the next one.</summary>
public sealed partial class Cellphone
{
    const string GalleryIcon = Messenger + "/Top/Gallery Icon";
    const string Gallery = Messenger + "/Gallery";
    const string Progress = Messenger + "/Status Bar/Progress";

    Bundle? currentBundle;
    int imageIndex;

    public SceneObject? GallerySlot { get; set; }

    static string PictureBundle(PhoneModel girl) => "cellphone/" + girl.AssetBundle;

    IEnumerator LoadAssetBundle()
    {
        if (CurrentGirl is not { } girl || GameState.AssetManager is not { } bundles) yield break;
        var name = PictureBundle(girl);
        var request = bundles.GetBundleAsync(name, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle == null) Log.Warning("Failed to load bundle " + name);
        currentBundle = request.AssetBundle;
        if (girl.Voice is { } voice) yield return Voiceover.LoadSpecialBundle(voice, force: true);
    }

    void ReleaseBundle()
    {
        GameState.AssetManager?.UnloadBundle(currentBundle);
        currentBundle = null;
    }

    /// <summary>A picture that is missing is left out: she has more to say.</summary>
    SceneObject? AddImage(PhoneModel.PhoneImage picture)
    {
        var name = picture.SpriteName2.Length > 0 && ChoseSecond ? picture.SpriteName2 : picture.SpriteName1;
        var sprite = currentBundle?.Load<Sprite>(name);
        if (picture.InGallery) FillSlot(sprite);
        if (sprite == null)
        {
            Log.Error("Could not load sprite " + name);
            return null;
        }
        if ((picture.FromPlayer ? PlayerImageMessage : ImageMessage)?.CopyTo(Bubbles) is not { } bubble) return null;
        bubble.Find<Image>("Background/Image")?.Sprite = sprite;
        bubble.Find<Button>("Background/Image")?.Clicked.Add(() => ShowFull(sprite));
        return bubble;
    }

    void InitGallery()
    {
        imageIndex = 0;
        if (Object.Find(Gallery + "/Content") is not { } slots) return;
        slots.DestroyChildren();
        for (var i = 0; i < CurrentGirl!.SpriteCount; i++) GallerySlot?.CopyTo(slots);
    }

    void FillSlot(Sprite? sprite)
    {
        var slot = Object.Find(Gallery + "/Content")?.Children.ElementAtOrDefault(imageIndex++);
        if (sprite == null || slot == null) return;
        if (slot.Find("Image") is { } picture)
        {
            picture.Active = true;
            picture.Get<Image>()?.Sprite = sprite;
        }
        slot.Get<Button>()?.Clicked.Add(() => ShowFull(sprite));
    }

    public void OpenGallery()
    {
        Object.Show(Gallery, true);
        Object.Show(GalleryIcon, false);
    }

    void ShowFull(Sprite sprite)
    {
        Object.Find<Image>("Phone UI/Full Image/Image")?.Sprite = sprite;
        Object.Show("Phone UI/Full Image", true);
        Object.Show(GalleryIcon, false);
    }

    /// <summary>Shows who she is, as soon as she has shown herself.</summary>
    public void Fullscreen()
    {
        if (CurrentGirl is not { } girl || !ShouldShowContactIcon(girl.Id)) return;
        var name = char.ToUpperInvariant(girl.AssetBundle[0]) + girl.AssetBundle[1..] + (girl.Id == PhoneModel.Honey && HoneyIsOlder() ? "1" : "");
        if (currentBundle?.Load<Sprite>(name) is not { } sprite) return;
        ShowFull(sprite);
        Object.Write("Phone UI/Name/Text", Translations.GetCellphoneName(girl));
        Object.Show("Phone UI/Name", true);
    }

    /// <summary>How many messages are left until the next picture.</summary>
    void ShowProgress()
    {
        var (received, needed) = message == null ? (0, 0) : FindRelativePositionInPinups(message);
        Object.Show(Progress, needed > 0);
        Object.Show(Messenger + "/Status Bar/Image", needed > 0);
        Arrange();
        if (needed == 0) return;
        Object.Write(Progress + "/Text", $"{received}/{needed}");
        Object.Find<Image>(Progress + "/Fill")?.Fill = received / (float)needed;
    }

    /// <summary>Counted from the last picture, or from where the conversation began. Replies don't count.</summary>
    /// <returns>What has come and what it takes; 0 when no picture follows in this conversation.</returns>
    internal static (int Received, int Needed) FindRelativePositionInPinups(PhoneModel.PhoneMessage pending)
    {
        var (position, last, reached, next) = (0, 0, -1, -1);
        foreach (var entry in pending.Girl.Messages)
        {
            if (entry.ConversationId < pending.ConversationId) continue;
            if (entry.ConversationId > pending.ConversationId) break;
            if (entry == pending) reached = position;
            if (entry is not PhoneModel.PhoneResponse) position++;
            if (entry is not PhoneModel.PhoneImage { InGallery: true }) continue;
            if (reached < 0) last = position;
            else
            {
                next = position;
                break;
            }
        }
        return next < 0 ? (0, 0) : (reached - last, Math.Max(1, next - last));
    }
}
