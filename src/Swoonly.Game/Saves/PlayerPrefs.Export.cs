using System.Text;

namespace Swoonly.Game;

public static partial class PlayerPrefs
{
    /// <summary>Starts of keys that the export text writes once for many entries. Part of the format: a start that begins another one comes first and wins.</summary>
    static readonly string[] validPrefixes =
    [
        "JobFAST FOOD", "JobRESTAURANT", "JobLIFEGUARD", "JobCLEANING", "JobART", "JobMOVIES", "JobWIZARD", "JobSLAYING", "JobCASINO", "JobCOMPUTERS", "JobZOO", "JobHUNTING", "JobSPORTS", "JobLEGAL", "JobLOVE", "JobSPACE",
        "HobbySuave", "HobbyFunny", "HobbyBuff", "HobbyTechSavvy", "HobbyTenderness", "HobbyMotivation", "HobbyWisdom", "HobbyBadass", "HobbySmart", "HobbyAngst", "HobbyMysterious", "HobbyLucky",
        "GirlDadive", "GirlDoz", "GirlQuill", "GirlElle", "GirlIro", "GirlBonnibel", "GirlFumi", "GirlBearverly", "GirlRudi", "GirlPamu", "GirlAlpha", "GirlSutra", "GirlKarma", "GirlEva", "GirlLuna", "GirlVEzara", "GirlDarkOne", "GirlVelvora", "GirlZerad", "GirlJelle", "GirlBonchovy", "GirlQuillzone", "GirlSpectrum", "GirlVaviduvev", "GirlOdango", "GirlShibuki", "GirlSirina", "GirlRevuvi", "GirlVellatrix", "GirlVedova", "GirlRoxxy", "GirlTessa", "GirlClaudia", "GirlRosa", "GirlJuliet", "GirlDorov", "GirlRuri", "GirlGenerica", "GirlSuzu", "GirlLustat", "GirlSawyer", "GirlDodizez", "GirlEsper", "GirlRenee",
        "JobDIGGER", "JobPLANTER", "Settings", "ACH", "Skill", "GameState", "Task", "Playfab", "album", "Completed",
    ];

    static string? currentKeyPrefix;

    /// <summary>The whole save as one text, without what belongs to this device alone.</summary>
    public static string Export() => SaveText.Pack(ExportText());

    internal static string ExportText()
    {
        var text = new StringBuilder();
        currentKeyPrefix = null;
        foreach (var (key, value) in All)
        {
            if (key.Contains(DoNotBackupPrefix, StringComparison.Ordinal)) continue;
            if (value is int and 0 && !key.StartsWith("Skill", StringComparison.Ordinal)) continue;
            if (value is string line && line.AsSpan().IndexOfAny('\n', '\r') >= 0)
            {
                // The format has no way to write it, and it would hide everything after it.
                Log.Error($"[PlayerPrefs] {key} holds a line break and is left out of the export");
                continue;
            }
            var shortKey = ShrinkKey(key, text);
            text.Append(shortKey);
            if (value is not 1) text.Append(':').Append(Written(value));
            text.Append('\n');
        }
        return text.ToString();
    }

    static string Written(object value) => value switch
    {
        int number => number.ToString(CultureInfo.InvariantCulture) + "i",
        float number => number.ToString(CultureInfo.InvariantCulture) + "f",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>The key as it is to be written, after any line that sets the start it shares with its neighbours.</summary>
    public static string ShrinkKey(string key, StringBuilder sb)
    {
        if (currentKeyPrefix != null && key.StartsWith(currentKeyPrefix, StringComparison.Ordinal)) return key[currentKeyPrefix.Length..];
        var prefix = Array.Find(validPrefixes, p => key.StartsWith(p, StringComparison.Ordinal));
        sb.Append("::").Append(prefix).Append('\n');
        currentKeyPrefix = prefix;
        return prefix == null ? key : key[prefix.Length..];
    }
}
