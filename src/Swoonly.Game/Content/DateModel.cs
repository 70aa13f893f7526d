namespace Swoonly.Game;

public sealed class DateModel : LocalizedModel
{
    public DateModel(string[] csv)
    {
        if (!csv.HasColumns(11)) return;
        Name = csv[0];
        DateType = csv.Member<Requirement.DateType>(0);
        Singular = new(csv[2]);
        Plural = new(csv[3]);
        SpriteKey = csv[4];
        Price = csv.Long(5);
        Hearts = csv.Long(6);
        TimeBlocks = csv.Int(7);
        Time = csv.Double(8);
        DiamondCost = csv.Int(9);
        IconSpriteKey = csv[10];
        Id = csv.Short(1);
    }

    public int TimeBlocks { get; set; }
    public long Price { get; set; }
    public int DiamondCost { get; set; }
    public long Hearts { get; set; }

    /// <summary>Seconds of game time.</summary>
    public double Time { get; set; }
    public short Id { get; set; }
    public string Name { get; set; } = "";
    public string SpriteKey { get; set; } = "";
    public string IconSpriteKey { get; set; } = "";
    public string Phrase => Plural?.English ?? "";
    public Requirement.DateType DateType { get; set; }

    // Filled in when the pictures of the dates are loaded.
    public Sprite? Sprite1 { get; set; }
    public Sprite? Sprite2 { get; set; }
    public Sprite? Icon { get; set; }
}
