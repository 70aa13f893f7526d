namespace Swoonly.Game.Tests;

public sealed class SaveOwnerTests
{
    /// <summary>Two that write the same key soon disagree about what it means, and about what else has to change with it.</summary>
    [Fact]
    public void Each_key_of_the_save_is_written_by_one_class()
    {
        var writers = (from call in CodeReading.Game.Calls
                       where call.To.DeclaringType == typeof(PlayerPrefs) && (call.To.Name.StartsWith("Set", StringComparison.Ordinal) || call.To.Name == nameof(PlayerPrefs.DeleteKey))
                       from key in call.Arguments[0].Split('|')
                       // The others are known only in the running game.
                       where key is [var first, ..] && char.IsLetter(first)
                       group Outermost(call.From.DeclaringType!).Name by key).ToList();
        Assert.Contains(writers, static key => key.Key == "GameStateMoney");
        Assert.Empty(writers.Where(static key => key.Distinct().Count() > 1).Select(static key => $"{key.Key}: {string.Join(", ", key.Distinct())}"));
    }

    /// <summary>Routines and lambdas are classes within the one that has them.</summary>
    static Type Outermost(Type type) => type.DeclaringType is { } around ? Outermost(around) : type;
}
