namespace Swoonly.Game;

/// <summary>Pictures and list rows of the universe being played.</summary>
public sealed partial class Universe
{
    const string GiftIcons = "universe/gift_icons";

    /// <summary>Girls whose list picture changes once they are won. In a season most have nothing to turn into.</summary>
    static readonly Dictionary<Balance.GirlName, string> LoverIcons = new()
    {
        [Balance.GirlName.Bearverly] = "girllist_iconBearverly2UNLOCKED", [Balance.GirlName.Alpha] = "girllist_iconAlpha2UNLOCKED", [Balance.GirlName.Generica] = "girllist_iconGenerica2UNLOCKED",
        [Balance.GirlName.Lydia] = "girllist_iconLydia2UNLOCKED", [Balance.GirlName.Eva] = "girllist_iconEva2UNLOCKED", [Balance.GirlName.DarkOne] = "girllist_iconDarkOneGONE",
        [Balance.GirlName.VEzara] = "girllist_iconRUravizuruGONE", [Balance.GirlName.Zerad] = "girllist_iconZerad2UNLOCKED",
    };

    static readonly Dictionary<Balance.GirlName, string> Portraits = new()
    {
        [Balance.GirlName.Zerad] = "girllist_iconZerad1UNLOCKED", [Balance.GirlName.Lydia] = "girllist_iconLydiaUNLOCKED",
    };

    /// <summary>In a season these three are what they became in the main game.</summary>
    static readonly Dictionary<Balance.GirlName, string> SeasonIcons = new()
    {
        [Balance.GirlName.Generica] = "girllist_iconGenerica2UNLOCKED", [Balance.GirlName.Zerad] = "girllist_iconZerad1UNLOCKED", [Balance.GirlName.Eva] = "girllist_iconEva2UNLOCKED",
    };

    static Bundle? _giftsIcons;

    IEnumerator LoadGiftIcons()
    {
        if (PES && PesManager.ActivePES?.DataAssetBundleName is { } season) yield return LoadGiftIconsFromBundle(season);
        yield return LoadGiftIconsFromBundle(GiftIcons);
    }

    static IEnumerator LoadGiftIconsFromBundle(string bundleName)
    {
        var request = GameState.AssetManager!.GetBundleAsync(bundleName, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle is not { } bundle) yield break;
        _giftsIcons = bundle;
        // The season's own pictures were there first.
        foreach (var gift in Gifts.Values)
            if (gift.GetSprite() == null) gift.SetSprite(bundle.Load<Sprite>(gift.GetDefaultSpriteKey()));
    }

    /// <summary>Some girls see another picture of the same gift.</summary>
    public static void LoadGiftIconsForGirl(Balance.GirlName girl)
    {
        if (_giftsIcons == null)
        {
            Log.Error("[Universe] Tried to call LoadGiftIconsForGirl before LoadGiftIconsFromBundle");
            return;
        }
        foreach (var gift in Gifts.Values)
            if (gift.GetOverrideSpriteKeys()?.GetValueOrDefault(girl) is { } key && gift.GetSprite(girl) == gift.GetSprite() && _giftsIcons.Load<Sprite>(key) is { } picture) gift.SetSprite(girl, picture);
    }

    IEnumerator LoadOutfitIcons()
    {
        var request = GameState.AssetManager!.GetBundleAsync(GiftIcons, downloadWithoutPrompt: false);
        yield return request;
        if (request.AssetBundle is not { } bundle) yield break;
        foreach (var outfit in Outfits.Values) outfit.Sprite = bundle.Load<Sprite>(outfit.SpriteKey);
        Log.Info($"Loaded {Outfits.Count} outfits from .csv");
    }

    static void InitializeDateImages()
    {
        var manager = GameState.AssetManager!;
        var places = PES ? PesManager.ActivePES?.DataAssetBundleName ?? "" : "universe/dates";
        manager.GetBundle(places, downloadWithoutPrompt: false, pictures => manager.GetBundle("universe/date_icons", downloadWithoutPrompt: false, icons =>
        {
            foreach (var date in Dates.Values)
            {
                date.Icon = icons?.Load<Sprite>(date.IconSpriteKey);
                date.Sprite1 = pictures?.Load<Sprite>("DATEimg_" + date.SpriteKey);
                date.Sprite2 = pictures?.Load<Sprite>($"DATEimg_{date.SpriteKey}2") ?? date.Sprite1;
            }
        }));
    }

    /// <summary>Builds the lists of jobs, hobbies, dates and girls.</summary>
    IEnumerator PopulateUniverseData()
    {
        GirlList.Clear();
        var avatars = GameState.AssetManager!.GetBundleAsync("universe/hobbies_jobs", downloadWithoutPrompt: false);
        yield return avatars;
        if (avatars.AssetBundle == null) yield break;
        AvatarBundles.Clear();
        AvatarBundles.Add(avatars.AssetBundle);
        if (PES)
        {
            var season = GameState.AssetManager.GetBundleAsync(PesManager.ActivePES?.DataAssetBundleName ?? "", downloadWithoutPrompt: false);
            yield return season;
            if (season.AssetBundle != null) AvatarBundles.Add(season.AssetBundle);
        }
        LoadJobAndHobbyAvatars();
        yield return null;
        AddDates();
        yield return AddGirls();
    }

