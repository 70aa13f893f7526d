namespace Swoonly.Game;

/// <summary>Who gets along well with Dadive is asked once how the game is.</summary>
public static partial class MobileFeaturesUtil
{
    const string ReviewKey = "Review";
    const int CloseFriends = 4;

    /// <summary>Null: this computer has none.</summary>
    public static IAppStore? Store { get; set; }

    static bool IsReviewSeen => PlayerPrefs.GetInt(ReviewKey) == 1;

    /// <param name="lateReview">Whoever has just started wants to play: the question waits until the player comes back to the girls.</param>
    public static void StartReview(bool lateReview)
    {
        if (!IsReviewSeen && Girls.IsUnlocked(Balance.GirlName.Dadive) && Girl.GetLove(Balance.GirlName.Dadive) > CloseFriends)
            GameState.currentState?.Run(Review(lateReview));
    }

    public static void SetReviewAsSeen()
    {
        PlayerPrefs.SetInt(ReviewKey, 1);
        GameState.currentState?.QueueSave();
    }

    public static void OpenReviewUrl() => LegalPages.Open("review.html");

    static IEnumerator Review(bool lateReview)
    {
        if (lateReview)
        {
            yield return Wait.Until(static () => !Girls.IsOpen);
            yield return Wait.Until(static () => Girls.IsOpen);
        }
        yield return Turn.Of(Speaker.Question);
        // A start and several levels may all have been waiting for this moment.
        if (IsReviewSeen) yield break;
        SetReviewAsSeen();
        if (Store == null)
        {
            CreateReviewPopup();
            yield break;
        }
        var review = Store.Review();
        yield return review;
        if (review.Result != ReviewErrorCode.NoError) Log.Warning($"Request Review Error: {review.Result}");
    }

    /// <summary>Without a store the game asks itself.</summary>
    static void CreateReviewPopup()
    {
        if (GameState.FindChild("Popups/Review Popup") is not { } popup) return;
        popup.Active = true;
        popup.Find<Button>("Dialog/Bottom/No Button").Rebind(() => popup.Active = false);
        popup.Find<Button>("Dialog/Bottom/Yes Button").Rebind(() =>
        {
            OpenReviewUrl();
            popup.Active = false;
        });
    }
}
