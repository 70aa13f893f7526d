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

    public void RequestData()
    {
        if (ReadAddress(RequestPopup) is not { } address) return;
        KorvaneClient.RequestGDPRData(new() { KorvaneId = KorvaneClient.KorvaneId, Email = address }, reply => OnAnswer(reply, RequestPopup,
            Translations.GetTranslation("the_rest_gdpr_text_6", "Your data request was submitted successfully!\n\nIt may take a few minutes before you receive your report."),
            Translations.GetTranslation("the_rest_gdpr_text_3", "Ticket Response Error")));
    }

    public void DeleteData()
    {
        if (ReadAddress(DeletePopup) == null) return;
        KorvaneClient.RequestAccountDeletion(new() { KorvaneId = KorvaneClient.KorvaneId, AdvertisingIdentifier = _advertisingId }, reply =>
        {
            OnAnswer(reply, DeletePopup,
                Translations.GetTranslation("the_rest_gdpr_text_7", "Data deletion request sent successfully!\n\nPlease note it can take up to a week to process the request."), ErrorTitle);
            if (reply.Succeeded) LostAccount.RememberGoodbye(true);
            else if (Exists) SetSendButton(DeletePopup, usable: true);
        });
    }

    /// <summary>The player stays after all.</summary>
    public void CancelDeletionRequest() => KorvaneClient.CancelAccountDeletion(new AuthenticatedKorvaneRequest(), reply =>
    {
        if (reply.Succeeded) LostAccount.RememberGoodbye(false);
        if (!Exists) return;
        if (reply.Succeeded)
            Say(SuccessTitle, Translations.GetTranslation("the_rest_gdpr_text_8", "Your data deletion request was successfully canceled.\n\nThanks for sticking around!"));
        else Say(ErrorTitle, Translations.GetTranslation("the_rest_gdpr_text_9", "Request not cancelled.\n\n<b>Error code</b>: ") + reply.Error!.ErrorType);
        Object.Find("Popups/Delete Data Pending Popup")!.Active = false;
    });

    static string SuccessTitle => Translations.GetTranslation("the_rest_gdpr_text_5", "Success");
    static string ErrorTitle => Translations.GetTranslation("label_error", "Error:");

    void Open(string path)
    {
        _advertisingId = GetAndroidAdvertiserId();
        var popup = Object.Find(path)!;
        Utilities.SetText(popup, "Dialog/IDFA Text", Translations.GetTranslation("the_rest_gdpr_text_2", "Advertising Identifier:\n") + _advertisingId);
        popup.Active = true;
    }

    /// <summary>One request is enough: the button stays off from here on.</summary>
    /// <returns>Null when something is missing, which the player is told.</returns>
    string? ReadAddress(string path)
    {
        SetSendButton(path, usable: false);
        var field = Object.Find<InputField>(path + "/Dialog/Input Parent/Email Input Field")!;
        if (!Utilities.IsValidEmail(field.Text))
        {
            AskAgain(path, field);
            return null;
        }
        if (_advertisingId.Length > 0) return field.Text;
        Say(ErrorTitle, Translations.GetTranslation("the_rest_gdpr_text_1", "Error: Advertising Identifier not found."));
        return null;
    }

    /// <summary>Nothing was sent yet, so whoever corrects the address may send it.</summary>
    void AskAgain(string path, InputField field)
    {
        var error = Object.Find(path + "/Dialog/Input Parent/Error Text")!;
        error.Active = true;
        field.Changed.Add(Correct);

        void Correct(string _)
        {
            field.Changed.Remove(Correct);
            error.Active = false;
            SetSendButton(path, usable: true);
        }
    }

    void OnAnswer(KorvaneResponse reply, string path, string success, string failureTitle)
    {
        if (!Exists) return;
        if (!reply.Succeeded)
        {
            Say(failureTitle, Translations.GetTranslation("the_rest_gdpr_text_4", "Something went wrong!\n\n<b>Error code</b>: ") + reply.Error!.ErrorType);
            return;
        }
        Object.Find(path)!.Active = false;
        Say(SuccessTitle, success);
    }

    void SetSendButton(string path, bool usable) => Object.Find<Button>($"{path}/{SendButton}")!.Interactable = usable;

    void Say(string title, string content) => Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData().Center(true).SetText(title, content));
}
