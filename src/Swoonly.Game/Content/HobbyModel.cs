namespace Swoonly.Game;

/// <summary>A hobby raises one skill; the skill's index is the hobby's id − 1.</summary>
public sealed class HobbyModel
{
    internal HobbyModel() { }

    public HobbyModel(Universe.UniverseData universe, string[] csv)
    {
        if (!csv.HasColumns(7, nameColumn: 1)) return;
        if (!universe.StringToResource.TryGetValue(csv[1], out var resource))
        {
            Log.Error($"{Universe.PlaceOf(csv)}Resource {csv[1]} does not exist in the resource table.");
            return;
        }
        Resource = resource;
        InitialTime = csv.Double(2);
        IncreasePerLevel = csv.Double(3);
        SpriteKey = csv[4];
        Name = csv[5];
        TimeBlocks = csv.Int(6);
        if (csv.Length > 7) LocalizationId = csv.Short(7);
        Id = csv.Short(0);
    }

    public short Id { get; set; }
    public string Name { get; set; } = "";
    public ResourceModel Resource { get; set; } = null!;

    /// <summary>Seconds of the first level.</summary>
    public double InitialTime { get; set; }

    /// <summary>How much longer every further level takes, as a factor.</summary>
    public double IncreasePerLevel { get; set; }
    public string SpriteKey { get; set; } = "";
    public int TimeBlocks { get; set; }
    public short LocalizationId { get; set; }
}
