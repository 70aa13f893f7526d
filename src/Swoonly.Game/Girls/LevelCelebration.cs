namespace Swoonly.Game;

/// <summary>The moment in which she takes a step towards the player: light behind her, and what he is to her now on a ribbon.</summary>
public sealed class LevelCelebration : Component
{
    // Seconds.
    const float Grows = 0.4f;
    const float Stays = 2.6f;
    const float Fades = 0.4f;

    /// <summary>Seconds until the light that fills the gaps has taken over and gone again.</summary>
    const float LightChanges = 1.8f;

    Girl? girl;
    float time;
    bool isTold;

    public Text? Feeling { get; set; }

    /// <summary>It lies behind her.</summary>
    public SceneObject? Light { get; set; }

    /// <summary>For the next level. They come when the ribbon goes: in a low window it would lie on them.</summary>
    public Group? Wishes { get; set; }

    public void Show(Girl girl)
    {
        Feeling?.Value = girl.NewsOfLevel;
        (this.girl, time, isTold) = (girl, 0, false);
        Object.Active = true;
        Place();
    }

    protected override void OnFrame()
    {
        // Whoever goes on to another girl sees her wishes, not what he is to the one before.
        if (Girls.CurrentGirl != girl)
        {
            Object.Active = false;
            return;
        }
        // First come her picture and the congratulations that want an answer. Those for a level say the same as the ribbon: then only the light is left.
        if (Popup.IsAnyOpen || Girls.Viewer is { IsLoading: true })
        {
            isTold |= Popup.IsOpen("Affection Milestone");
            return;
        }
        if (time == 0 && !Settings.ParticlesDisabled) Object.GetBelow<Particles>()?.Play();
        time += Time.RealDelta;
        Place();
        if (time >= Stays + Fades) Object.Active = false;
    }

    protected override void OnDisabled()
    {
        Light?.Active = false;
        Wishes?.Alpha = 1;
    }

    void Place()
    {
        var alpha = time == 0 ? 0 : Math.Clamp((Stays + Fades - time) / Fades, 0, 1);
        Object.Scale = new(0.5f + 0.5f * ZestroEasings.Back.Out(Math.Min(1, time / Grows)));
        var ribbon = isTold ? 0 : alpha;
        Object.Get<Group>()?.Alpha = ribbon;
        Wishes?.Alpha = 1 - ribbon;
        if (Light == null) return;
        Light.Active = true;
        var between = 0.5f - 0.5f * MathF.Cos(time / LightChanges * MathF.Tau);
        alpha *= Math.Min(1, time / Grows);
        Light.Get<Image>()?.Alpha = alpha * (1 - between);
        Light.Find<Image>("Between")?.Alpha = alpha * between;
    }
}
