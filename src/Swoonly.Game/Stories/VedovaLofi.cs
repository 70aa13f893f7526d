namespace Swoonly.Game;

/// <summary>Vedova studies: she breathes, and now and then she writes, nods along or turns a page.</summary>
public sealed class VedovaLofi : Component
{
    const string Breathing = "Breathe 2";
    const string Nodding = "Head Bobs";
    const float Calm = 0.7f;
    const float Fade = 0.5f;
    const int Body = 0;
    const int Overlay = 2;

    static readonly string[] _animationNames = ["Arm Writes 1 Slowed", "Arm Writes 2 Slowed", Nodding, "Reading Page"];

    float _animationLength;
    int _currentAnimationIndex;

    protected override void OnEnabled()
    {
        _currentAnimationIndex = Chance.Range(0, _animationNames.Length);
        _animationLength = 0;
        Breathe();
    }

    protected override void OnFrame()
    {
        if (Object.Get<Figure>() is not { Skeleton: not null } figure) return;
        if (_animationLength <= 0)
        {
            _animationLength = Chance.Range(15, 40);
            var next = _animationNames[_currentAnimationIndex];
            figure.Play(Overlay, next, loop: next == Nodding);
            figure.Stop(Body, Fade);
            _currentAnimationIndex = (_currentAnimationIndex + 1) % _animationNames.Length;
            return;
        }
        if (figure.On(Overlay) is { Loops: false, Done: true })
        {
            figure.Stop(Overlay);
            Breathe();
        }
        _animationLength -= Time.Delta;
    }

    void Breathe()
    {
        if (Object.Get<Figure>() is { Skeleton: not null } figure) figure.Play(Body, Breathing, loop: true).Speed = Calm;
    }
}
