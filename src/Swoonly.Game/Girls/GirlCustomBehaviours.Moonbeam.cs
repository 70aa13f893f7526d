namespace Swoonly.Game;

/// <summary>Something always glitters around Moonbeam, and tells how she feels.</summary>
public sealed partial class GirlCustomBehaviours
{
    Girl.SpriteType? lastFace;

    public Particles? Moonlight { get; set; }

    /// <summary>While she is happy, while she is not, and otherwise.</summary>
    public List<Sprite> MoonbeamMasks { get; set; } = [];

    void Shine(Girl.SpriteType face)
    {
        if (Moonlight is not { } light || MoonbeamMasks.Count < 3) return;
        light.Object.Active = true;
        light.Play();
        if (face == lastFace) return;
        lastFace = face;
        light.Sprite = MoonbeamMasks[face switch
        {
            Girl.SpriteType.Happy or Girl.SpriteType.LikesYou or Girl.SpriteType.LikesYouLots => 0,
            Girl.SpriteType.Scenario or Girl.SpriteType.Neutral or Girl.SpriteType.Mad or Girl.SpriteType.Furious => 1,
            _ => 2,
        }];
    }

    void Darken() => Moonlight?.Object.Active = false;
}
