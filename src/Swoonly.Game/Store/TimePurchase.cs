namespace Swoonly.Game;

/// <summary>Says how many time blocks are missing and shows the way to more.</summary>
public sealed class TimePurchase : Component
{
    public Text? Text { get; set; }
    public Text? DiamondText { get; set; }
    public Button? DiamondButton { get; set; }

    public void Init(int requiredTimeBlocks)
    {
        Object.Active = true;
        Text?.Value = requiredTimeBlocks == 1
            ? Translations.GetTranslation("everything_else_31_1", "Buy an extra Time Block:")
            : Translations.Format("everything_else_110_0", "Buy {0} extra Time Blocks:", requiredTimeBlocks);
    }

    public void OnClickDiamonds() => PanelScript.Current?.ClickTimeBlocks();

    public void OnClickClose() => Object.Active = false;
}
