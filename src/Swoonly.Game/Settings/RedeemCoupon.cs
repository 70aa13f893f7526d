using System.Text;

namespace Swoonly.Game;

/// <summary>The popup where a code becomes items.</summary>
public sealed class RedeemCoupon : Component
{
    const string Popup = "Popups/More/Redeem Coupon Popup";

    /// <summary>What comes along when a code is copied from a web page.</summary>
    static readonly char[] Surroundings = ['\r', '\n', ' ', '\t', '\u200b'];

    static string WentWrong => Translations.GetTranslation("text_went_wrong_title", "Something went wrong!");

    /// <summary>The Accept button.</summary>
    public void Redeem() => RedeemCouponCode(GameState.FindChild<InputField>(Popup + "/Dialog/InputField")?.Text ?? "");

    public static void RedeemCouponCode(string textField)
    {
        // A Japanese keyboard also writes letters as wide as its own signs, and nobody sees which ones a code wants.
        var code = textField.Normalize(NormalizationForm.FormKC).ToLowerInvariant().Trim(Surroundings);
        if (string.IsNullOrWhiteSpace(code))
        {
            FeedbackPopup.Tell(WentWrong, Translations.GetTranslation("text_coupon_empty", "Coupon field cannot be empty.\n\nPlease make sure to enter your\ncoupon code correctly."));
            return;
        }
        if (!KorvaneClient.LoggedIn)
        {
            FeedbackPopup.Tell(Translations.GetTranslation("text_error_title", "Error!"), Translations.GetTranslation("text_no_server", "Could not connect to server."));
            return;
        }
        SetButton(usable: false);
        KorvaneClient.RedeemCoupon(new() { CouponCode = code }, reply =>
        {
            SetButton(usable: true);
            var shown = Text.Escape(code.ToUpperInvariant());
            if (!reply.Succeeded)
            {
                FeedbackPopup.Tell(WentWrong, GetCouponErrorMessage(shown, reply.Error!.ErrorType));
                return;
            }
            KorvaneIntegration.ConsumeKorvaneInventory();
            Find()?.Find<InputField>("Dialog/InputField")?.Text = "";
            Find()?.Active = false;
            FeedbackPopup.Tell(Translations.GetTranslation("text_success_title", "Success!"), Translations.Format("text_coupon_redeemed", "Coupon\n{0}\nredeemed successfully!", shown));
        });
    }

    public static string GetCouponErrorMessage(string coupon, KorvaneResponseError.KorvaneError responseError)
    {
        var advice = responseError == KorvaneResponseError.KorvaneError.CouponAlreadyUsed
            ? Translations.GetTranslation("text_coupon_used", "You've already used this coupon.")
            : Translations.GetTranslation("text_coupon_check", "Please check that you entered your\ncoupon code correctly.");
        return $"<color=red>{advice}</color>\n\n" + Translations.Format("text_coupon_details", "<b>Coupon:</b> {0}\n<b>Error ID:</b> {1}\n<b>QNL ID:</b> {2}\n", coupon, responseError, GameState.AccountName(KorvaneClient.KorvaneId));
    }

    static SceneObject? Find() => GameState.FindChild(Popup);

    static void SetButton(bool usable) => Find()?.Find<Button>("Dialog/Accept Button")?.Interactable = usable;
}
