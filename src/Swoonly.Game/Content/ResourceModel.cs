namespace Swoonly.Game;

/// <summary>A named quantity the game counts: money, diamonds, the twelve skills, and what requirements refer to.</summary>
public sealed class ResourceModel : LocalizedModel
{
    public ResourceModel(string[] csv)
    {
        if (csv.Length != 5)
        {
            Log.Error($"{Universe.PlaceOf(csv)}{csv[0]} did not load correctly.");
            return;
        }
        Name = csv[0];
        NameToLower = Name.ToLowerInvariant();
        Id = csv.Short(1);
        Singular = new(csv[2]);
        Plural = new(csv[3]);
        SpriteKey = csv[4];
    }

    public short Id { get; set; }
    public string Name { get; set; } = "";
    public string NameToLower { get; set; } = "";
    public string SpriteKey { get; set; } = "";
}
