namespace Swoonly.Game;

public sealed partial class OfflineProgress
{
    /// <summary>What the report is called depends on where the time came from. Whoever skips it was not away.</summary>
    public void OnCurrentLanguage(int language)
    {
        var minutes = (int)_elapsedTime.TotalMinutes;
        var (title, label) = _reason switch
        {
            ProgressReason.None or ProgressReason.Offline => (Of("everything_else_56_0", "Offline Earnings"), Of("the_rest_offlinetime_text_42", "You were gone for:")),
            ProgressReason.JadeportAd => (Translations.Format("text_adwatch_thanks_bonus", "Thanks For Watching That Ad!\nBonus {0} Minutes", minutes), null),
            ProgressReason.VelvoraRegistration => (Translations.Format("text_registered_bonus", "Thanks For Registering!\nBonus {0} Minutes", minutes), null),
            ProgressReason.Timelord => (Of("text_timelord_skip", "Time Lord!\nSkipped 1 Week"), null),
            ProgressReason.DoubledProgress =>
                (Of("the_rest_adwatch_offline", "Thanks For Watching That Ad!\nYou Doubled Your Offline Progress"), Of("the_rest_extraprogress_text_3", "You got this much extra progress:")),
            ProgressReason.Timeskip => (Of("text_timeskip_earnings", "Time Skip Earnings"), null),
            ProgressReason.JadeportAdIncreaseMoney => (AdManager.CanIncreaseMoney
                ? Of("text_adwatch_thanks_double", "Thanks For Watching That Ad!\nYou Doubled Your Money:")
                : Of("text_adwatch_thanks_max", "Thanks For Watching That Ad!\nYou Hit the Max."), null),
            ProgressReason.JadeportAdIncome => (Translations.Format("text_adwatch_thanks_income", "Thanks For Watching That Ad!\n{0} Hours of Income:", AdManager.HoursOfIncome), null),
            ProgressReason.JadeportAdPhoneFlingSkip => (AdManager.IsWatched
                ? Of("text_adwatch_thanks", "Thanks For Watching That Ad!")
                : Translations.Format("the_rest_textparent_title_19", "{0} Min Time Skip", minutes), null),
            _ => (Of("text_timeskip_earnings", "Time Skip Earnings"), Of("the_rest_progress_text_2", "You got this much progress:")),
        };
        // The first line thanks for watching; whoever paid for silence watched nothing.
        if ((IsThanks || _reason == ProgressReason.DoubledProgress) && !AdManager.IsWatched) title = title[(title.IndexOf('\n') + 1)..];
        Object.Write("Dialog/Title Background/Title", title);
        Object.Write("Dialog/Offline Time/Text", label ?? Of("the_rest_skipped_text_1", "You skipped:"));
        Object.Write("Dialog/Offline Time/Text 2", Utilities.ToDuration(_elapsedTime));

        Object.Write("Dialog/Earnings Report", Of("the_rest_dialog_earningsreport_41", "You can earn up to 7 days of offline progress."));
        Object.Write("Dialog/PES Report", Of("text_pes_earnings", "Heads up!  You'll need to check back often on your progress!  Don't leave the ladies hanging!"));
        Object.Write("Dialog/Buttons/Watch Ad/Button Text", Translations.Format("the_rest_watchad_buttontext_43", "Get x{0}", KorvaneIntegration.AdsConfig.OfflineMultiplier));
        Object.Write("Dialog/Buttons/Close Button/Button Text", Translations.Exclaim(Of("everything_else_10_2", "Thanks")));

        static string Of(string key, string english) => Translations.GetTranslation(key, english);
    }
}
