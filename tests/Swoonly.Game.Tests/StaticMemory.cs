using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Swoonly.Game.Tests;

/// <summary>What the game's classes remember beside the scene, by the names of their fields. Scenes come and go; these stay until somebody clears them.</summary>
static class StaticMemory
{
    const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Right to be different after a fresh start, by how their names begin.</summary>
    static readonly string[] OfTheRun =
    [
        // How long it has lasted, whom it has spoken to, and what it still has to say.
        "AnalyticsManager.", "KorvaneClient.", "Notifications.", "Turn.lastTouch", "GameState.seconds", "StarterPack.<EndTime>", "Utilities.",
        // What this computer knows of whoever plays on it.
        "EventDataResolver.",
        // Money grows by itself.
        "PlayerResources.s_cash", "PlayerResources._totalIncome", "FreeTime.s_lastFreeTime",
        // What was read, asked or built before, and is the same for every game.
        "PlayerPrefs.", "Translations.", "NumberFormatter.", "Balance.", "Universe.", "KorvaneIntegration._cache", "KorvaneIntegration._korvaneItems", "TaskManager._cachedGirlRewards", "Album.", "MainButton.",
    ];

    public static Dictionary<string, string> Now =>
        (from type in typeof(Run).Assembly.GetTypes()
         where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
         from kept in type.GetFields(Static)
         where !kept.IsLiteral
         let name = $"{type.Name}.{kept.Name}"
         where !Array.Exists(OfTheRun, name.StartsWith)
         let text = Describe(kept.GetValue(null))
         where text != null
         select (name, text)).ToDictionary(static f => "memory/" + f.name, static f => f.text!);

    /// <returns>Null for what is no plain value.</returns>
    static string? Describe(object? value) => value switch
    {
        null => "nothing",
        string or IFormattable or bool => Convert.ToString(value, CultureInfo.InvariantCulture),
        AutoResizeBitArray bits => bits.ToBase64(),
        IDictionary map => Describe(map.Keys),
        IEnumerable all => string.Join(' ', all.Cast<object?>().Select(Describe).Order(StringComparer.Ordinal)),
        _ when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(ReactiveProperty<>) => Describe(type.GetProperty("Value")!.GetValue(value)),
        _ => null,
    };
}
