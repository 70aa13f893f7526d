namespace Swoonly.Engine;

/// <summary>Marks an object that thrown things can hit.</summary>
public sealed class HitArea : Component
{
    protected override void OnEnabled() => Host.Current.HitAreas.Add(this);

    protected override void OnDisabled() => Host.Current.HitAreas.Remove(this);
}
