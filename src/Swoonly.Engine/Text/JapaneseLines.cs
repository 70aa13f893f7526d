using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>
/// Japanese has no blanks, so the shaper ends a line between any two letters. Readers want whole words there: signs or katakana, and
/// behind them the hiragana that belong to them. For their sake a line ends earlier.
/// </summary>
static class JapaneseLines
{
    enum Script { Other, Digit, Hiragana, Katakana, Sign, Mark }

    /// <summary>What an end of line comes between, from bad to good.</summary>
    enum Gap { Letters, Parts, Words, Phrases, Clauses, Sentences }

    const string NeverFirst = "、。，．・：；！？）」』】〉》〕…‥ー～〜×々ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    const string LastOfWords = "ーントドスズルクグムプツ";
    const string NeverLast = "（「『【〈《〔×";
    const string LastOfPhrases = "はがをにでともへてばら";
    const string BehindNames = "はがもに";
    const string InsideSigns = "りきちみしげ";
    const string LastOfClauses = "、，；～";
    const string LastOfSentences = "。．！？";

    /// <summary>Among hiragana a word nearly always begins with these two letters, or with one of these behind a particle.</summary>
    const string FirstOfWords = "あな あの あん いす おわ きれ ここ これ こっ こわ ごほ ごめ さわ じゅ すて すべ する そば それ だめ だれ どう どこ ひと ひど ふた ふる ぶつ ほめ みん やわ よろ わか わた";
    const string BehindParticles = "あおそどひふわ";
    const string Particles = "がはにもの";

    /// <summary>Nearly always one word.</summary>
    const string Together = "あな ある いい いぐ いて いる かっ から かも かか かる くれ けど こし この これ こと さい さん しい しま しれ すわ する せん その そう それ だけ だれ てる です でし どっ とま ない なか なた ぬい はみ ひと まし ます ませ まで もう もど れた れる わた んじ";

    // What a line gives away to end between two words: a part of itself.
    const float MostSparedForWords = 0.55f;

    /// <summary>Better ends, as long as they cost no further line.</summary>
    static readonly (Gap Gap, float MostSpared)[] Wishes = [(Gap.Sentences, 0.65f), (Gap.Clauses, 0.65f), (Gap.Phrases, 0.4f), (Gap.Words, 0.65f)];

    // Letters.
    const int LongestWhole = 6;
    const int ShortestPart = 3;

    /// <summary>Signs, hiragana, katakana and wide marks stand together at the end of the alphabet.</summary>
    public static bool AreIn(TextBlock block) => Letters(block).ContainsAnyInRange('\u3000', '\uFFEF');

    /// <returns>The places of the ends that were put in, as letters of the longer text.</returns>
    public static List<int> Mend(TextBlock block)
    {
        var lines = block.LineCount;
        var added = Mend(block, lines);
        if (block.LineCount == lines) return added;
        // Whole words took one more line. Then whole sentences may use it, unless that takes other words apart.
        var (more, broken) = (block.LineCount, BrokenWords(block));
        Undo(block, added);
        added = Mend(block, more);
        if (block.LineCount <= more && BrokenWords(block) <= broken) return added;
        Undo(block, added);
        return Mend(block, lines);
    }

    static int BrokenWords(TextBlock block) => block.Lines.Count(line => line.NextLine != null && Letters(block)[line.End - 1] != '\n' && Between(Letters(block), line.End) < Gap.Words);

    static List<int> Mend(TextBlock block, int freeLines)
    {
        var added = new List<int>();
        for (var i = 0; i < block.LineCount - 1; i++)
        {
            var (start, usual, lines) = (block.Lines[i].Start, block.Lines[i].End, Math.Max(block.LineCount, freeLines));
            if (Of(Letters(block)[usual - 1]) == Script.Other) continue;
            if (Wishes.Any(w => Grant(BestEnd(Letters(block), start, usual, w.MostSpared, w.Gap), w.Gap))) continue;
            if (BestEnd(Letters(block), start, usual, MostSparedForWords, Gap.Words) is var end && end != usual) EndAt(end);

            bool Grant(int at, Gap wanted)
            {
                if (at >= Letters(block).Length || Between(Letters(block), at) < wanted) return false;
                if (at == usual) return true;
                EndAt(at);
                if (block.LineCount <= lines) return true;
                Undo(block, [at]);
                added.Remove(at);
                return false;
            }
        }
        return added;

        void EndAt(int letter)
        {
            block.InsertText(letter, "\n", block.GetStyleAtOffset(letter - 1));
            block.Layout();
            added.Add(letter);
        }
    }

    static void Undo(TextBlock block, List<int> added)
    {
        for (var i = added.Count - 1; i >= 0; i--) block.DeleteText(added[i], 1);
        block.Layout();
    }

    /// <summary>
    /// Whether a line took a word apart. Long names and compounds may be: they would become too small. Of hiragana only what begins
    /// the line is surely one word.
    /// </summary>
    public static bool BreaksWord(TextLine line)
    {
        var letters = Letters(line.TextBlock);
        var end = line.End;
        return end < letters.Length && WordAround(letters, end) is { Before: > 0 } word && word.Before + word.Behind <= LongestWhole
            && (Of(letters[end]) != Script.Hiragana || end - word.Before <= line.Start);
    }

    static ReadOnlySpan<int> Letters(TextBlock block) => block.CodePoints.AsSlice().AsSpan();

