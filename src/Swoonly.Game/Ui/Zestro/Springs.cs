namespace Swoonly.Game;

/// <summary>Springs of a single number.</summary>
public abstract class SpringNumber : Spring
{
    public override bool Complete => IsResting;

    public void SetGoal(float target, bool resetVelocity) => Aim(new(target, 0), resetVelocity ? Vector2.Zero : null);
    public void SetGoal(float target, float initialVelocity) => Aim(new(target, 0), new(initialVelocity, 0));

    private protected override bool IsAtRest(Vector2 value, Vector2 velocity) => Math.Abs(velocity.X) <= 0.01f && Math.Abs(value.X - Goal.X) <= 0.01f;

    private protected override float ProgressAt(Vector2 value, Vector2 start)
    {
        var left = (value.X - Goal.X) / (start.X - Goal.X);
        return left < 0 ? 1 : 1 - Math.Min(left, 1);
    }
}

/// <summary>A free number; its owner reads it and applies it.</summary>
public sealed class SpringFloat : SpringNumber
{
    public float Value { get; set; }

    private protected override Vector2 Current { get => new(Value, 0); set => Value = value.X; }
}

/// <summary>Fades the group of its object.</summary>
public sealed class SpringCanvasGroupAlpha : SpringNumber
{
    Group? _canvasGroup;

    Group CanvasGroup => _canvasGroup ??= Object.Get<Group>() ?? Object.Add<Group>();

    public float Value { get => CanvasGroup.Alpha; set => CanvasGroup.Alpha = value; }

    private protected override Vector2 Current { get => new(Value, 0); set => Value = value.X; }
}

public sealed class SpringPosition : Spring
{
    public enum Target { Local, World, Anchor }

    Target _usingPosition;
    float _accumulator;

    /// <summary>Steps a second; 0 or less: one a frame.</summary>
    public int FrameRate { get; set; }

    public void SetGoal(Vector2 target, Target usingPosition, bool resetVelocity)
    {
        _usingPosition = usingPosition;
        Aim(target, resetVelocity ? Vector2.Zero : null);
    }

    public void SetGoal(Vector2 target, Vector2 initialVelocity, Target usingPosition)
    {
        _usingPosition = usingPosition;
        Aim(target, initialVelocity);
    }

    /// <summary>A push that springs back to the old goal.</summary>
    public void SetVelocity(Vector2 initialVelocity, Target usingPosition)
    {
        _usingPosition = usingPosition;
        Kick(initialVelocity);
    }

    protected override void OnCreated() => RestHere();

    private protected override Vector2 Current
    {
        get => _usingPosition switch { Target.World => Object.WorldPosition, Target.Anchor => Object.At, _ => Object.Position };
        set
        {
            switch (_usingPosition)
            {
                case Target.World: Object.WorldPosition = value; break;
                case Target.Anchor: Object.At = value; break;
                default: Object.Position = value; break;
            }
        }
    }

    private protected override float? StepTime(float frame)
    {
        if (FrameRate <= 0) return frame;
        _accumulator += frame;
        if (_accumulator < 1f / FrameRate) return null;
        _accumulator -= 1f / FrameRate;
        return 1f / FrameRate;
    }

    private protected override bool IsAtRest(Vector2 value, Vector2 velocity) => Vector2.DistanceSquared(value, Goal) <= 0.0001f && velocity.LengthSquared() <= 0.0002f;
    private protected override float ProgressAt(Vector2 value, Vector2 start) => SquareProgress(value, start);
}

public sealed class SpringScale : Spring
{
    public void SetGoal(Vector2 target, bool resetVelocity) => Aim(target, resetVelocity ? Vector2.Zero : null);
    public void SetGoal(Vector2 target, Vector2 initialVelocity) => Aim(target, initialVelocity);
    public void SetVelocity(Vector2 initialVelocity) => Kick(initialVelocity);

    private protected override Vector2 Current { get => Object.Scale; set => Object.Scale = value; }
    private protected override bool IsAtRest(Vector2 value, Vector2 velocity) => Vector2.DistanceSquared(value, Goal) <= 0.01f && velocity.LengthSquared() <= 0.02f;
    private protected override float ProgressAt(Vector2 value, Vector2 start) => SquareProgress(value, start);
}

/// <summary>Turns its object the short way round.</summary>
public sealed class SpringRotation : Spring
{
    /// <summary>In a flat world only the last one is seen.</summary>
    public enum Axis { X, Y, Z }

    readonly float[] hidden = new float[2];
    Axis _rotationAxis = Axis.Z;

    /// <summary>Rests only when it is ten times closer.</summary>
    public bool HighPrecision { get; set; }

    /// <summary>Degrees from −180 to 180.</summary>
    public float Rotation
    {
        get => Wrap(_rotationAxis == Axis.Z ? Object.WorldRotation : hidden[(int)_rotationAxis]);
        set
        {
            if (_rotationAxis == Axis.Z) Object.WorldRotation = value;
            else hidden[(int)_rotationAxis] = value;
        }
    }

    public void SetGoal(float target, Axis axis, bool resetVelocity)
    {
        _rotationAxis = axis;
        Aim(new(Wrap(target), 0), resetVelocity ? Vector2.Zero : null);
    }

    public void SetVelocity(float initialVelocity, Axis axis)
    {
        _rotationAxis = axis;
        Kick(new(initialVelocity, 0));
    }

    protected override void OnCreated() => RestHere();

    private protected override Vector2 Current { get => new(Rotation, 0); set => Rotation = value.X; }
    private protected override Vector2 Distance(Vector2 from, Vector2 to) => new(Wrap(to.X - from.X), 0);
    private protected override bool StopsAtRest => true;
    private protected override bool HasPassed(Vector2 value) => false;

    private protected override bool IsAtRest(Vector2 value, Vector2 velocity)
    {
        var precision = HighPrecision ? 0.001f : 0.01f;
        return Math.Abs(velocity.X) <= 2 * precision && Math.Abs(Wrap(Goal.X - value.X)) <= precision;
    }

    private protected override float ProgressAt(Vector2 value, Vector2 start) => SquareProgress(value, start);

    static float Wrap(float angle)
    {
        angle = Math.Clamp(angle - MathF.Floor(angle / 360) * 360, 0, 360);
        return angle > 180 ? angle - 360 : angle;
    }
}
