namespace Swoonly.Game;

/// <summary>All pictures of a page are fetched at once: one after the other, the last would come when the page has long slid in. A bundle stays until the page that shows it has slid out.</summary>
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
        var pictures = Enumerable.Range(0, Slots.Length).Where(i => AlbumPictures.Contains(NumberOf((int)girl.GirlName, i))).Select(i =>
        {
            var request = new Girl.LoadImageAsyncRequest(girl, (i >= PinupsOfGirl ? Girl.SpriteType.Moonlight - PinupsOfGirl : Girl.SpriteType.Intro) + i);
            return (i, request, GameState.currentState!.Run(request.GetSpriteAsync()));
        }).ToArray();
        foreach (var (i, request, search) in pictures)
        {
            yield return search;
            if (!Keep(request.Bundle, mine)) continue;
            var isDate = i >= PinupsOfGirl;
            isWhole &= request.Sprite != null;
            if (isDate) Slots[i].Show(PlaceOf(i - PinupsOfGirl), request.Sprite, Dates[i - PinupsOfGirl]);
            else Slots[i].Show(request.Sprite);
        }
        if (visit != mine) yield break;
        IsLoadingBundle = false;
        if (!isWhole) OfferAgain();
    }

    IEnumerator InitMiscPage()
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
        foreach (var (i, picture) in exclusive.Index().Where(static e => HasExclusive(e.Item)).Select(e => (e.Index, bundle.LoadAsync<Sprite>(sfwPinupNames[e.Item]))).ToArray())
        {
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
        GameState.AssetManager?.UnloadAll(_bundlesToUnload);
    }

    static Sprite? PlaceOf(int date) => Universe.Dates.TryGetValue((short)(date + 1), out var data) ? Date.PlaceOf(data) : null;
}