    /// <summary>How many letters of one script stand on both sides; none where it changes.</summary>
    static (int Before, int Behind) WordAround(ReadOnlySpan<int> letters, int at)
    {
        var script = Of(letters[at]);
        if (script is not (Script.Sign or Script.Katakana or Script.Hiragana) || Of(letters[at - 1]) != script) return default;
        var (first, end) = (at - 1, at + 1);
        while (first > 0 && Of(letters[first - 1]) == script) first--;
        while (end < letters.Length && Of(letters[end]) == script) end++;
        return (at - first, end - at);
    }

    /// <summary>A compound such as リセットボーナス has a seam where a foreign word may end and enough of another one follows.</summary>
    static bool IsSeam(ReadOnlySpan<int> letters, int at) =>
        WordAround(letters, at) is { Before: >= ShortestPart, Behind: >= ShortestPart } word && word.Before + word.Behind > LongestWhole && LastOfWords.Contains((char)letters[at - 1]) && letters[at] != 'ン';

    static int BestEnd(ReadOnlySpan<int> letters, int start, int end, float mostSpared, Gap wanted)
    {
        if (end >= letters.Length) return end;
        var (best, gap) = (end, Between(letters, end));
        var least = end - (end - start) * mostSpared;
        for (var at = end - 1; at > start && gap < wanted && (at > least || gap == Gap.Letters); at--)
            if (Between(letters, at) is var here && here > gap) (best, gap) = (at, here);
        return best;
    }

    static Gap Between(ReadOnlySpan<int> letters, int at)
    {
        var (last, first) = ((char)letters[at - 1], (char)letters[at]);
        // "…" may be the end of a sentence or the breath before the next one.
        if (first == '…' && LastOfSentences.Contains(last)) return Gap.Sentences;
        if (last == '…' && !NeverFirst.Contains(first)) return IsBreath(letters, at - 1) ? Gap.Letters : Gap.Sentences;
        if (NeverFirst.Contains(first) || NeverLast.Contains(last) || last == 'っ') return Gap.Letters;
        var (before, after) = (Of(last), Of(first));
        // "$100,000" stays whole.
        if (last is '$' or ',' or '.' && after == Script.Digit) return Gap.Letters;
        // "お金" is one word, and a new one in "あなたのお金". So is "気に入る".
        if (last == 'に' && at > 1 && letters[at - 2] == '気') return Gap.Letters;
        if (last is 'お' or 'ご' && after == Script.Sign) return Gap.Letters;
        if (first is 'お' or 'ご' && before == Script.Hiragana && at + 1 < letters.Length && Of(letters[at + 1]) == Script.Sign) return Gap.Words;
        return (before, after) switch
        {
            (Script.Mark, _) when LastOfSentences.Contains(last) => first == '（' ? Gap.Words : Gap.Sentences,
            (Script.Mark, _) when LastOfClauses.Contains(last) => Gap.Clauses,
            // A noise in brackets belongs to what was said before it, and what follows a quotation to that.
            (Script.Mark, _) when last == '）' => Gap.Sentences,
            (Script.Mark, not Script.Hiragana) when last is '」' or '』' && at > 1 && EndsSentence(letters[at - 2]) => Gap.Sentences,
            (Script.Mark, Script.Hiragana) => Gap.Parts,
            (Script.Hiragana, Script.Sign) when IsInsideSigns(letters, at) => Gap.Parts,
            (Script.Hiragana, not Script.Hiragana) => LastOfPhrases.Contains(last) ? Gap.Phrases : Gap.Words,
            (Script.Mark or Script.Other, _) or (_, Script.Mark) => Gap.Words,
            (Script.Hiragana, Script.Hiragana) => AmongHiragana(letters, at),
            (_, Script.Hiragana) or (Script.Digit, _) => Gap.Letters,
            _ => before != after || IsSeam(letters, at) ? Gap.Parts : Gap.Letters,
        };
    }

    static Gap AmongHiragana(ReadOnlySpan<int> letters, int at)
    {
        var (last, first) = ((char)letters[at - 1], (char)letters[at]);
        if (last == 'を' || (BehindNames.Contains(last) && !BehindNames.Contains(first) && at > 1 && Of(letters[at - 2]) == Script.Katakana)) return Gap.Phrases;
        if (Has(Together, last, first)) return Gap.Letters;
        if ((Particles.Contains(last) && BehindParticles.Contains(first)) || (at + 1 < letters.Length && Has(FirstOfWords, first, (char)letters[at + 1]))) return Gap.Words;
        return WordAround(letters, at).Behind < ShortestPart ? Gap.Letters : Gap.Parts;

        static bool Has(string pairs, char one, char other) => pairs.AsSpan().Contains([one, other], StringComparison.Ordinal);
    }

    /// <summary>As in 贈り物 or 打ち明ける.</summary>
    static bool IsInsideSigns(ReadOnlySpan<int> letters, int at) => at > 1 && InsideSigns.Contains((char)letters[at - 1]) && Of(letters[at - 2]) == Script.Sign;

    static bool EndsSentence(int letter) => letter == '…' || LastOfSentences.Contains((char)letter);

    static bool IsBreath(ReadOnlySpan<int> letters, int at)
    {
        while (at > 0 && letters[at] == '…') at--;
        return letters[at] == '…' || LastOfSentences.Contains((char)letters[at]) || NeverLast.Contains((char)letters[at]);
    }

    static Script Of(int letter) => letter switch
    {
        >= '0' and <= '9' or >= '０' and <= '９' => Script.Digit,
        >= 'ぁ' and <= 'ゖ' => Script.Hiragana,
        '・' => Script.Mark,
        >= 'ァ' and <= 'ー' => Script.Katakana,
        '々' or (>= '一' and <= '\u9FFF') => Script.Sign,
        (>= '\u3000' and <= '〿') or (>= '！' and <= '～') or '…' => Script.Mark,
        _ => Script.Other,
    };
}
