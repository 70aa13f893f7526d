using System.Globalization;

namespace Swoonly.Engine;

public sealed partial class InputField
{
    /// <summary>The caret stands before this char. The text may have become shorter meanwhile.</summary>
    int Caret { get => Math.Min(field, Text.Length); set; }

    /// <summary>Where the selection began; at the caret when nothing is selected.</summary>
    int Anchor { get => Math.Min(field, Text.Length); set; }

    (int Start, int End) Selection => Caret < Anchor ? (Caret, Anchor) : (Anchor, Caret);

    internal void Insert(string typed)
    {
        typed = new string([.. typed.Where(static c => !char.IsControl(c))]);
        var (start, end) = Selection;
        var rest = Text.Remove(start, end - start);
        if (MaxLength > 0) typed = Beginning(typed, MaxLength - rest.Length);
        if (typed.Length > 0) Write(rest.Insert(start, typed), start + typed.Length);
    }

    /// <returns>Whether the key was for the field; otherwise the game gets it.</returns>
    internal bool TakesKey(Key key)
    {
        var selects = Keys.Held(Key.Shift);
        var shortcut = Keys.Held(Key.Control);
        switch (key)
        {
            case Key.Backspace: Erase(Before(Caret)); break;
            case Key.Delete: Erase(After(Caret)); break;
            case Key.Left: PutCaret(selects || Caret == Anchor ? Before(Caret) : Selection.Start, selects); break;
            case Key.Right: PutCaret(selects || Caret == Anchor ? After(Caret) : Selection.End, selects); break;
            case Key.Home: PutCaret(0, selects); break;
            case Key.End: PutCaret(Text.Length, selects); break;
            case Key.A when shortcut:
                Anchor = 0;
                PutCaret(Text.Length, select: true);
                break;
            case Key.C when shortcut: Copy(); break;
            case Key.X when shortcut:
                Copy();
                if (Caret != Anchor) Erase(Caret);
                break;
            case Key.V when shortcut: Insert(Device.Clipboard.ReplaceLineEndings(" ").Trim()); break;
            // The game hears both: one sends what was written, the other closes the page.
            case Key.Enter or Key.Escape:
                Host.Current.Input.Edit(null);
                return false;
        }
        return true;
    }

    void Copy()
    {
        var (start, end) = Selection;
        if (start < end) Device.Clipboard = Text[start..end];
    }

    /// <summary>Takes away the selection, or without one what lies between the caret and the other place.</summary>
    void Erase(int other)
    {
        if (Caret == Anchor) Anchor = other;
        var (start, end) = Selection;
        if (start < end) Write(Text.Remove(start, end - start), start);
    }

    void Write(string text, int caret)
    {
        Caret = Anchor = caret;
        Text = text;
    }

    // A letter as the player sees it may take several chars: a smiley, an accent of its own.
    int After(int index) => index >= Text.Length ? Text.Length : index + StringInfo.GetNextTextElementLength(Text, index);

    int Before(int index)
    {
        var before = 0;
        for (var next = 0; next < index; next = After(next)) before = next;
        return before;
    }

    static string Beginning(string text, int length)
    {
        var end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) <= length) end += StringInfo.GetNextTextElementLength(text, end);
        return text[..end];
    }
}
