namespace Swoonly.Game;

/// <summary>Explains the privacy switches.</summary>
public sealed partial class GDPR
{
    public void ShowCrashInfo() => Explain("the_rest_gdpr_text_13", "Crash Info", "the_rest_gdpr_text_14",
        "When the game breaks, it can write down where that happened and send the report to us, without your help and without your name.\n\nReports about the same fault are put together, so we can find it and fix it sooner.\n\n"
        + "They carry a random ID that was made when you installed the game, and perhaps your Quenlow Studios ID, if that is enabled.");

    public void ShowPrivacyAdsInfo() => Explain("the_rest_gdpr_text_15", "Ad Info", "the_rest_gdpr_text_16",
        "Ads are optional in Swoonly.\n\nYou can watch ads to skip time, increase your in-game cash money, add a temporary speed multiplier and more.\n\nIf you disable ads, their buttons stay where they are, but nothing plays.");

    public void ShowPrivacyEngineAnalyticsInfo() => Explain("the_rest_gdpr_text_17", "Analytics Info", "the_rest_gdpr_text_18",
        "Anonymous analytics are collected during each game session in order to calculate things like average session time and daily active users.\n\nThis data is super handy and helps the dev team get to know their audience!");

    public void ShowPrivacyQuenlowAnalyticsInfo() => Explain("the_rest_gdpr_text_19", "Quenlow Data", "the_rest_gdpr_text_20",
        "We store data such as previous save sessions, the main login method and purchase history.\n\nThis data is necessary to provide the best game experience.\n\n"
        + "You can disable this option and still use the Store, the events and the ads.");

    void Explain(string titleKey, string title, string key, string text) => Say(Translations.GetTranslation(titleKey, title), Translations.GetTranslation(key, text));
}
