namespace Swoonly.Game;

/// <summary>The card of one girl who could come along.</summary>
public sealed class PesPartySelectButton : Component
{
    static readonly Color NotPicked = new(0, 0, 0, 0.5f);

    public Image? GirlPortrait { get; set; }
    public Image? Glowimage { get; set; }
    public Button? PartySelectButton => Object.Get<Button>();

    protected override void OnCreated() => SetButtonActive(false);

    public void SetButtonActive(bool isActive)
    {
        Utilities.PlaySound(Audio.AudioFile.Clicky00);
        GirlPortrait?.Tint = isActive ? Color.White : NotPicked;
        Glowimage?.Object.Active = isActive;
    }
}
