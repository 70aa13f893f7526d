namespace Swoonly.Game;

/// <summary>Introduces one girl.</summary>
public sealed class SmallBio : StoreBio
{
    public void Init(Balance.GirlName girl) => Open((bios, achievements) =>
    {
        var name = girl.ToLowerFriendlyString();
        Object.Write("Dialog/Girl 1/Title", Translations.TranslateGirlName(girl));
        Object.Write("Dialog/Girl 1/Background/Text", BioText.Of(girl));
        SetPicture("Girl 1/Background/Image", bios, "bios_thumbs_" + name);
        SetPicture("Girl 1/Full Body", bios, "bios_fullBody_" + name);
        SetPicture("Girl 1/Background/Icon", achievements, "achievements_" + name);
    });
}
