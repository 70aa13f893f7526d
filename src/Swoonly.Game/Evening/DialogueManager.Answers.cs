namespace Swoonly.Game;

/// <summary>The panel of answers. Its buttons are kept for the next question.</summary>
public sealed partial class DialogueManager
{
    const float SlideTime = 0.22f;

    readonly List<ResponseButton> _responseButtonPool = [];
    int _chosen;

    public Padding ResponseContainerPadding { get; set; }

    /// <summary>Between two buttons.</summary>
    public float ResponseContainerSpacing { get; set; }
    public SceneObject? ResponseContainer { get; set; }
    public Vector2 ResponseContainerOnscreenPosition { get; set; }
    public Vector2 ResponseContainerOffscreenPosition { get; set; }

    /// <summary>What answer buttons are made after.</summary>
    public ResponseButton? AnswerButton { get; set; }

    /// <summary>Leaves the answer's place in <see cref="_chosen"/>.</summary>
    IEnumerator Ask(IReadOnlyList<DialogueResponse> answers)
    {
        if (ResponseContainer is not { } panel || AnswerButton == null) throw new InvalidOperationException("there is no panel for answers");
        NextButton?.Active = false;
        Write(answers, panel);
        panel.At = ResponseContainerOffscreenPosition;
        panel.Active = true;
        var since = 0f;
        var language = Translations.CurrentLanguage.Value;
        int selected;
        while ((selected = _responseButtonPool.FindIndex(0, answers.Count, static b => b.Selected)) < 0)
        {
            since += Time.Delta;
            panel.At = Vector2.Lerp(ResponseContainerOffscreenPosition, ResponseContainerOnscreenPosition, ZestroEasings.Cubic.Out(Math.Min(1, since / SlideTime)));
            yield return null;
            if (language == Translations.CurrentLanguage.Value) continue;
            language = Translations.CurrentLanguage.Value;
            Write(answers, panel);
        }
        panel.Active = false;
        NextButton?.Active = true;
        _chosen = selected;
    }

    void Write(IReadOnlyList<DialogueResponse> answers, SceneObject panel)
    {
        for (var i = 0; i < Math.Max(answers.Count, _responseButtonPool.Count); i++)
            if (i < answers.Count) ButtonAt(i, panel).Init(TranslationsDlc.GetTranslation(answers[i].Text));
            else _responseButtonPool[i].Object.Active = false;
        LayOut(panel, answers.Count);
    }

    ResponseButton ButtonAt(int index, SceneObject panel)
    {
        if (index < _responseButtonPool.Count) return _responseButtonPool[index];
        var made = AnswerButton!.Object.CopyTo(panel).Get<ResponseButton>()!;
        _responseButtonPool.Add(made);
        Object.Get<UISounds>()?.Add(made.Object);
        return made;
    }

    void LayOut(SceneObject panel, int count)
    {
        var padding = ResponseContainerPadding;
        var y = padding.Top;
        foreach (var button in _responseButtonPool.Take(count))
        {
            button.Transform.At = new((padding.Left - padding.Right) * 0.5f, -y);
            y += button.Transform.Height + ResponseContainerSpacing;
        }
        panel.Height = y + padding.Bottom - ResponseContainerSpacing;
    }
}
