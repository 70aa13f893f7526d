namespace Swoonly.Game;

/// <summary>The popup where a code becomes items.</summary>
public sealed class RedeemCoupon : Component
{
    const string Popup = "Popups/More/Redeem Coupon Popup";

    /// <summary>What comes along when a code is copied from a web page.</summary>
    static readonly char[] Surroundings = ['\r', '\n', ' ', '\t', '\u200b'];

    /// <summary>Where players write when something is wrong.</summary>
    public static string SupportAddress { get; set; } = "support@swoonly.invalid";

    /// <summary>The Accept button.</summary>
    public void Redeem() => RedeemCouponCode(GameState.FindChild<InputField>(Popup + "/Dialog/InputField")?.Text ?? "");

    public static void RedeemCouponCode(string textField)
    {
        var code = textField.ToLowerInvariant().Trim(Surroundings);
        if (string.IsNullOrWhiteSpace(code))
        {
            Say("Something went wrong!", "Coupon field cannot be empty.\n\nPlease make sure to enter your\ncoupon code correctly.");
            return;
        }
        if (!KorvaneClient.LoggedIn)
        {
            Say("Error!", "Could not connect to server.");
            return;
        }
        SetButton(usable: false);
        KorvaneClient.RedeemCoupon(new() { CouponCode = code }, reply =>
        {
            SetButton(usable: true);
            var shown = code.ToUpperInvariant();
            if (!reply.Succeeded)
            {
                Say("Something went wrong!", GetCouponErrorMessage(shown, reply.Error!.ErrorType));
                return;
            }
            KorvaneIntegration.ConsumeKorvaneInventory();
            if (Find()?.Find<InputField>("Dialog/InputField") is { } field) field.Text = "";
            if (Find() is { } popup) popup.Active = false;
            Say("Success!", $"Coupon\n{shown}\nredeemed successfully!");
        });
    }

    public static string GetCouponErrorMessage(string coupon, KorvaneResponseError.KorvaneError responseError) =>
        $"<color=red>If you're sure you entered your\ncoupon code correctly, contact\n<b>{SupportAddress}</b>\nand include the below information.</color>\n\n"
        + $"<b>Coupon:</b> {coupon}\n<b>Error ID:</b> {responseError}\n<b>QNL ID:</b> {KorvaneClient.KorvaneId:X}\n";

    static SceneObject? Find() => GameState.currentState?.Object.Find(Popup);

    static void SetButton(bool usable)
    {
        if (Find()?.Find<Button>("Dialog/Accept Button") is { } button) button.Interactable = usable;
    }

    static void Say(string title, string content) =>
        GameState.currentState?.Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData().Center(true).SetText(title, content));
}
