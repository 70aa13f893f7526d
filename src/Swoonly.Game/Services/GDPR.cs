namespace Swoonly.Game;

/// <summary>What players may ask of the data that is kept about them.</summary>
public sealed partial class GDPR : Component
{
    /// <summary>The player stays after all.</summary>
    public void CancelDeletionRequest() => KorvaneClient.CancelAccountDeletion(new AuthenticatedKorvaneRequest(), reply =>
    {
        if (!Exists) return;
        if (reply.Succeeded)
            Say(Translations.GetTranslation("the_rest_gdpr_text_5", "Success"),
                Translations.GetTranslation("the_rest_gdpr_text_8", "Your data deletion request was successfully canceled.\n\nThanks for sticking around!"));
        else
            Say(Translations.GetTranslation("label_error", "Error:"),
                Translations.GetTranslation("the_rest_gdpr_text_9", "Request not cancelled.\n\n<b>Error code</b>: ") + reply.Error!.ErrorType);
        if (Object.Find("Popups/Delete Data Pending Popup") is { } popup) popup.Active = false;
    });

    void Say(string title, string content) => Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData().Center(true).SetText(title, content));
}
