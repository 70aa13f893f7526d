namespace Swoonly.Game;

/// <summary>Says how many time blocks are missing and shows the way to more.</summary>
public sealed class TimePurchase : Component
{
    int needed = int.MaxValue;

    public Text? Text { get; set; }
    public Text? DiamondText { get; set; }
    public Button? DiamondButton { get; set; }

    public void Init(int requiredTimeBlocks)
    {
        needed = FreeTime.Free + requiredTimeBlocks;
        Text.Write(() => needed - FreeTime.Free <= 1
            ? Translations.GetTranslation("everything_else_31_1", "Buy an extra Time Block:")
            : Translations.Format("everything_else_110_0", "Buy {0} extra Time Blocks:", needed - FreeTime.Free));
        Object.Active = true;
    }

    /// <summary>A date that ends gives its time back.</summary>
    protected override void OnFrame()
    {
        if (FreeTime.Free >= needed) Object.Active = false;
    }

    public void OnClickDiamonds() => PanelScript.Current?.ClickTimeBlocks();

    public void OnClickClose() => Object.Active = false;
}
