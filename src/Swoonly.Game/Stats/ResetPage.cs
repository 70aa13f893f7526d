namespace Swoonly.Game;

/// <summary>Shows what a reset brings, and sells it without the reset.</summary>
public sealed class ResetPage : Component
{
    public static string CurrentBoost => Boost(beforeThousands: " ");

    public static string NextBoost => $"{Translations.statsTransBonusAdd} +{Translations.Boost(NextBonus)}";

    static string Boost(string beforeThousands)
    {
        var boost = GameState.TimeMultiplier.Value;
        return Translations.statsTransResetBoost + (boost > 1000
            ? string.Create(Translations.CultureContext, $"{beforeThousands}x{boost:0.}")
            : $" x{Translations.Boost(boost)}");
    }

    /// <summary>What a reset would add now.</summary>
    static float NextBonus => Math.Clamp(GameState.PendingPrestige.Value, 0, Math.Max(0, GameState.HighestBoost - GameState.TimeMultiplier.Value));

    /// <summary>Right after a reset there is nothing to gain, and a girl's first level brings so little that the boost would read the same.</summary>
    public static bool BringsBoost => Translations.Boost(GameState.BoostAfterReset) != Translations.Boost(GameState.TimeMultiplier.Value);

    protected override void OnStart()
    {
        if (SkipButton is { } skip)
        {
            skip.Object.Write("Text", static () => $"{Store2.SkipResetCost}");
            skip.Rebind(static () => GameState.GetStore()?.PurchaseItem(Store2.PurchaseType.SkipReset, Store2.SkipResetCost, 1, Store2.SkippedReset));
        }
        GameState.TimeMultiplier.Follow(BoostChanged);
        Object.Write("Bottom Box/Current Reset Boost/Text", static () => Boost(beforeThousands: "\n"));
        Object.Write("Bottom Box/Bonus Text/Text", static () => NextBoost);
        Object.Write("Bottom Box/Bonus Text/Sum", static () => $"= x{Translations.Boost(GameState.BoostAfterReset)}");
        Object.Write("Bottom Box/Current Reset Boost/Current Speed Boost/Text", static () => $"x{GameState.PurchasedMultiplier}");
    }

    /// <summary>One tap must not end weeks of play, least of all for nothing. At the highest boost the game state asks its own question.</summary>
    public void AskToReset()
    {
        if (GameState.TimeMultiplier.Value >= GameState.HighestBoost || GameState.FindChild("Popups/Reset Question") is not { } question)
        {
            GameState.currentState?.CheckMaxCapBeforePrestige();
            return;
        }
        question.Write("Dialog/Text", static () => BringsBoost
            ? Translations.Format("scene_reset_question", "Money, jobs, skills, hearts and memories start over. Your reset boost goes up to x{0} for good.", Translations.Boost(GameState.BoostAfterReset))
            : Translations.GetTranslation("scene_reset_for_nothing", "Money, jobs, skills, hearts and memories start over, and there's no bonus yet. Fly off for nothing?"));
        question.Active = true;
    }

    Button? SkipButton => Object.Find<Button>("Bottom Box/Buttons/Skip Button");

    void BoostChanged(float boost) => SkipButton?.Interactable = boost < GameState.HighestBoost;
}
