namespace Swoonly.Game;

/// <summary>How the game's name of a line becomes the name of its recording.</summary>
static class VoiceLine
{
    /// <summary>Mallory's recordings carry the columns of an older script.</summary>
    static readonly (string Now, string Recorded)[] MallorysColumns = [("_I", "_B"), ("_J", "_C"), ("_K", "_F"), ("_L", "_G")];

    /// <returns>Null for what names no line.</returns>
    public static string? Parse(string id, Voiceover.BundleType bundle)
    {
        var cut = id.IndexOf('_');
        if (cut < 0) return null;
        var speaker = id[..cut];
        if (!Universe.PES)
        {
            // She quotes her.
            if (id == "iro_108" && Girls.CurrentGirl?.GirlName == Balance.GirlName.Dadive) id = "dadive_108";
            else if (id.StartsWith("darkone", StringComparison.Ordinal)) id = id.Replace("darkone", "darkdoz", StringComparison.Ordinal);
        }
        else if (bundle != Voiceover.BundleType.Tutorial) id = id[(cut + 1)..];
        else if (id.StartsWith("dorov_", StringComparison.Ordinal)) id = id[6..].PadLeft(3, '0');
        return speaker == "mallory" && id.StartsWith("mallory_", StringComparison.Ordinal) ? Mallorys(id) : id;
    }

    /// <summary>What stands behind the speaker.</summary>
    public static string Short(string name) => name[(name.IndexOf('_') + 1)..];

    static string Mallorys(string id)
    {
        const int name = 8;
        var last = id.LastIndexOf('_');
        if (last <= name || !int.TryParse(id[name..last], out var number)) return id;
        id = (number + 1).ToString("#00000", CultureInfo.InvariantCulture) + id[last..];
        foreach (var (now, recorded) in MallorysColumns)
            if (id.EndsWith(now, StringComparison.Ordinal)) return id[..^now.Length] + recorded;
        return id;
    }
}
