namespace Swoonly.Game;

/// <summary>Texts of the main scene that are written again after a change of language.</summary>
public static partial class Translations
{
    // Of a girl in the list, in canvas units.
    const float NarrowestCard = 170;
    const float CardEdges = 14;

    public static string statsTransTime => GetTranslation("everything_else_25_0", "Time Blocks:");
    public static string statsTransMoney => GetTranslation("everything_else_25_1", "Money Earned:");
    public static string statsTransGirls => GetTranslation("everything_else_25_2", "Girls Met:");
    public static string statsTransJobs => GetTranslation("everything_else_25_3", "Jobs Unlocked") + ": ";
    public static string statsTransHobbies => GetTranslation("everything_else_25_4", "Hobbies Learned:");
    public static string statsTransHearts => GetTranslation("everything_else_25_5", "Hearts Earned:");
    public static string statsTransDates => GetTranslation("everything_else_25_6", "Dates Taken:");
    public static string statsTransGifts => GetTranslation("everything_else_25_7", "Gifts Given:");
    public static string statsTransResetBoost => GetTranslation("everything_else_26_0", "Reset Boost");
    public static string statsTransBonusAdd => GetTranslation("everything_else_27_0", "Bonus Add");

    public static void UpdateUI(SceneObject rootObject)
    {
        rootObject.Write("Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Starter Pack/Value", Format("the_rest_starterpack_value_26", "{0} value!", "$15"));
        rootObject.Find<Girls>("Girls")?.UpdateHeartText(true);
        rootObject.Write("Jobs/Job Viewer/Gilding FYI/Text 2", Job2.TellGilded(Format("the_rest_gildingfyi_text2_107", "Gild\n<sprite index=4> {0}\n<sprite index=2> x5 output", HobbyGild.JobGildCost)));
        rootObject.Write("Hobbies/Hobby Viewer/Gilding FYI/Text 2", Format("the_rest_gildingfyi_text2_106", "Gild\n<sprite index=4> {0}\n<sprite index=5> x16 faster", HobbyGild.HobbyGildCost));

        rootObject.Write("Store Revamp/Content/Special Content/Speed Boosts/Parent/Layout/Footer", Universe.PES
            ? GetTranslation("the_rest_pes_ui_23", "Max Purchased Boost of x64")
            : GetTranslation("everything_else_116_0", "Max Purchased Boost of x8,192"));
        rootObject.Find<Store2>("Store Revamp")?.UpdateUI();
    }

    /// <summary>Names and conditions of the girl list.</summary>
    public static void UpdateGirlNames()
    {
        if (GameState.currentState?.Object.Find<Girls>("Girls") is not { } screen) return;
        foreach (var girl in screen.Rows) WriteGirl(girl.Object, girl);
        Girl.InitDeeplinking();
    }

    static void WriteGirl(SceneObject row, Girl girl)
    {
        var name = TranslateGirlName(girl.GirlName);
        if (Universe.PES && name == "Unknown") name = girl.Data.Name;
        if (name.Length == 0) Log.Error($"{girl.GirlName} has no translation");
        // Until one has met her, the first impression is all there is.
        if (!Universe.PES && girl is { GirlName: Balance.GirlName.Zerad, Love: 0, Hearts: 0 }) name = GetTranslation("everything_else_2_38", "Generica");
        if (row.Find<Text>("Name") is { } label)
        {
            label.Value = name;
            // Two friends with one card, or a long name: the card is as wide as that, once it is shown.
            row.Width = label.Object.Active ? Math.Max(NarrowestCard, label.Object.PreferredSize.X + CardEdges) : NarrowestCard;
        }
        row.Find<Text>("Requirement")?.Value = GetGirlRequirement(girl);
    }
}
