namespace Swoonly.Game;

/// <summary>The game's first scene: a crossing, a pigeon and a bicycle without brakes.</summary>
public sealed class DadiveIntroduction : AnimatedIntroduction
{
    const string Crossing = "Dadive1BG";
    const string Ground = "Dadive2BG";
    const string Before = "Mask/Dadive Intro 1";
    const string After = "Mask/Dadive Intro 2";
    const string Bird = "Mask/Dadive Bird";
    const string Bike = "Mask/Dadive Bike";

    // Lines, counted from 1.
    const int BellRings = 4;
    const int Collision = 5;
    const int Ribs = 6;

    public DadiveIntroduction(Girl girl) : base(girl)
    {
        AddPicture(Crossing);
        AddPicture(Ground);
    }

    protected override IReadOnlyList<string> Stage => [Before, After, Bird, Bike];

    public override void OnClick(IntroProvider provider)
    {
        base.OnClick(provider);
        if (_state == BellRings) ShowPicture(provider, Crossing);
        else if (_state is Collision or Ribs) ShowPicture(provider, Ground);
        foreach (var name in new[] { Before, Bird, Bike }) provider.Object.Show(name, _state == BellRings);
        provider.Object.Show(After, _state is Collision or Ribs);
    }

    public override void Update(IntroProvider provider)
    {
        base.Update(provider);
        if (!_isDozod && _state == Collision) FallInLove(provider);
    }

    protected override void SetStage(IntroProvider provider, Bundle bundle)
    {
        Animate(provider, bundle, Before, "girl", "dadive1");
        Animate(provider, bundle, After, "SFW", "dadive2");
        Animate(provider, bundle, Bird, "animation", "bird");
        Animate(provider, bundle, Bike, "animation", "bicycle");
        foreach (var name in Stage)
        {
            Actor(provider, name)?.Speed = 0.5f;
            provider.Object.Show(name, false);
        }
    }
}
