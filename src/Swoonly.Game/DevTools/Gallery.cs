namespace Swoonly.Game;

/// <summary>The pages of what there is to build screens with.</summary>
public sealed class Gallery : Component
{
    static readonly string[] Places = ["Park", "Beach", "Café", "Garden"];

    /// <summary>In pixels, the way a secret picture is shown.</summary>
    public Image? Secret { get; set; }
    public DropDown? Choice { get; set; }

    /// <summary>Follows the slider, as the bars beside it do.</summary>
    public ValueSlider? Slider { get; set; }
    public List<Image> Bars { get; set; } = [];
    public SceneObject? Fountains { get; set; }

    IReadOnlyList<SceneObject> Tabs => Object.Find("Tabs")!.Children;

    protected override void OnStart()
    {
        for (var i = 0; i < Tabs.Count; i++)
        {
            var page = i;
            Tabs[i].Get<Button>()!.Clicked.Add(() => Open(page));
        }
        if (Secret != null) Secret.Pixels = new Pixelation(45, 45, 0, 1080);
        if (Choice != null) (Choice.Options, Choice.Selected) = ([.. Places], 0);
        if (Slider != null)
        {
            Slider.Changed.Add(value => Bars.ForEach(bar => bar.Fill = value));
            Slider.Value = 0.62f;
        }
        Open(0);
    }

    public void Open(int page)
    {
        var pages = Object.Find("Pages")!.Children;
        for (var i = 0; i < pages.Count; i++)
        {
            pages[i].Active = i == page;
            if (Tabs[i].Find("Checkmark") is { } mark) mark.Active = i == page;
        }
    }

    public void Burst()
    {
        foreach (var fountain in Fountains?.AllBelow<Particles>() ?? []) fountain.Emit(14);
    }
}
