namespace Swoonly.Game;

/// <summary>A marshmallow as big as a sofa comes down on the player's car.</summary>
public sealed class DidadIntroduction : AnimatedIntroduction
{
    const string SoftCar = "marshmallowCarMobile";
    const string Before = "Mask/Didad Intro 1";
    const string After = "Mask/Didad Intro 2";
    const string Car = "Mask/Didad Car Hack";
    const string Waiting = "Didad";
    const string Falling = "Didad + Marshmallow";

    // Lines, counted from 1.
    const int Test = 2;
    const int Result = 3;

    /// <summary>Seconds into the fall.</summary>
    const float Impact = 0.8f;

    Track? _activeEntry;

    public DidadIntroduction(Girl girl) : base(girl) => AddPicture(SoftCar);

    protected override IReadOnlyList<string> Stage => [Before, After, Car];

    public override void OnClick(IntroProvider provider)
    {
        base.OnClick(provider);
        if (_state == Test) Drop(provider);
        else if (_state == Result)
        {
            provider.Object.Show(Car, false);
            provider.Object.Show(Before, false);
            provider.Object.Show(After, true);
        }
    }

    public override void Update(IntroProvider provider)
    {
        base.Update(provider);
        if (!_isDozod && _state == Test && _activeEntry is { Time: > Impact }) FallInLove(provider);
    }

    protected override void SetStage(IntroProvider provider, Bundle bundle)
    {
        Animate(provider, bundle, Before, Waiting, "introcg1animation");
        Animate(provider, bundle, After, Waiting, "introcg2animation");
        provider.Object.Show(After, false);
        provider.Object.Find<Image>(Car)?.Sprite = provider.Sprites.ElementAtOrDefault(_assets.IndexOf(SoftCar));
    }

    /// <summary>Nobody reads on before it has landed.</summary>
    void Drop(IntroProvider provider)
    {
        if (Actor(provider, Before) is not { Skeleton: not null, IsRunning: true } actor) return;
        provider.NextButton.Object.Active = false;
        _activeEntry = actor.Queue(0, Falling);
        _activeEntry.Ended.Add(() =>
        {
            if (provider.IsLeaving) return;
            provider.NextButton.Object.Active = true;
            actor.Play(0, Waiting, loop: true);
            provider.Object.Show(Car, true);
            provider.Object.Find<Image>(Car)?.Tint = Color.White;
        });
    }
}
