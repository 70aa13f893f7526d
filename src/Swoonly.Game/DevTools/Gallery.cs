namespace Swoonly.Game;

/// <summary>The pages of what there is to build screens with.</summary>
public sealed class Gallery : Component
{
    const float LettersASecond = 14;

    static readonly string[] Places = ["Park", "Beach", "Café", "Garden"];

    int open = -1;

    public DropDown? Choice { get; set; }

    /// <summary>All bars follow it.</summary>
    public ValueSlider? Slider { get; set; }
    public List<Image> Bars { get; set; } = [];

    /// <summary>In pixels, the way a secret picture is shown.</summary>
    public Image? Secret { get; set; }
    public Image? Striped { get; set; }

    /// <summary>Written again and again.</summary>
    public Text? Typed { get; set; }
    public SceneObject? Fountains { get; set; }
    public SceneObject? Thrown { get; set; }
    public SceneObject? Target { get; set; }
    public Wiggle2? Bell { get; set; }

    /// <summary>Shows how loud somebody speaks.</summary>
    public SceneObject? Level { get; set; }

    IReadOnlyList<SceneObject> Tabs => Object.Find("Tabs")!.Children;

    protected override void OnStart()
    {
        for (var i = 0; i < Tabs.Count; i++)
        {
            var page = i;
            Tabs[i].Get<Button>()!.Clicked.Add(() => Open(page));
        }
        Secret?.Pixels = new Pixelation(45, 45, 0, 1080);
        if (Choice != null) (Choice.Options, Choice.Selected) = ([.. Places], 0);
        if (Slider != null)
        {
            Slider.Changed.Add(value => Bars.ForEach(bar => bar.Fill = value));
            Slider.Value = 0.62f;
        }
        Open(0);
    }

    protected override void OnFrame()
    {
        var since = (float)Time.SinceScene;
        if (Striped is { IsRunning: true }) Striped.Stripes = since % 1;
        if (Level is { IsShown: true }) Level.Find<Image>("Fill")?.Fill = Level.GetAbove<SoundSource>()?.Level ?? 0;
        if (Typed is { IsRunning: true }) Typed.VisibleLetters = (int)(since * LettersASecond) % (Typed.LetterCount * 2);
    }

    public void Open(int page)
    {
        if (open == page) return;
        open = page;
        var pages = Object.Find("Pages")!.Children;
        for (var i = 0; i < pages.Count; i++)
        {
            pages[i].Active = i == page;
            Tabs[i].Show("Checkmark", i == page);
        }
    }

    public void Burst()
    {
        foreach (var fountain in Fountains?.AllBelow<Particles>() ?? []) fountain.Emit(14);
    }

    public void Throw()
    {
        if (Thrown == null) return;
        var gift = Thrown.CopyTo(Thrown.Parent);
        gift.Active = true;
        gift.DestroyAfter(3);
    }

    /// <summary>A gift has reached her.</summary>
    public void Struck(SceneObject whom) => whom.Get<Figure>()?.Skeleton = Skeleton.Person("Quill", "tickled");

    public void Ring() => Bell?.Init(0, 0.8f, 40);
}
