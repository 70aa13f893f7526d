using System.Text;

namespace Swoonly.Game;

/// <summary>
/// Speaks any text, in any language, without words. A voice is a file of thirty syllables; a line is put together from them by its
/// vowels, and its melody by how the sentence ends. The same text always sounds the same.
/// </summary>
public static class Babble
{
    const int Cell = Clip.Rate / 4;
    const int Sounds = 10;

    /// <summary>Nobody listens to a whole chapter.</summary>
    const int MostSyllables = 60;
    const string SentenceEnds = ".!?…。！？";
    const string Pauses = ",;:、，";

    static readonly string[] Timbres = ["deep", "warm", "airy", "bright", "tiny"];

    static readonly Dictionary<Balance.GirlName, string> Own = new()
    {
        [Balance.GirlName.Bearverly] = "deep", [Balance.GirlName.DarkOne] = "deep", [Balance.GirlName.Karma] = "deep", [Balance.GirlName.Dadive] = "warm", [Balance.GirlName.Elle] = "warm",
        [Balance.GirlName.Sutra] = "warm", [Balance.GirlName.Luna] = "airy", [Balance.GirlName.Zerad] = "airy", [Balance.GirlName.Alpha] = "airy", [Balance.GirlName.Quill] = "bright",
        [Balance.GirlName.Iro] = "bright", [Balance.GirlName.Bonnibel] = "bright", [Balance.GirlName.VEzara] = "tiny", [Balance.GirlName.VezaraIntro] = "tiny", [Balance.GirlName.Pamu] = "tiny",
        // As on the phone.
        [Balance.GirlName.Nova] = "deep", [Balance.GirlName.NovaPF] = "deep", [Balance.GirlName.Renee] = "bright", [Balance.GirlName.ReneePF] = "bright",
        [Balance.GirlName.Mallory] = "airy", [Balance.GirlName.MalloryPF] = "airy",
    };

    /// <summary>Seconds from one syllable to the next.</summary>
    static readonly Dictionary<string, float> Pace = new() { ["neutral"] = 0.17f, ["happy"] = 0.16f, ["cross"] = 0.145f, ["shy"] = 0.165f, ["curious"] = 0.18f };

    /// <summary>What each face sounds like, by the art kit's names. All others are calm.</summary>
    static readonly Dictionary<string, string> Moods = new()
    {
        ["happy"] = "happy", ["tickled"] = "happy", ["likesyouLOTS"] = "happy", ["special"] = "happy", ["singing"] = "happy", ["mad"] = "cross", ["huff"] = "cross",
        ["harrassed"] = "shy", ["likesyou"] = "shy", ["sick"] = "shy", ["shy"] = "shy", ["sad"] = "shy", ["dizzy"] = "shy", ["wistful"] = "shy", ["choked"] = "shy", ["kiss"] = "shy",
        ["dreaming"] = "shy", ["shocked"] = "curious",
    };

    /// <param name="girl">Whose voice.</param>
    /// <param name="text">In any language.</param>
    /// <param name="face">The one she makes, if she is seen.</param>
    /// <returns>Null for a text without a single sound.</returns>
    public static Clip? Say(Balance.GirlName girl, string text, string? face)
    {
        // Without a strong feeling the sentence says how she feels.
        var mood = Moods.GetValueOrDefault(face ?? "") ?? (text.TrimEnd() is [.., '?' or '？'] ? "curious" : "neutral");
        var voice = $"{Own.GetValueOrDefault(girl) ?? Timbres[Math.Abs((int)girl) % Timbres.Length]}-{mood}";
        if (Assets.Find<Clip>(voice) is not { Samples.Length: > 0 } syllables) return null;
        var line = Read(text, Pace[mood]).Take(MostSyllables).ToArray();
        if (line.Length == 0) return null;
        var samples = new float[(int)(line[^1].At * Clip.Rate) + Cell];
        foreach (var (at, cell) in line)
        {
            var from = syllables.Samples[Math.Min(cell * Cell, syllables.Samples.Length)..];
            var into = samples.AsSpan((int)(at * Clip.Rate));
            for (var i = 0; i < Math.Min(Cell, Math.Min(from.Length, into.Length)); i++) into[i] += from[i];
        }
        return Clip.Of(samples, 1, voice);
    }

    /// <summary>When which syllable is spoken.</summary>
    internal static IEnumerable<(float At, int Cell)> Read(string text, float pace)
    {
        float at = 0;
        foreach (var sentence in Sentences(text))
        {
            var syllables = Syllables(sentence, pace);
            for (var i = 0; i < syllables.Count; i++)
            {
                yield return (at, Height(i, syllables.Count, sentence[^1]) * Sounds + syllables[i].Sound);
                at += pace + syllables[i].Pause;
            }
            at += 2 * pace;
        }
    }

    static IEnumerable<string> Sentences(string text)
    {
        var start = 0;
        for (var i = 0; i < text.Length; i++)
        {
            var isEnd = i == text.Length - 1 || (SentenceEnds.Contains(text[i]) && !SentenceEnds.Contains(text[i + 1]));
            if (!isEnd) continue;
            yield return text[start..(i + 1)];
            start = i + 1;
        }
    }

    /// <summary>
    /// A vowel makes a syllable, and the letter before it says how it begins. In other scripts every letter does, or every second where
    /// words are long.
    /// </summary>
    static List<(int Sound, float Pause)> Syllables(string sentence, float pace)
    {
        const string vowels = "aeiou";
        const string firm = "bcdgkpqtxz";
        const char lastLatin = 'ɏ';
        const char firstIdeograph = '⺀';
        var found = new List<(int Sound, float Pause)>();
        var before = ' ';
        var others = 0;
        foreach (var letter in sentence.Normalize(NormalizationForm.FormD).ToLowerInvariant())
        {
            var vowel = vowels.IndexOf(letter == 'y' ? 'i' : letter);
            if (vowel >= 0 && before != 'y' && !vowels.Contains(before)) found.Add((vowel * 2 + (firm.Contains(before) ? 1 : 0), 0));
            else if (letter > lastLatin && char.IsLetter(letter) && (letter >= firstIdeograph || others++ % 2 == 0)) found.Add((letter % Sounds, 0));
            else if (found.Count > 0 && letter == ' ') found[^1] = (found[^1].Sound, Math.Max(found[^1].Pause, pace * 0.3f));
            else if (found.Count > 0 && Pauses.Contains(letter)) found[^1] = (found[^1].Sound, pace);
            before = letter;
        }
        return found;
    }

    /// <summary>0 low, 1 middle, 2 high: a sentence falls, a question rises, a call starts high.</summary>
    static int Height(int i, int count, char end)
    {
        var isLast = i == count - 1;
        return end switch
        {
            '?' or '？' => isLast ? 2 : i % 2,
            '!' or '！' => isLast ? 1 : 2 - i % 2,
            _ => isLast ? 0 : i * 3 < count ? 1 + i % 2 : 1 - i % 2,
        };
    }
}
