namespace Swoonly.Game;

public sealed class OutfitModel : LocalizedModel
{
    /// <summary>What is marked NSFW is never offered.</summary>
    public enum Availability { TRUE, FALSE, NSFW }

    public OutfitModel(string[] csv)
    {
        if (!csv.HasColumns(8)) return;
        Name = csv[0];
        OutfitType = csv.Member<Requirement.OutfitType>(0);
        Singular = new(csv[2]);
        SpriteKey = csv[3];
        Price = csv.Double(4);
        Available = Row.Member<Availability>(csv[5].ToUpperInvariant()) ?? throw new SheetException($"\"{csv[5]}\" of {Name} is no availability");
        AssetName = csv[6];
        Group = csv[7];
        Id = csv.Short(1);
    }

    public short Id { get; set; }
    public string Name { get; set; } = "";
    public string SpriteKey { get; set; } = "";
    public double Price { get; set; }
    public Availability Available { get; set; }
    public string AssetName { get; set; } = "";

    /// <summary>A girl wears the outfits of the groups that her profile lists.</summary>
    public string Group { get; set; } = "";
    public Requirement.OutfitType OutfitType { get; set; }
    public Sprite? Sprite { get; set; }
}
