namespace Swoonly.Engine;

/// <summary>All that one scene file describes.</summary>
sealed record ScenePlan(List<ObjectPlan> Roots)
{
    public int Count => Roots.Sum(static r => r.Count);
}
