namespace Swoonly.Game;

/// <summary>Dodizez has to load now and then, while one is with her.</summary>
public sealed class DodizezSpinner : Component
{
    const float Faded = 0.5f;

    Image? _image;
    Image? _unlocked;
    float _currentTime;
    float _rotateTime = -1;

    public Sprite? Spinner { get; set; }

    static bool IsWithHer => Girls.CurrentGirl is { GirlName: Balance.GirlName.Dodizez };

    protected override void OnFrame()
    {
        if (Spinner == null || Girls.CurrentGirl == null || (_rotateTime < 0 && !IsWithHer)) return;
        if (_image == null) MakeSpinner();
        if (_unlocked is not { Object.IsShown: true }) return;
        _currentTime -= Time.Delta;
        if (_currentTime < 0)
        {
            _currentTime = Chance.Range(20, 60);
            _rotateTime = Chance.Range(3, 10);
            Show(true);
        }
        if (_rotateTime < 0) return;
        _rotateTime = IsWithHer ? _rotateTime - Time.Delta : -1;
        if (_rotateTime < 0) Show(false);
        else _image!.Object.Rotation = MathF.Round(_rotateTime * 120 / 30) * 30;
    }

    void MakeSpinner()
    {
        _unlocked = Object.Find<Image>("Unlocked/Frame/Picture");
        var spinner = SceneObject.New("Spinner", Object);
        spinner.Size = new Vector2(50);
        _image = spinner.Add<Image>();
        _image.Sprite = Spinner;
        spinner.Active = false;
    }

    void Show(bool spins)
    {
        _image!.Object.Active = spins;
        _unlocked?.Alpha = spins ? Faded : 1;
    }
}
