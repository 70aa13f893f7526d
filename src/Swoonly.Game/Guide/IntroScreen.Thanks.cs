namespace Swoonly.Game;

/// <summary>Thanks, with a shower of what was bought.</summary>
public sealed partial class IntroScreen
{
    public enum CelebrationType { Diamond = 0, PES = 1, Ticket = 2 }

    /// <summary>Seconds between two bursts.</summary>
    const float BurstInterval = 1;

    public Particles? DiamondParticles1 { get; set; }
    public Particles? DiamondParticles2 { get; set; }
    public Sprite? DiamondParticle { get; set; }
    public Sprite? PESParticle { get; set; }
    public Sprite? TicketParticle { get; set; }

    /// <summary>The burst that came last.</summary>
    public Particles? CurrentSystem { get; private set; }

    public void ShowPurchaseCelebration(CelebrationType celebrationType) => Thank(PurchaseThanks, celebrationType switch
    {
        CelebrationType.Ticket => TicketParticle,
        CelebrationType.PES => PESParticle,
        _ => DiamondParticle,
    });

    public void DiamondPurchase(bool usePesParticles) => ShowPurchaseCelebration(usePesParticles ? CelebrationType.PES : CelebrationType.Diamond);

    public void OfferwallCompletion() => Thank(OfferwallThanks, null);

    /// <summary>Some things arrive long after they were earned or bought: the player has gone on to something else, or reads what is still to be downloaded.</summary>
    internal static void ThankInTurn(Action<IntroScreen> thank)
    {
        GameState.currentState?.Run(Thanking());

        IEnumerator Thanking()
        {
            yield return Turn.Of(Speaker.Report);
            if (GameState.GetIntroScreen() is { } guide) thank(guide);
        }
    }

    /// <param name="topic">What she thanks for.</param>
    /// <param name="particle">Null: what flew last time.</param>
    void Thank(int topic, Sprite? particle)
    {
        foreach (var burst in new[] { DiamondParticles1, DiamondParticles2 })
            if (burst != null && particle != null) burst.Sprite = particle;
        Faery?.Get<Figure>()?.Skeleton = ThankfulFaery;
        Begin(topic);
        // It was dark already, behind the question what it costs.
        Background?.Alpha = Darkness;
        transition = 2 * BurstInterval;
    }

    void Celebrate()
    {
        if (transition > BurstInterval)
        {
            transition = 0;
            Burst();
        }
        transition += Time.Delta;
    }

    void Burst()
    {
        CurrentSystem = CurrentSystem == DiamondParticles1 ? DiamondParticles2 : DiamondParticles1;
        Utilities.PlaySound(Audio.AudioFile.Unlock00);
        if (CurrentSystem == null || Settings.ParticlesDisabled) return;
        var half = Screen.Canvas / 2;
        CurrentSystem.Object.Position = new(Chance.Range(-half.X, half.X), Chance.Range(-half.Y, half.Y));
        CurrentSystem.Play();
    }
}
