namespace Swoonly.Game;

/// <summary>A gift. Some girls call it by another name or see another picture.</summary>
public sealed class GiftModel
{
    /// <summary>As gifts are sold. Any other quantity costs like one.</summary>
    internal static readonly int[] Quantities = [1, 5, 10, 25, 50, 100, 1000, 10000, 100000, 1000000];

    readonly string _defaultSpriteKey = "";
    readonly LocalizedModel _defaultNames = new();
    readonly Dictionary<Balance.GirlName, LocalizedModel>? _overrideNames;
    readonly Dictionary<Balance.GirlName, string>? _overrideSpriteKeys;
    readonly Dictionary<Balance.GirlName, Sprite>? _overrideSprites;
    Sprite? _defaultSprite;

    public GiftModel(string[] csv, string[] header)
    {
        if (!csv.HasColumns(10)) return;
        Name = csv[0];
        _defaultNames = new(new(csv[2]), new(csv[3]));
        _defaultSpriteKey = csv[4];
        Price = csv.Long(5);
        Hearts = csv.Long(6);
        DiamondCategory = csv.Int(7);
        Legacy = csv.Flag(8);
        OnlyWhenRequired = csv.Flag(9);
        if (Has(10, "LocalizationId")) LocalizationId = csv.Short(10);
        else if (Has(10, "OverrideNameFor") && Has(11, "OverrideNameSingular") && Has(12, "OverrideNamePlural"))
        {
            _overrideNames = Overrides(csv[10], [csv[11], csv[12]], "names")?.ToDictionary(static o => o.Girl, static o => new LocalizedModel(new(o.Values[0]), new(o.Values[1])));
            if (Has(13, "OverrideSpriteFor") && Has(14, "OverrideSpriteKey"))
                _overrideSpriteKeys = Overrides(csv[13], [csv[14]], "sprite keys")?.ToDictionary(static o => o.Girl, static o => o.Values[0]);
            if (_overrideSpriteKeys != null) _overrideSprites = [];
        }
        Id = csv.Short(1);

        bool Has(int column, string title) => csv.Length > column && header.Length > column && header[column] == title;
    }

    public short Id { get; set; }
    public string Name { get; set; } = "";
    public long Price { get; set; }

    /// <summary>Diamonds for one; larger quantities cost a multiple.</summary>
    public int DiamondCategory { get; set; }
    public bool Legacy { get; set; }
    public bool OnlyWhenRequired { get; set; }
    public short LocalizationId { get; set; }
    public long Hearts { get; set; }

    public LocalizedModel GetName() => _defaultNames;
    public LocalizedModel GetName(Balance.GirlName girlName) => _overrideNames?.GetValueOrDefault(girlName) ?? _defaultNames;
    public bool HasOverrideNames(Balance.GirlName girlName) => _overrideNames?.ContainsKey(girlName) ?? false;

    public Sprite? GetSprite() => _defaultSprite;
    public Sprite? GetSprite(Balance.GirlName girlName) => _overrideSprites?.GetValueOrDefault(girlName) ?? _defaultSprite;
    public string GetDefaultSpriteKey() => _defaultSpriteKey;
    public Dictionary<Balance.GirlName, string>? GetOverrideSpriteKeys() => _overrideSpriteKeys;
    public void SetSprite(Sprite? sprite) => _defaultSprite = sprite;

    public void SetSprite(Balance.GirlName girlName, Sprite sprite)
    {
        if (_overrideSprites == null) Log.Warning("Attempting to set override sprite with no override sprite data");
        else _overrideSprites[girlName] = sprite;
    }

    public long GetHearts(Balance.GirlName girl) => (girl, Id) switch
    {
        // She is made of metal: fruit rusts her, and a magnet is no joke.
        (Balance.GirlName.Dodizez, 5 or 8) => -Hearts,
        (Balance.GirlName.Mallory, 24) => 2835000000000000000,
        _ => Hearts,
    };

    public int GetGiftDiamondCost(int quantity) => DiamondCategory * Math.Max(1, Array.IndexOf(Quantities, quantity) + 1);

    static List<(Balance.GirlName Girl, string[] Values)>? Overrides(string girls, string[] lists, string what)
    {
        var names = girls.Split(',');
        var values = Array.ConvertAll(lists, static l => l.Split(','));
        if (values.Any(v => v.Length != names.Length))
        {
            Log.Error($"{Universe.PlaceOf([])}Error parsing gift CSV: Incorrect number of override {what}");
            return null;
        }
        if (names is [var only] && only.IsNullOrWhiteSpace()) return null;
        return [.. names.Select((name, i) => (Utilities.GirlFromString(name), Array.ConvertAll(values, v => v[i])))];
    }
}
