namespace Swoonly.Game;

/// <summary>A phone contact and her chat: a chain of messages, pictures and replies, each with the time it takes to arrive.</summary>
public sealed partial class PhoneModel
{
    internal const short Vedova = 1;
    internal const short Riraz = 4;
    internal const short Honey = 9;
    internal const short Nova = 13;
    internal const short Renee = 16;
    internal const short Brie = 35;
    internal const short Mallory = 43;
    internal const short Zerad = 46;

    /// <summary>Contacts whom one can also meet.</summary>
    static readonly Dictionary<short, Balance.GirlName> Girls = new()
    {
        [1] = Balance.GirlName.Vedova, [2] = Balance.GirlName.Dorov, [3] = Balance.GirlName.Generica, [4] = Balance.GirlName.Riraz, [5] = Balance.GirlName.Sofia,
        [6] = Balance.GirlName.Caitlin, [7] = Balance.GirlName.Ruri, [8] = Balance.GirlName.MissDesiree, [9] = Balance.GirlName.Honey, [10] = Balance.GirlName.Sawyer,
        [11] = Balance.GirlName.Lake, [12] = Balance.GirlName.Willow, [13] = Balance.GirlName.Nova, [15] = Balance.GirlName.Babybelle, [16] = Balance.GirlName.Renee,
        [19] = Balance.GirlName.Amelia, [21] = Balance.GirlName.DarkOne, [22] = Balance.GirlName.VEzara, [23] = Balance.GirlName.Dadive, [24] = Balance.GirlName.Doz,
        [25] = Balance.GirlName.Quill, [26] = Balance.GirlName.Elle, [27] = Balance.GirlName.Iro, [28] = Balance.GirlName.Bonnibel, [29] = Balance.GirlName.Fumi,
        [30] = Balance.GirlName.Bearverly, [31] = Balance.GirlName.Rudi, [32] = Balance.GirlName.Alpha, [33] = Balance.GirlName.Pamu, [34] = Balance.GirlName.Luna,
        [35] = Balance.GirlName.Brie, [36] = Balance.GirlName.Eva, [37] = Balance.GirlName.Karma, [38] = Balance.GirlName.Sutra, [39] = Balance.GirlName.Zovir,
        [40] = Balance.GirlName.Revuvi, [41] = Balance.GirlName.Vaviduvev, [42] = Balance.GirlName.Suzu, [43] = Balance.GirlName.Mallory, [44] = Balance.GirlName.Didad,
        [45] = Balance.GirlName.Dodizez, [46] = Balance.GirlName.Zerad,
    };

    /// <summary>Contacts whose sheet is not named like their bundle.</summary>
    static readonly Dictionary<short, string> Stems = new()
    {
        [8] = "Desiree", [16] = "Renee", [20] = "DrFumi", [21] = "TheDarkOne", [22] = "RUravizuru_PF", [23] = "Dadive_PF", [24] = "Doz_PF", [25] = "Quill_PF", [26] = "Elle_PF", [27] = "Iro_PF",
        [28] = "Bonnibel_PF", [29] = "Fumi_PF", [30] = "Bearverly_PF", [31] = "Rudi_PF", [32] = "Alpha_PF", [33] = "Pamu_PF", [34] = "Luna_PF", [35] = "Brie_PF", [36] = "Eva_PF", [37] = "Karma_PF",
        [38] = "Sutra_PF", [39] = "Zovir_PF", [40] = "Revuvi_PF", [41] = "Vaviduvev_PF", [42] = "Suzu_PF", [43] = "Mallory_PF", [44] = "Didad_PF", [45] = "Dodizez_PF", [46] = "Zerada_PF",
    };

    public PhoneModel(Bundle gamedata, string[] csv)
    {
        if (csv.Length < 6 || csv[4] == "Locked" || csv[5] == "Locked" || csv[2].Length == 0) return;
        Name = csv[1];
        AssetBundle = csv[2];
        if (!csv[3].IsNullOrWhiteSpace()) VoiceoverVolume = csv.Float(3);
        DatePref = new CachedPlayerPref($"C{csv[0]}D");
        PathPref = new PhonePathPref(this, csv[0]);
        PhoneCallAssetBundle = $"{AssetBundle}/audio_pf";
        HasPhoneCall = GameState.AssetManager?.IsInManifest(PhoneCallAssetBundle) ?? false;
        Id = csv.Short(0);
        var sheet = gamedata.Load<string>(GetTranslationId(AssetBundle, Id));
        if (sheet == null) Log.Error($"There was no text sheet for {Name}");
        else new PhoneScriptReader(this).Read(Universe.FromCsv(sheet));
    }

    /// <summary>When the chat was last stored.</summary>
    public CachedPlayerPref DatePref { get; } = null!;

    /// <summary>The same as a date. One that lies ahead was stored while the clock was wrong: the wait begins now, not when that day comes.</summary>
    public DateTime WhenStored()
    {
        var stored = SavedDate.FromBinary(DatePref.GetLong(0));
        if (stored <= Time.UtcNow) return stored;
        DatePref.SetLong(Time.UtcNow.ToBinary());
        GameState.currentState?.QueueSave();
        return Time.UtcNow;
    }

    public PhonePathPref PathPref { get; } = null!;
    public List<PhoneMessage> Messages { get; } = [];
    public short Id { get; }
    public bool HasPhoneCall { get; }

    /// <summary>The voice in which she calls; null when she only writes.</summary>
    internal Balance.GirlName? Voice => Id switch { Nova => Balance.GirlName.NovaPF, Renee => Balance.GirlName.ReneePF, Mallory => Balance.GirlName.MalloryPF, _ => null };

    public float VoiceoverVolume { get; }
    public string AssetBundle { get; } = "";
    public string PhoneCallAssetBundle { get; } = "";
    public string Name { get; } = "";
    public PhoneMessage? FirstMessage => Messages.Count > 0 ? Messages[0] : null;
    public int MessageCount => Messages.Count;

    /// <summary>Pictures that get a place in her gallery.</summary>
    public int SpriteCount { get; internal set; }

    public static bool StartsWithSprite(string s) => s.Length > 6 && s.StartsWith("Sprite", StringComparison.Ordinal);
    public static bool StartsWithHidden(string s) => s.Length > 6 && s.StartsWith("Hidden", StringComparison.Ordinal);

    /// <summary>Unknown for somebody who only writes.</summary>
    internal static Balance.GirlName GirlOf(short contact) => Girls.GetValueOrDefault(contact, Balance.GirlName.Unknown);

    /// <summary>Honey travels in time, and the player tells her in which year he reads her.</summary>
    string InThisYear(string reply) => Id == Honey ? reply.Replace("20XX", Time.UtcNow.Year.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal) : reply;

    internal static string GetTranslationId(string girlName, short id) => Stems.GetValueOrDefault(id, girlName);
}
