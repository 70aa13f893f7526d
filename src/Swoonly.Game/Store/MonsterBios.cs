namespace Swoonly.Game;

/// <summary>Introduces two girls who come together.</summary>
public sealed class MonsterBios : StoreBio
{
    static readonly Dictionary<KorvaneInventory.KorvaneItem, (Balance.GirlName One, Balance.GirlName Other, string Both, Func<string> Names)> Pairs = new()
    {
        [KorvaneInventory.KorvaneItem.JelleQuillzone] = (Balance.GirlName.Jelle, Balance.GirlName.Quillzone, "bios_fullBody_jelleQuillzone", static () => Translations.GetTranslation("scene_jelle_and_quillzone", "Jelle & Quillzone")),
        [KorvaneInventory.KorvaneItem.BonchovySpectrum] = (Balance.GirlName.Spectrum, Balance.GirlName.Bonchovy, "bios_fullBody_bonchovySpectrum", static () => Translations.GetTranslation("scene_bonchovy_and_spectrum", "Bonchovy & Spectrum")),
    };

    public void InitJelleQuillzone() => Init(KorvaneInventory.KorvaneItem.JelleQuillzone);
    public void InitBonchovySpectrum() => Init(KorvaneInventory.KorvaneItem.BonchovySpectrum);

    public void Init(KorvaneInventory.KorvaneItem item)
    {
        if (!Pairs.TryGetValue(item, out var pair)) return;
        Open((bios, achievements) =>
        {
            Object.Write("Dialog/Title", pair.Names);
            SetPicture("Mask/Full Body", bios, pair.Both);
            Introduce("Girl 1", pair.One, bios, achievements);
            Introduce("Girl 2", pair.Other, bios, achievements);
        });
    }

    void Introduce(string place, Balance.GirlName girl, Bundle bios, Bundle achievements)
    {
        Object.Write($"Dialog/{place}/Title/Text", Translations.TranslateGirlName(girl));
        Object.Write($"Dialog/{place}/Body/Text", BioText.Of(girl));
        SetPicture($"{place}/Montage", bios, "bios_thumbs_" + girl.ToLowerFriendlyString());
        SetPicture($"{place}/Body/Icon", achievements, "achievements_" + girl.ToLowerFriendlyString());
    }
}
