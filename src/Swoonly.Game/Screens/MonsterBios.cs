namespace Swoonly.Game;

/// <summary>Introduces two girls who come together.</summary>
public sealed class MonsterBios : Component
{
    static readonly Dictionary<KorvaneInventory.KorvaneItem, (Balance.GirlName One, Balance.GirlName Other, string Both)> Pairs = new()
    {
        [KorvaneInventory.KorvaneItem.JelleQuillzone] = (Balance.GirlName.Jelle, Balance.GirlName.Quillzone, "bios_fullBody_jelleQuillzone"),
        [KorvaneInventory.KorvaneItem.BonchovySpectrum] = (Balance.GirlName.Spectrum, Balance.GirlName.Bonchovy, "bios_fullBody_bonchovySpectrum"),
    };

    Bundle? _biosBundle;
    Bundle? _achievementsBundle;

    public void InitJelleQuillzone() => Init(KorvaneInventory.KorvaneItem.JelleQuillzone);
    public void InitBonchovySpectrum() => Init(KorvaneInventory.KorvaneItem.BonchovySpectrum);

    /// <summary>Shows them when their pictures are there.</summary>
    public void Init(KorvaneInventory.KorvaneItem item)
    {
        if (!Pairs.TryGetValue(item, out var pair)) return;
        GameState.AssetManager?.GetBundle("universe/achievements", false, bundle =>
        {
            _achievementsBundle = bundle;
            SetPicture("Girl 1/Body/Icon", bundle, "achievements_" + pair.One.ToLowerFriendlyString());
            SetPicture("Girl 2/Body/Icon", bundle, "achievements_" + pair.Other.ToLowerFriendlyString());
            ShowWhenComplete();
        });
        GameState.AssetManager?.GetBundle("universe/bios", false, bundle =>
        {
            _biosBundle = bundle;
            SetPicture("Mask/Full Body", bundle, pair.Both);
            Introduce("Girl 1", pair.One);
            Introduce("Girl 2", pair.Other);
            ShowWhenComplete();
        });
    }

    protected override void OnDisabled()
    {
        GameState.AssetManager?.UnloadBundle(_biosBundle, true);
        GameState.AssetManager?.UnloadBundle(_achievementsBundle);
        _biosBundle = _achievementsBundle = null;
    }

    void Introduce(string place, Balance.GirlName girl)
    {
        Utilities.SetText(Object, $"Dialog/{place}/Title/Text", Translations.TranslateGirlName(girl));
        Utilities.SetText(Object, $"Dialog/{place}/Body/Text", BioText.Of(girl));
        SetPicture($"{place}/Montage", _biosBundle, "bios_thumbs_" + girl.ToLowerFriendlyString());
    }

    void ShowWhenComplete()
    {
        if (_biosBundle != null && _achievementsBundle != null) Object.Active = true;
    }

    void SetPicture(string path, Bundle? bundle, string asset)
    {
        if (Object.Find<Image>("Dialog/" + path) is { } image) image.Sprite = bundle?.Load<Sprite>(asset);
    }
}
