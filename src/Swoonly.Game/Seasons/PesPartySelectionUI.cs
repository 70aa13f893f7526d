namespace Swoonly.Game;

/// <summary>Who comes along? As many as the season has places.</summary>
public sealed class PesPartySelectionUI : Component
{
    readonly List<string> _selectedGirls = [];
    readonly List<PesPartySelectButton> _spawnedButtons = [];
    int _maxPartySize;
    int _currentGirlIndex;
    Action<List<string>>? _onConfirm;
    Action? _onCancel;

    public SceneObject? _root { get; set; }
    public SceneObject? _confirmationDialogue { get; set; }
    public SceneObject? _girlButtonContainer { get; set; }

    /// <summary>Copied for every girl.</summary>
    public SceneObject? _girlButtonPrefab { get; set; }
    public Button? _confirmButton { get; set; }
    public Button? _cancelButton { get; set; }
    public Button? _previousGirlButton { get; set; }
    public Button? _nextGirlButton { get; set; }
    public Text? _selectionText { get; set; }
    public Text? _titleText { get; set; }
    public ScrollView? _girlScrollRect { get; set; }
    public Image? _pesLogo { get; set; }

    public void Show(Bundle portraitBundle, PesManager pes, int partySize, List<string> availableGirls, Action<List<string>> onConfirm, Action onCancel)
    {
        (_maxPartySize, _onConfirm, _onCancel) = (partySize, onConfirm, onCancel);
        _selectedGirls.Clear();
        _root?.Active = true;
        ClearButtons();
        if (_confirmButton?.Object.Get<Image>() is { } face && pes.TopUiButtonSprite is { } sprite) face.Sprite = sprite;
        if (pes.WatermarkIcon is { } watermark) _pesLogo?.Sprite = watermark;
        BuildButtons(availableGirls, portraitBundle);
        ScrollToGirl(0);
        _nextGirlButton.Rebind(NextGirl);
        _previousGirlButton.Rebind(PreviousGirl);
        _confirmButton.Rebind(ShowConfirmationDialogue);
        _cancelButton.Rebind(CancelSelection);
        RefreshSelectionText();
    }

    public void ToggleGirl(string girlName, PesPartySelectButton card)
    {
        var isPicked = !_selectedGirls.Remove(girlName);
        if (isPicked)
        {
            if (_selectedGirls.Count >= _maxPartySize) return;
            _selectedGirls.Add(girlName);
        }
        card.SetButtonActive(isPicked);
        RefreshSelectionText();
    }

    public void NextGirl() => ScrollToGirl(_currentGirlIndex + 1);
    public void PreviousGirl() => ScrollToGirl(_currentGirlIndex - 1);

    public void ScrollToGirl(int index)
    {
        _currentGirlIndex = Math.Clamp(index, 0, Math.Max(0, _spawnedButtons.Count - 1));
        if (_spawnedButtons.Count > 1) _girlScrollRect?.Scrolled = new Vector2(_currentGirlIndex / (float)(_spawnedButtons.Count - 1), 0);
    }

    public void RefreshSelectionText()
    {
        _selectionText?.Value = Translations.Format("party_selected", "{0}/{1} Selected", _selectedGirls.Count, _maxPartySize);
        _confirmButton?.Interactable = _selectedGirls.Count == _maxPartySize;
    }

    public void ShowConfirmationDialogue() => _confirmationDialogue?.Active = true;

    /// <summary>The answer of the dialog.</summary>
    public void ConfirmSelection()
    {
        DisbableAllButtons();
        _onConfirm?.Invoke([.. _selectedGirls]);
    }

    public void CancelSelection()
    {
        DisbableAllButtons();
        _onCancel?.Invoke();
    }

    /// <summary>The back key leads out of the question, and then home.</summary>
    protected override void OnFrame()
    {
        if (_root is not { Active: true } || _cancelButton is not { Interactable: true } || !Keys.Take(Key.Escape)) return;
        if (_confirmationDialogue is { Active: true } question) question.Active = false;
        else CancelSelection();
    }

    /// <summary>Nothing can be changed any more while the season is prepared.</summary>
    public void DisbableAllButtons()
    {
        foreach (var button in _spawnedButtons.Select(static c => c.PartySelectButton).Append(_confirmButton).Append(_cancelButton))
            button?.Interactable = false;
    }

    public void ClearButtons()
    {
        foreach (var card in _spawnedButtons.Where(static c => c.Exists)) card.Object.Destroy();
        _spawnedButtons.Clear();
    }

    public void BuildButtons(List<string> availableGirls, Bundle portraitBundle)
    {
        if (_girlButtonPrefab == null || _girlButtonContainer == null) return;
        foreach (var name in availableGirls)
        {
            var copy = _girlButtonPrefab.CopyTo(_girlButtonContainer);
            copy.Name = name;
            var card = copy.Get<PesPartySelectButton>()!;
            _spawnedButtons.Add(card);
            if (card.GirlPortrait != null && portraitBundle.Load<Sprite>(name) is { } portrait) card.GirlPortrait.Sprite = portrait;
            copy.GetBelow<Text>()?.Value = Translations.TranslateGirlName(name);
            card.PartySelectButton.Rebind(() => ToggleGirl(name, card));
        }
    }
}
