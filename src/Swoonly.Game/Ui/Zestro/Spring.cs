namespace Swoonly.Game;

/// <summary>
/// Moves one property of its object towards a goal like a spring. The goal may change at any moment without a jump in speed.
/// </summary>
public abstract class Spring : Component
{
    Vector2 _velocity;
    Vector2 _startValue;

    public float Tension { get; set; } = 120;
    public float Friction { get; set; } = 20;
    public float Mass { get; set; } = 1;

    /// <summary>Also ends as soon as the goal is reached or passed.</summary>
    public bool Clamp { get; set; }

    public bool UseUnscaledTime { get; set; }

    /// <summary>Hears the progress in every frame of a movement.</summary>
    public Action<float> OnUpdate { get; set; } = static _ => { };

    /// <summary>Called once, at the next arrival.</summary>
    public Action Then { get; set; } = static () => { };

    public float Progress { get; private set; } = 1;
    public virtual bool Complete => Progress >= 1;

    private protected Vector2 Goal { get; private set; }
    private protected bool IsResting { get; private set; } = true;

    /// <summary>The property as it is now; others may have changed it.</summary>
    private protected abstract Vector2 Current { get; set; }

    private protected abstract bool IsAtRest(Vector2 value, Vector2 velocity);
    private protected abstract float ProgressAt(Vector2 value, Vector2 start);
    private protected virtual Vector2 Distance(Vector2 from, Vector2 to) => to - from;
    private protected virtual bool StopsAtRest => false;

    /// <returns>The seconds to step, 0 for none in this frame.</returns>
    private protected virtual float? StepTime(float frame) => frame;

    private protected void Aim(Vector2 goal, Vector2? velocity)
    {
        Progress = 0;
        Goal = goal;
        _startValue = Current;
        _velocity = velocity ?? _velocity;
        IsResting = false;
    }

    private protected void Kick(Vector2 velocity)
    {
        Progress = 0;
        _velocity = velocity;
        IsResting = false;
    }

    private protected void RestHere() => Goal = _startValue = Current;

    /// <summary>Puts the value on its goal; <see cref="Then"/> stays pending.</summary>
    public void ForceComplete()
    {
        Current = Goal;
        _velocity = Vector2.Zero;
        Progress = 1;
        IsResting = true;
    }

    protected override void OnFrame()
    {
        if (IsResting) return;
        if (StepTime(UseUnscaledTime ? Time.RealDelta : Time.Delta) is not { } seconds) return;

        var value = Current;
        for (var i = (int)MathF.Floor(seconds * 1000); i > 0; i--)
        {
            _velocity += (Tension * Distance(value, Goal) - Friction * _velocity) / Mass / 1000;
            value += _velocity / 1000;
        }
        IsResting = (Clamp && HasPassed(value)) || IsAtRest(value, _velocity);
        if (IsResting && StopsAtRest) _velocity = Vector2.Zero;
        Progress = IsResting ? 1 : ProgressAt(value, _startValue);
        OnUpdate(Progress);
        Current = IsResting ? Goal : value;
        if (!IsResting) return;
        Then();
        Then = static () => { };
    }

    private protected virtual bool HasPassed(Vector2 value) => Passed(value.X, _startValue.X, Goal.X) && Passed(value.Y, _startValue.Y, Goal.Y);

    static bool Passed(float value, float start, float goal) => start < goal ? value >= goal : value <= goal;

    private protected float SquareProgress(Vector2 value, Vector2 start) =>
        0.99f - Math.Min(1, Distance(value, Goal).LengthSquared() / Distance(start, Goal).LengthSquared());
}
