namespace Swoonly.Game;

/// <summary>Hands over what a dialogue date earned, once the game is back.</summary>
public sealed class PostDateAffectionAward : Component
{
    protected override void OnStart() => Run(HandOver());

    IEnumerator HandOver()
    {
        // Her save is read by then: hearts given earlier would be overwritten.
        yield return Wait.Until(static () => GameState.UniverseReady.Value && Girl.ActiveGirls.Count > 0);
        DialogueManager.RestoreAward();
        GiveHearts();
        GiveAchievements();
    }

    static void GiveHearts()
    {
        if (DialogueManager.AwardedAffection <= 0) return;
        Girl.FindGirl(DialogueManager.AwardGirlName)?.Hearts += DialogueManager.AwardedAffection;
        DialogueManager.AwardedAffection = 0;
    }

    static void GiveAchievements()
    {
        if (DialogueManager.AwardedAchievements is not { } awarded || GameState.GetAchievements() is not { } achievements) return;
        foreach (var id in awarded)
            if (achievements.ActiveAchievements.Find(a => a?.Data.Id == id) is { } achievement) achievements.ForceAchievement(achievement);
        awarded.Clear();
        GameState.currentState?.QueueSave();
    }
}
