namespace Swoonly.Game;

/// <summary>Pictures arrive one after the other. A bundle stays until the page that shows it has slid out.</summary>
public sealed partial class Album
{
    readonly List<Bundle> _currentBundles = [];
    readonly List<Bundle> _bundlesToUnload = [];

    /// <summary>Counts pages: what was loaded for an earlier one comes too late.</summary>
    int visit;

    public bool IsLoadingBundle { get; private set; }

    IEnumerator LoadAlbumAssets(Girl girl)
    {
        var mine = visit;
        var isWhole = true;
        IsLoadingBundle = true;
        for (var i = 0; i < Slots.Length; i++)
        {
            if (!AlbumPictures.Contains(NumberOf((int)girl.GirlName, i))) continue;
            var isDate = i >= PinupsOfGirl;
            var request = new Girl.LoadImageAsyncRequest(girl, (isDate ? Girl.SpriteType.Moonlight - PinupsOfGirl : Girl.SpriteType.Intro) + i);
            yield return request.GetSpriteAsync();
            if (!Keep(request.Bundle, mine)) yield break;
            isWhole &= request.Sprite != null;
            if (isDate) Slots[i].Show(PlaceOf(i - PinupsOfGirl), request.Sprite, Dates[i - PinupsOfGirl]);
            else Slots[i].Show(request.Sprite);
        }
        IsLoadingBundle = false;
        if (!isWhole) OfferAgain();
    }

    IEnumerator InitMiscPage(int page)
    {
        var mine = visit;
        IsLoadingBundle = true;
        var promotions = GameState.AssetManager!.GetBundleAsync(PromotionBundle, downloadWithoutPrompt: false);
        yield return promotions;
        if (!Keep(promotions.AssetBundle, mine)) yield break;
        if (promotions.AssetBundle is not { } bundle)
        {
            IsLoadingBundle = false;
            OfferAgain();
            yield break;
        }
        for (var i = 0; i < Slots.Length; i++)
        {
            var pinup = page * IMAGES_PER_PAGE + i;
            if (!HasExclusive(pinup)) continue;
            var picture = bundle.LoadAsync<Sprite>(sfwPinupNames[pinup]);
            yield return picture;
            if (visit != mine) yield break;
            if (picture.Asset != null) Slots[i].Show(picture.Asset);
            else Slots[i].Lock("");
        }
        IsLoadingBundle = false;
    }

    void OfferAgain() => LoadFailure.Show(Window, () => InitPage(Shown));

    /// <returns>False when the player has turned the page meanwhile: then nobody needs the bundle.</returns>
    bool Keep(Bundle? bundle, int forVisit)
    {
        if (forVisit != visit) GameState.AssetManager?.UnloadBundle(bundle, unloadAllLoadedObjects: true);
        else if (bundle != null) _currentBundles.Add(bundle);
        return forVisit == visit;
    }

    void LeavePictures()
    {
        visit++;
        IsLoadingBundle = false;
        _bundlesToUnload.AddRange(_currentBundles);
        _currentBundles.Clear();
    }

    void UnloadAssets()
    {
        foreach (var slot in OldSlots) slot.Clear();
        foreach (var bundle in _bundlesToUnload) GameState.AssetManager?.UnloadBundle(bundle, unloadAllLoadedObjects: true);
        _bundlesToUnload.Clear();
    }

    static Sprite? PlaceOf(int date) => Universe.Dates.TryGetValue((short)(date + 1), out var data) ? Date.PlaceOf(data) : null;
}
