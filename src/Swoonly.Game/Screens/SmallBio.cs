namespace Swoonly.Game;

/// <summary>Introduces a girl whom the store sells.</summary>
public sealed class SmallBio : Component
{
    Bundle? _biosBundle;
    Bundle? _achievementsBundle;

    /// <summary>Shows her when her pictures are there.</summary>
    public void Init(Balance.GirlName girl)
    {
        _biosBundle = _achievementsBundle = null;
        Utilities.SetText(Object, "Dialog/Girl 1/Title", Translations.TranslateGirlName(girl));
        var name = girl.ToLowerFriendlyString();
        GameState.AssetManager?.GetBundle("universe/bios", false, bundle =>
        {
            _biosBundle = bundle;
            Utilities.SetText(Object, "Dialog/Girl 1/Background/Text", BioText.Of(girl));
            SetPicture("Background/Image", bundle, "bios_thumbs_" + name);
            SetPicture("Full Body", bundle, "bios_fullBody_" + name);
            ShowWhenComplete();
        });
        GameState.AssetManager?.GetBundle("universe/achievements", false, bundle =>
        {
            _achievementsBundle = bundle;
            SetPicture("Background/Icon", bundle, "achievements_" + name);
            ShowWhenComplete();
        });
    }

    protected override void OnDisabled()
    {
        GameState.AssetManager?.UnloadBundle(_biosBundle, true);
        GameState.AssetManager?.UnloadBundle(_achievementsBundle);
        _biosBundle = _achievementsBundle = null;
    }

    void ShowWhenComplete()
    {
        if (_biosBundle != null && _achievementsBundle != null) Object.Active = true;
    }

    void SetPicture(string path, Bundle? bundle, string asset)
    {
        if (Object.Find<Image>("Dialog/Girl 1/" + path) is { } image) image.Sprite = bundle?.Load<Sprite>(asset);
    }
}
