using System.Diagnostics.CodeAnalysis;

namespace Swoonly.Engine;

/// <summary>What was destroyed is as good as null: one question for both.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? o) => o is { Exists: true };
    public static bool IsAlive([NotNullWhen(true)] this Component? c) => c is { Exists: true } && c.Object.Exists;
}
