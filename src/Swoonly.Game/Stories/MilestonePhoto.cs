namespace Swoonly.Game;

/// <summary>A snapshot of her for the congratulations, at one of the places where one goes with her.</summary>
public sealed class MilestonePhoto : Component
{
    static readonly string[] Places = ["places/park", "places/beach", "places/garden", "places/cafe", "places/street"];

    Routine? loading;

    public Image? Place { get; set; }
    public Image? Her { get; set; }

    /// <summary>Covers both when there is another picture to show.</summary>
    public Image? Picture { get; set; }

    /// <summary>For the congratulations that come next.</summary>
    public Sprite? Next { get; set; }

    /// <summary>Whom they are about, when it is not the girl on the screen. Several at once replace each other, with their words.</summary>
    public Girl? Whom
    {
        get;
        set
        {
            field = value;
            if (value != null && IsRunning) Show();
        }
    }

    /// <summary>A picture covers its frame whatever its shape.</summary>
    internal static void Fill(Image frame, Sprite? picture)
    {
        frame.Sprite = picture;
        if (picture != null) frame.Object.Get<KeepRatio>()?.Ratio = picture.Width / picture.Height;
    }

    protected override void OnEnabled() => Show();

    void Show()
    {
        // The album's picture of whoever was congratulated before may still be on its way.
        loading?.Stop();
        if (Picture != null)
        {
            Fill(Picture, Next);
            Picture.Object.Active = Next != null;
        }
        Next = null;
        // What an old save has earned is celebrated before anybody was chosen.
        var about = Whom ?? Girls.CurrentGirl ?? Girl.ActiveGirls.Find(static g => g != null);
        Whom = null;
        if (about is not { } girl || Her == null) return;
        Her.Sprite = girl.GetPicture(girl.Love > (int)Girl.LoveLevel.Friendzoned ? Girl.SpriteType.LikesYouLots : Girl.SpriteType.Happy, PersonFrame.Full);
        // A season is somewhere else altogether, and she doesn't leave it.
        Place?.Sprite = Universe.PES ? GameState.FindChild<Image>("Girls/Place")?.Sprite : Assets.Find<Sprite>(Places[(girl.Data.Id + girl.Love) % Places.Length]);
        // A level that leaves a picture in the album shows that one. Until then it is dark, like one that is still developing: another photo would flash.
        var kind = Picture is { Object.Active: false } && !Universe.PES ? Girl.PictureOf(girl.Love) : null;
        ShowHer(kind == null);
        if (kind != null) loading = Run(Load(girl, kind.Value));
    }

    void ShowHer(bool shown)
    {
        Place?.Object.Active = shown;
        Her?.Object.Active = shown;
    }

    IEnumerator Load(Girl girl, Girl.SpriteType kind)
    {
        var request = new Girl.LoadImageAsyncRequest(girl, kind);
        yield return request.GetSpriteAsync();
        GameState.AssetManager?.UnloadBundle(request.Bundle);
        if (request.Sprite == null)
        {
            ShowHer(true);
            yield break;
        }
        Fill(Picture!, request.Sprite);
        Picture!.Object.Active = true;
    }
}
