namespace Swoonly.Game;

/// <summary>
/// Springs whose owner keeps position and velocity. They step in milliseconds, so that they feel alike at every frame rate.
/// </summary>
public static partial class ZestroEasings
{
    public static float SpringFixed(float position, float final, ref float velocity, float tension, float mass, float friction)
    {
        Step(Milliseconds(Time.FixedStep), ref position, final, ref velocity, tension, mass, friction);
        return IsAtRest(position, final, velocity) ? final : position;
    }

    /// <summary>Moves at least by one millisecond, however short the frame was.</summary>
    public static float Spring(float position, float final, ref float velocity, float tension, float mass, float friction)
    {
        Step(Math.Max(1, Milliseconds(Time.Delta)), ref position, final, ref velocity, tension, mass, friction);
        return IsAtRest(position, final, velocity) ? final : position;
    }

    public static Vector2 Spring(Vector2 position, Vector2 final, ref Vector2 velocity, float tension, float mass, float friction)
    {
        var wide = new Vector4(velocity, 0, 0);
        var moved = Step(new Vector4(position, 0, 0), new Vector4(final, 0, 0), ref wide, tension, mass, friction);
        velocity = new Vector2(wide.X, wide.Y);
        return Vector4.DistanceSquared(new Vector4(final, 0, 0), moved) <= 5 && wide.LengthSquared() <= 10 ? final : new Vector2(moved.X, moved.Y);
    }

    public static Vector3 Spring(Vector3 position, Vector3 final, ref Vector3 velocity, float tension, float mass, float friction)
    {
        var wide = new Vector4(velocity, 0);
        var moved = Step(new Vector4(position, 0), new Vector4(final, 0), ref wide, tension, mass, friction);
        velocity = new Vector3(wide.X, wide.Y, wide.Z);
        return Vector4.DistanceSquared(new Vector4(final, 0), moved) <= 0.001f && wide.LengthSquared() <= 0.002f ? final : new Vector3(moved.X, moved.Y, moved.Z);
    }

    public static Vector4 Spring(Vector4 position, Vector4 final, ref Vector4 velocity, float tension, float mass, float friction)
    {
        var moved = Step(position, final, ref velocity, tension, mass, friction);
        return Vector4.DistanceSquared(final, moved) <= 0.05f && velocity.LengthSquared() <= 0.1f ? final : moved;
    }

    static int Milliseconds(float seconds) => float.IsFinite(seconds) ? (int)MathF.Floor(seconds * 1000) : 0;

    static bool IsAtRest(float position, float final, float velocity) => Math.Abs(velocity) <= 0.1f && Math.Abs(final - position) <= 0.05f;

    static void Step(int count, ref float position, float final, ref float velocity, float tension, float mass, float friction)
    {
        for (var i = 0; i < count; i++)
        {
            velocity += (velocity * -friction - (position - final) * tension) / mass / 1000;
            position += velocity / 1000;
        }
    }

    static Vector4 Step(Vector4 position, Vector4 final, ref Vector4 velocity, float tension, float mass, float friction)
    {
        for (var i = Milliseconds(Time.Delta); i > 0; i--)
        {
            velocity += (velocity * -friction - (position - final) * tension) / mass / 1000;
            position += velocity / 1000;
        }
        return position;
    }
}
