namespace Swoonly.Game;

/// <summary>What players may ask of the data that is kept about them.</summary>
public sealed partial class GDPR : Component
{
    const string RequestPopup = "Popups/Request Data Popup";
    const string DeletePopup = "Popups/Delete Data Popup";
    const string SendButton = "Dialog/Buttons/Send Request Button";

    string _advertisingId = "";

    /// <summary>Null: this computer knows no advertisers.</summary>
    public static IAdvertisingId? Platform { get; set; }

    public void OpenRequestDataPopup() => Open(RequestPopup);
    public void OpenDeleteDataPopup() => Open(DeletePopup);

    public static string GetAndroidAdvertiserId()
    {
        try
        {
            return Platform?.Read() ?? "";
        }
        catch (Exception e)
        {
            Log.Exception(e, "[GDPR] the advertising identifier can't be read");
            return "";
        }
    }

    /// <summary>The report is a file on this computer; its folder opens with the good news.</summary>
    public void RequestData()
    {
        SetSendButton(RequestPopup, usable: false);
        KorvaneClient.RequestGDPRData(new() { KorvaneId = KorvaneClient.KorvaneId }, reply =>
        {
            OnAnswer(reply, RequestPopup,
                Translations.Format("scene_data_is_written", "The file \"{0}\" holds everything we keep about you. We have opened its folder.", reply.Data?.GetValueOrDefault("File") ?? ""),
                Translations.GetTranslation("the_rest_gdpr_text_3", "Ticket Response Error"));
            if (reply.Succeeded) App.OpenFiles();
        });
    }

    public void DeleteData()
    {
        if (_advertisingId.Length == 0)
        {
            FeedbackPopup.Tell(ErrorTitle, Translations.GetTranslation("the_rest_gdpr_text_1", "Error: Advertising Identifier not found."));
            return;
        }
        SetSendButton(DeletePopup, usable: false);
        KorvaneClient.RequestAccountDeletion(new() { KorvaneId = KorvaneClient.KorvaneId, AdvertisingIdentifier = _advertisingId }, reply =>
        {
            OnAnswer(reply, DeletePopup,
                Translations.GetTranslation("the_rest_gdpr_text_7", "Data deletion request sent successfully!\n\nPlease note it can take up to a week to process the request."), ErrorTitle);
            if (reply.Succeeded) LostAccount.RememberGoodbye(true);
        });
    }

    /// <summary>The player stays after all.</summary>
    public void CancelDeletionRequest() => KorvaneClient.CancelAccountDeletion(new AuthenticatedKorvaneRequest(), reply =>
    {
        if (reply.Succeeded) LostAccount.RememberGoodbye(false);
        if (!Exists) return;
        if (reply.Succeeded)
            FeedbackPopup.Tell(SuccessTitle, Translations.GetTranslation("the_rest_gdpr_text_8", "Your data deletion request was successfully canceled.\n\nThanks for sticking around!"));
        else FeedbackPopup.Tell(ErrorTitle, Translations.Format("the_rest_gdpr_text_9", "Request not cancelled.\n\n<b>Error code</b>: {0}", reply.Error!.ErrorType));
        Popup.Show("Delete Data Pending Popup", false);
    });

    static string SuccessTitle => Translations.GetTranslation("the_rest_gdpr_text_5", "Success");
    static string ErrorTitle => Translations.GetTranslation("label_error", "Error:");

    void Open(string path)
    {
        _advertisingId = GetAndroidAdvertiserId();
        var popup = Object.Find(path)!;
        popup.Write("Dialog/IDFA Text", Translations.GetTranslation("the_rest_gdpr_text_2", "Advertising Identifier:\n") + _advertisingId);
        popup.Active = true;
    }

    void OnAnswer(KorvaneResponse reply, string path, string success, string failureTitle)
    {
        if (!Exists) return;
        // Whoever was refused may try again.
        SetSendButton(path, usable: true);
        if (!reply.Succeeded)
        {
            FeedbackPopup.Tell(failureTitle, Translations.Format("the_rest_gdpr_text_4", "Something went wrong!\n\n<b>Error code</b>: {0}", reply.Error!.ErrorType));
            return;
        }
        Object.Find(path)!.Active = false;
        FeedbackPopup.Tell(SuccessTitle, success);
    }

    void SetSendButton(string path, bool usable) => Object.Find<Button>($"{path}/{SendButton}")!.Interactable = usable;
}
