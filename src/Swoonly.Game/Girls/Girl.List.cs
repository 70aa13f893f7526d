namespace Swoonly.Game;

/// <summary>Her picture in the list.</summary>
public sealed partial class Girl
{
    float portraitToggle = -2;

    bool IsMet => hearts > 0 || love > 0;
    Image? Icon => Object.Find<Image>("Unlocked/Frame/Picture");

    /// <summary>A season writes every name in a colour of its own; on the golden card of the chosen one only plum is read well.</summary>
    internal void Choose(bool isChosen)
    {
        Object.Show("Unlocked/Chosen", isChosen);
        if (Data.TextColor != default) Object.Find<Text>("Name")?.Tint = isChosen ? PesManager.Plum : Data.TextColor;
    }

    /// <summary>As a locked job does, her locked card leads to what opens it.</summary>
    internal void ShowWayToHer()
    {
        // During the first lessons nobody has heard of hobbies.
        if (IntroScreen.TutorialState >= IntroScreen.State.HobbiesActive) PanelScript.Current?.ShowWork(Data.WayToHer);
    }

    public void SetIcon()
    {
        if (Icon is not { } icon) return;
        if (Universe.PES)
        {
            // As she is dressed in this season.
            icon.Sprite = Clothing is Requirement.OutfitType.Human && LoverIcon != null ? LoverIcon : GetPicture(SpriteType.Happy, PersonFrame.Icon);
            Object.Find<Image>("Locked/Picture")?.Sprite = GetPicture(SpriteType.Happy, PersonFrame.Locked);
            return;
        }
        if (LoverIcon == null) return;
        if (GirlName == Balance.GirlName.Zerad)
        {
            if (!IsMet || Portrait == null) return;
            icon.Sprite = Portrait;
            Translations.UpdateGirlNames();
        }
        else if (IsLover || (GirlName == Balance.GirlName.Eva && Love >= (int)LoveLevel.Nuisance)) icon.Sprite = LoverIcon;
    }

    /// <summary>Two girls lose their disguise for a second now and then.</summary>
    protected override void OnFrame()
    {
        if (GirlName is not (Balance.GirlName.Zerad or Balance.GirlName.Lydia) || !IsMet || Icon is not { } icon) return;
        portraitToggle -= Time.Delta;
        if (portraitToggle < -1) portraitToggle = Chance.Range(40, 120);
        if (portraitToggle > 0 && icon.Sprite == LoverIcon) icon.Sprite = Portrait;
        else if (portraitToggle <= 0 && icon.Sprite == Portrait) icon.Sprite = LoverIcon;
    }
}
