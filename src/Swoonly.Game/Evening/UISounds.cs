namespace Swoonly.Game;

/// <summary>Gives every control of a date its sounds.</summary>
public sealed class UISounds : Component
{
    const float HoverVolume = 0.25f;

    public Clip? ClickSound { get; set; }
    public Clip? HoverSound { get; set; }

    internal SoundSource? Source => Object.Get<SoundSource>();

    protected override void OnStart()
    {
        var top = Object;
        while (top.Parent is { } above) top = above;
        foreach (var child in top.Children) Add(child);
    }

    /// <summary>For what was made later: everything that can be operated in that tree.</summary>
    public void Add(SceneObject tree)
    {
        foreach (var control in tree.AllBelow<Control>())
            if (control.Object.Get<ControlSounds>() == null) control.Object.Add<ControlSounds>().Sounds = this;
    }

    internal void Click() => Play(ClickSound);
    internal void Hover() => Play(HoverSound, HoverVolume);

    internal void Play(Clip? clip, float volume = 1)
    {
        if (clip != null) Source?.PlayOnce(clip, volume);
    }
}
