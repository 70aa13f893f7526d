namespace Swoonly.Game;

/// <summary>The save was damaged before this start: the player hears it before anything is built on what is left.</summary>
public sealed partial class TitleScreen
{
    static Preferences? told;

    /// <summary>Says what is missing, and where the damaged file lies.</summary>
    public SceneObject? DamagePopup { get; set; }

    /// <summary>Once a run.</summary>
    IEnumerator TellAboutDamage()
    {
        var save = Preferences.Player;
        if (told == save || DamagePopup == null || DescribeDamage(save) is not { } text) yield break;
        told = save;
        DamagePopup.Write("Dialog/Text", text);
        DamagePopup.Active = true;
        yield return Wait.Until(() => !DamagePopup.Active);
    }

    static string? DescribeDamage(Preferences save)
    {
        var isFromSpare = save.LoadedFrom?.EndsWith(".spare", StringComparison.Ordinal) ?? false;
        if (save.PutAside.Count == 0)
            return isFromSpare ? Translations.GetTranslation("save_gone", "Your newest save is gone, so the one before it is used. The last minutes may be missing.") : null;
        var files = string.Join(", ", save.PutAside.Select(static path => Path.GetFileName(path)));
        return isFromSpare
            ? Translations.Format("save_spare_used", "Your newest save was damaged, so the one before it is used. The last minutes may be missing. The damaged file is kept as {0}.", files)
            : Translations.Format("save_nothing_left", "Your save was damaged, and none of it could be read. If you have a copy, quit now and put it in its place; otherwise a new game begins. The damaged file is kept as {0}.", files);
    }
}
