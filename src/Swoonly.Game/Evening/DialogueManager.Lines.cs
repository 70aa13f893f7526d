namespace Swoonly.Game;

/// <summary>Walking through the script, line by line.</summary>
public sealed partial class DialogueManager
{
    readonly Dictionary<string, DialogueVariable> _variables = [];
    bool _moveNext;

    public Text? CharacterName { get; set; }
    public SceneObject? CharacterNameContainer { get; set; }
    public Text? MainDialogue { get; set; }
    public SceneObject? NextButton { get; set; }

    /// <summary>The first press shows the whole line, the next one leads on.</summary>
    public void OnNextClicked() => _moveNext = true;

    public DialogueVariable GetVariable(string name) => _variables.GetValueOrDefault(name);

    /// <summary>Over when everything that follows is over.</summary>
    IEnumerator Show(DialogueNode? node)
    {
        // Nodes in a row are walked here and not one inside the other: a script may go in circles for as long as the player likes.
        while (node != null)
        {
            _moveNext = false;
            if (node.IsMultiselect)
            {
                yield return ShowMultiselect(node);
                node = _dateEnded ? null : node.Next;
                continue;
            }
            yield return ShowLines(node);
            if (node.IsTerminal)
            {
                _dateEnded = true;
                yield break;
            }
            if (node.Responses is not { Length: > 0 } answers)
            {
                node = node.Next;
                continue;
            }
            yield return Ask(answers);
            FollowPaths(_chosen);
            node = answers[_chosen].Next;
        }
    }

    IEnumerator ShowLines(DialogueNode node)
    {
        for (var i = 0; i < node.Text.Length; i++)
        {
            yield return ShowLine(node.Text[i]);
            if (i == node.Text.Length - 1 && node.Responses is { Length: > 0 }) yield break;
            _moveNext = false;
            yield return Wait.Until(() => _moveNext);
        }
    }

    /// <summary>Every answer once, with the node's lines taking turns as questions.</summary>
    IEnumerator ShowMultiselect(DialogueNode node)
    {
        var left = node.Responses!.ToList();
        for (var prompt = 0; left.Count > 0 && !_dateEnded; prompt = (prompt + 1) % node.Text.Length)
        {
            yield return ShowLine(node.Text[prompt]);
            yield return Ask(left);
            var chosen = left[_chosen];
            left.RemoveAt(_chosen);
            yield return Show(chosen.Next);
        }
    }

    IEnumerator ShowLine(DialogueText line)
    {
        _moveNext = false;
        AudioManager?.CancelAll();
        if (line.TryGetMeta("transition", out var place)) yield return SwitchScene(place);
        if (line.TryGetMeta("animation", out var animation)) Animate(animation);
        if (line.TryGetMeta("mood", out var change)) ChangeMood(change);
        if (line.TryGetMeta("achievement", out var achievement)) Award(achievement);
        if (line.TryGetMeta("voiceover", out var voice)) AudioManager?.PlayVoiceover(voice, line.CharacterName!);
        if (line.TryGetMeta("set", out var variable)) Remember(variable);
        CharacterNameContainer?.Active = line.Type == DialogueText.Kind.Character;
        if (line.Type == DialogueText.Kind.Character) CharacterName?.Value = line.CharacterName!;
        yield return TypeOut(line.MainText);
    }

    /// <summary>Letter by letter, as quickly on a slow display as on a fast one.</summary>
    IEnumerator TypeOut(string id)
    {
        if (MainDialogue is not { } label) yield break;
        label.VisibleLetters = 0;
        label.Write(() => TranslationsDlc.GetTranslation(id));
        for (var shown = 0f; shown < label.LetterCount && !_moveNext; shown += Time.Delta / CharacterDelay)
        {
            label.VisibleLetters = (int)shown;
            yield return null;
        }
        label.VisibleLetters = int.MaxValue;
        _moveNext = false;
    }

    void Animate(string id)
    {
        if (_animations != null && _animations.TryGetInfo(id, out var info)) OnAnimationChange.Raise(info);
        else Log.Error($"Invalid animation ID {id}");
    }

    void Remember(string variable)
    {
        var value = DialogueVariable.Parse(variable, out var name);
        _variables[name] = value;
    }
}
