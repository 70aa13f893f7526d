namespace Swoonly.Game;

/// <summary>What the store tells about somebody.</summary>
static class BioText
{
    public static string Of(Balance.GirlName girl)
    {
        if (Universe.MainUniverse?.Stats is not { } everybody || everybody.GetValueOrDefault(girl.MainId()) is not { } stats) return "";
        var isDodizez = girl == Balance.GirlName.Dodizez;
        var age = isDodizez ? GirlStats.AgeOfDodizez(Time.Now).ToString(CultureInfo.InvariantCulture) : Field(1, stats.Age);
        var description = Field(17, stats.Description);
        if (isDodizez) description = description.Replace("%AGE%", age, StringComparison.Ordinal).Replace("25", age, StringComparison.Ordinal);
        (string Label, string Text)[] lines =
        [
            (Translations.GetTranslation("the_rest_height", "Height:"), Field(16, stats.Height.Replace(".", Translations.CultureContext.NumberFormat.NumberDecimalSeparator, StringComparison.Ordinal))),
            (Translations.GetTranslation("everything_else_13_2", "Age:"), age),
            .. GirlStats.BustDiffers(everybody.Values) ? [(Translations.GetTranslation("everything_else_13_11", "Bust:"), Translations.TranslateBust(stats.Bust))] : Array.Empty<(string, string)>(),
            (Translations.GetTranslation("the_rest_type", "Type:"), Field(15, stats.Type)),
        ];
        return string.Join('\n', lines.Select(static l => Translations.InOneLine($"<b>{l.Label}</b>\n{l.Text}"))) + "\n\n" + description;

        string Field(int number, string english) => Translations.GetTranslation($"stats_{(int)girl}_{number}", english);
    }
}
