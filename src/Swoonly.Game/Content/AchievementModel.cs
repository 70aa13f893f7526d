namespace Swoonly.Game;

public sealed class AchievementModel
{
    /// <summary>What an achievement measures.</summary>
    public enum AchievementType { SoftCurrency, Special, Hobby, Hobby2, JobLevel, GirlLevel }

    public AchievementModel(string[] csv)
    {
        if (!csv.HasColumns(12, nameColumn: 1)) return;
        Name = csv[1];
        Description = csv[2];
        Notification = csv[3];
        Requirement = csv.Member<AchievementType>(4);
        Target = ReadTarget(csv[5]);
        if (Target == -1) Log.Warning($"Could not find target {csv[5]} for achievement type {csv[4]}");
        if (Requirement != AchievementType.Special) Value = csv.Double(6);
        ValueString = csv[6];
        Reward = csv.Int(7);
        SpriteKey = csv[8];
        Category = csv[9];
        Localization = csv[10].Length == 0 ? 0 : csv.Int(10);
        CategoryId = csv.Int(11);
        Id = csv.Short(0);
        // The first row of a category fixes its place, and with it the place of its mask in every save.
        if (!Achievements.Categories.Contains(Category)) Achievements.Categories.Add(Category, new(Category, CategoryId));
    }

    public short Id { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Notification { get; set; } = "";
    public AchievementType Requirement { get; set; }

    /// <summary>A job, girl, skill or resource.</summary>
    public short Target { get; set; }

    /// <summary>Whose level is meant, of those that measure one.</summary>
    public Balance.GirlName Girl => (Balance.GirlName)(Target - 1);
    public string Category { get; set; } = "";
    public double Value { get; set; }
    public string ValueString { get; set; } = "";

    /// <summary>Diamonds.</summary>
    public int Reward { get; set; }
    public string SpriteKey { get; set; } = "";
    public Sprite? Sprite { get; set; }
    public int Localization { get; set; }
    public int CategoryId { get; set; }

    short ReadTarget(string cell)
    {
        if (short.TryParse(cell, out var number) && number != 0) return number;
        if (Requirement != AchievementType.SoftCurrency) return 0;
        var name = cell.ToLowerInvariant() is var lower && lower == "totalincome" ? "totalmoney" : lower;
        return Universe.Resources.Values.LastOrDefault(r => r.NameToLower == name)?.Id ?? 0;
    }
}