    void AddDates()
    {
        if (Panel("Girls/Popups/Dating/Dialog/Scroll View/Viewport/Content") is { } list)
            foreach (var date in Dates.Values.OrderBy(static d => d.Id)) Row<Date>("date-button", list).Data = date;
        InitializeDateImages();
    }

    IEnumerator AddGirls()
    {
        var icons = GameState.AssetManager!.GetBundleAsync("universe/girl_icons", downloadWithoutPrompt: false);
        yield return icons;
        if (icons.AssetBundle == null || Panel("Girls/Girl List/Scroll View/Viewport/Content Panel") is not { } girls) yield break;
        foreach (var model in Girls.Values.Order().ToArray())
        {
            AddGirl(model, girls);
            if (GirlList.Count % 10 == 0) yield return null;
        }
        GameState.currentState?.Run(LoadGirlIconsAsync(icons.AssetBundle, [.. GirlList.Values]));
    }

    void LoadJobAndHobbyAvatars()
    {
        if (Panel("Jobs/Scroll View/Content Panel") is { } jobs)
            foreach (var job in Jobs.Values.OrderBy(static j => j.Id))
            {
                var row = Row<Job2>("job-row", jobs);
                row.JobType = job.Type;
                row.Data = job;
                ShowPicture(row.Object, "jobs/", job.SpriteKey);
            }
        if (Panel("Hobbies/Scroll View/Content Panel") is { } hobbies)
            foreach (var hobby in Hobbies.Values.OrderBy(static h => h.Id))
            {
                var row = Row<Hobby2>("hobby-row", hobbies);
                row.Data = hobby;
                ShowPicture(row.Object, "hobbies/", hobby.SpriteKey);
            }
    }

    void AddGirl(GirlModel model, SceneObject panel)
    {
        var row = Row<Girl>("girl-row", panel);
        GirlList[model.Id] = row;
        row.GirlName = model.GirlName;
        row.Data = model;
        row.Choose(false);
        // She is on the list, and nobody has ever seen her there.
        if (row.GirlName == Balance.GirlName.Velvora) row.Object.Active = false;
        if (row.Object.Get<Button>() is { } card)
        {
            card.Clicked.Add(row.ShowWayToHer);
            card.Interactable = model.WayToHer != null;
        }
        row.Object.Find<Button>("Unlocked")?.Clicked.Add(() => GameState.GetGirlScreen()?.SetGirl(row));
    }

    /// <summary>The first five at once, then one a frame: nobody sees further at the start.</summary>
    static IEnumerator LoadGirlIconsAsync(Bundle icons, Girl[] girls)
    {
        for (var i = 0; i < girls.Length; i++)
        {
            var girl = girls[i];
            if (!girl.Exists) yield break;
            girl.Object.Find<Image>("Locked/Picture")?.Sprite = icons.Load<Sprite>(PES && girl.GirlName == Balance.GirlName.Zerad ? "girllist_iconzeradLOCKED2" : $"girllist_icon{girl.Data.Name}LOCKED");
            girl.Object.Find<Image>("Unlocked/Frame/Picture")?.Sprite = icons.Load<Sprite>(PES && SeasonIcons.TryGetValue(girl.GirlName, out var season) ? season : $"girllist_icon{girl.Data.Name}UNLOCKED");
            if (Portraits.TryGetValue(girl.GirlName, out var portrait)) girl.Portrait = icons.Load<Sprite>(portrait);
            if (LoverIcons.TryGetValue(girl.GirlName, out var lover) && CanTurn(girl)) girl.LoverIcon = icons.Load<Sprite>(lover);
            if (girl.GirlName == Balance.GirlName.Dodizez) girl.Object.Add<DodizezSpinner>().Spinner = Assets.Find<Sprite>("spinner");
            girl.SetIcon();
            if (i >= 4) yield return null;
        }

        static bool CanTurn(Girl girl) => !PES || girl.GirlName switch
        {
            Balance.GirlName.Zerad or Balance.GirlName.Lydia => true,
            Balance.GirlName.Bearverly => girl.Clothing is Requirement.OutfitType.Human or Requirement.OutfitType.Fantasy,
            Balance.GirlName.Alpha or Balance.GirlName.Generica => girl.Clothing == Requirement.OutfitType.Human,
            _ => false,
        };
    }

    SceneObject? Panel(string path) => Object.Find(path);

    static T Row<T>(string template, SceneObject panel) where T : Component, new()
    {
        var row = (Assets.Find<SceneObject>(template) ?? throw new InvalidOperationException($"there is no template \"{template}\"")).CopyTo(panel);
        return row.Get<T>() ?? row.Add<T>();
    }

    /// <summary>A season names its own in its bundle.</summary>
    static void ShowPicture(SceneObject row, string folder, string name)
    {
        row.Find<Image>("Picture")?.Sprite = (PES ? AvatarBundles[^1].Load<Sprite>(name) : null) ?? Assets.Find<Sprite>(folder + name);
    }
}
