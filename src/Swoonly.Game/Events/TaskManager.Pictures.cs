namespace Swoonly.Game;

/// <summary>What can be won, as a picture.</summary>
public sealed partial class TaskManager
{
    /// <summary>The picture of what can be won, and the event's icon.</summary>
    public void LoadRewardSprite() => LoadPictures(CurrentEvent!, ShowRewardSprite);

    static void LoadPictures(EventData e, Action then)
    {
        GameState.AssetManager?.GetBundle("universe/" + e.AssetBundleName, downloadWithoutPrompt: true, bundle =>
        {
            if (bundle == null) return;
            e.RewardSprite = bundle.Load<Sprite>(e.RewardSpriteName) ?? (BringsOnlyGirl(e) ? PictureOf(e.RewardGirlsID[0]) : null);
            e.Icon = bundle.Load<Sprite>(e.IconName);
            // A newcomer's event is a copy of the calendar's.
            if (Universe.Events.TryGetValue(e.EventID, out var content)) (content.RewardSprite, content.Icon) = (e.RewardSprite, e.Icon);
            GameState.AssetManager.UnloadBundle(bundle);
            then();
        });
    }

    void ShowRewardSprite()
    {
        if (Object.Exists && Object.Find<Image>(Picture + "/Cut/Picture") is { } picture) MilestonePhoto.Fill(picture, CurrentEvent?.RewardSprite);
    }

    internal static bool BringsOnlyGirl(EventData e) => e is { RewardType: [EventRewardType.NewGirl], RewardGirlsID.Length: > 0 };

    static Sprite? PictureOf(short girlId) => Girl.FindGirl(girlId) is { } girl ? girl.LoverIcon ?? girl.Object.Find<Image>("Unlocked/Frame/Picture")?.Sprite : null;

    /// <summary>An event may have been won while nobody looked.</summary>
    static void Celebrate(EventData won)
    {
        if (won.RewardSprite != null) State?.Run(Show());
        else LoadPictures(won, () => State?.Run(Show()));

        IEnumerator Show()
        {
            yield return Turn.Of(Speaker.Report);
            Congratulate(won, Translations.GetTranslation("limited_time_events_30_0", "Event Complete!"), icon: null, WonText(won));
        }
    }
}
