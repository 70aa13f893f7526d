namespace Swoonly.Game;

/// <summary>Explains the privacy switches.</summary>
public sealed partial class GDPR
{
    public void ShowCrashInfo() => Explain("the_rest_gdpr_text_13", "Crash Info", "the_rest_gdpr_text_14",
        "When the game breaks, it writes down where that happened and what went before. That way the fault is found and fixed sooner.\n\n"
        + "The report is a file in the folder of your saves. It never leaves this computer by itself.");

    public void ShowPrivacyAdsInfo() => Explain("the_rest_gdpr_text_15", "Ad Info", "the_rest_gdpr_text_16",
        "Ads are optional in Swoonly.\n\nYou can watch ads to skip time, increase your in-game cash money, add a temporary speed multiplier and more.\n\nIf you disable ads, their buttons stay where they are, but nothing plays.");

    public void ShowPrivacyEngineAnalyticsInfo() => Explain("the_rest_gdpr_text_17", "Analytics Info", "the_rest_gdpr_text_18",
        "Anonymous analytics count things like average session time and daily active users.\n\nIn this edition nobody collects them. If that ever changes, your no stays a no.");

    public void ShowPrivacyQuenlowAnalyticsInfo() => Explain("the_rest_gdpr_text_19", "Quenlow Data", "the_rest_gdpr_text_20",
        "Your account keeps data such as previous save sessions, the main login method and purchase history.\n\nIn this edition it lives inside the program, on your computer.\n\n"
        + "You can disable this option and still use the Store, the events and the ads.");

    static void Explain(string titleKey, string title, string key, string text) => FeedbackPopup.Tell(Translations.GetTranslation(titleKey, title), Translations.GetTranslation(key, text));
}
