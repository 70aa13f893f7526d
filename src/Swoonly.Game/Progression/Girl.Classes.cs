namespace Swoonly.Game;

public sealed partial class Girl
{
    public static bool IsCoreGirl(Balance.GirlName girl) => false;
    public static bool IsFormerPhoneFlingGirl(Balance.GirlName girl) => false;
}
