namespace Swoonly.Game;

/// <summary>One picture on the whole screen: a moment with her that was just earned, or one from the album.</summary>
public sealed partial class Kiss : Component
{
    /// <summary>Seconds until the pictures of Dodizez are clear.</summary>
    const float Blurred = 5;

    /// <summary>How many of the smallest blocks they begin with.</summary>
    const float BlocksAcross = 560;

    readonly List<Bundle> _loadedBundles = [];
    float _currentTime = Blurred;
    Action? _onDone;
    Routine? loading;

    public Image KissImage { get; set; } = null!;
    public Image? KissBackground { get; set; }
    public Image? KissOverlay { get; set; }
    public SceneObject? RememberButton { get; set; }

    PixelationEffect? Pixels => KissImage.Object.Get<PixelationEffect>();

    /// <summary>A picture was asked for and is on its way.</summary>
    public bool IsLoading => loading is { Done: false };

    /// <summary>Loads the picture that belongs to a level and shows it.</summary>
    public void InitAsync(Girl girl, Girl.SpriteType type) => loading = GameState.currentState?.Run(Load(girl, type));

    public void Init(Balance.GirlName girlName, Girl.SpriteType type, Sprite kiss)
    {
        KissOverlay?.Object.Active = false;
        InitAlbum(girlName, kiss, type is >= Girl.SpriteType.Intro and <= Girl.SpriteType.Lover ? type - Girl.SpriteType.Intro : 0, date: false, award: false, image: 0);
        if (!kiss.Name.Contains("dodizez", StringComparison.OrdinalIgnoreCase)) return;
        _currentTime = 0;
        Pixels?.SetWidth(BlocksAcross);
        Pixels?.SetEffect(0);
    }

    /// <param name="girl">Unknown for pictures of several.</param>
    /// <param name="kiss">The picture.</param>
    /// <param name="imageType">0 how she was met, 1 friendship, 2 kiss, 3 love.</param>
    /// <param name="date">A place where a date went.</param>
    /// <param name="award">The award is no picture of anybody.</param>
    /// <param name="image">The number of a picture that was won; 0 for her own ones.</param>
    public void InitAlbum(Balance.GirlName girl, Sprite kiss, int imageType, bool date, bool award, int image)
    {
        _currentTime = Blurred;
        Pixels?.SetEffect(1);
        // A chimney sweep leaves traces, also on photos.
        KissImage.Object.Show("Squeegee", girl == Balance.GirlName.Lydia);
        KissBackground?.Object.Show("Lydia Dirt", girl == Balance.GirlName.Lydia);
        // Nobody from the picture before stays on this one.
        KissImage.Object.Show("Girl Over Date", false);
        KissImage.Object.Find<DateFront>("In Front")?.Show(default);
        RememberButton?.Active = false;
        MilestonePhoto.Fill(KissImage, kiss);
        HideAnimation();
        Object.Active = true;
        DestroyParticles();
        KissImage.Object.At = new(Math.Clamp(Balance.GetImageXOffset(girl, imageType), -Spare, Spare), 0);
        if (!date && !award) Animate(girl, imageType, image);
    }

    /// <summary>Runs once, when the picture was closed.</summary>
    public void SetOnIntroductionDoneCallback(Action onDone) => _onDone = onDone;

    /// <summary>Unloads it when the picture is closed.</summary>
    public void Keep(Bundle? bundle)
    {
        if (bundle != null) _loadedBundles.Add(bundle);
    }

    public void Close()
    {
        HideAnimation();
        GameState.AssetManager?.UnloadAll(_loadedBundles);
        Object.Active = false;
        DestroyParticles();
    }

    protected override void OnFrame()
    {
        if (_currentTime >= Blurred) return;
        _currentTime += Time.Delta;
        Pixels?.SetEffect(_currentTime >= Blurred ? 1 : MathF.Round(_currentTime * 10) / (10 * Blurred));
    }

    protected override void OnDisabled()
    {
        _currentTime = Blurred;
        Finish();
    }

    /// <summary>How far the picture can be moved aside without leaving a gap.</summary>
    float Spare => Math.Max(0, (KissImage.Object.Width - Object.Width) / 2);

    IEnumerator Load(Girl girl, Girl.SpriteType type)
    {
        var request = new Girl.LoadImageAsyncRequest(girl, type);
        yield return request.GetSpriteAsync();
        Keep(request.Bundle);
        if (request.Sprite != null) Init(girl.GirlName, type, request.Sprite);
        // The story goes on without a picture, too.
        else Finish();
    }

    void Finish()
    {
        var done = _onDone;
        _onDone = null;
        done?.Invoke();
    }
}
