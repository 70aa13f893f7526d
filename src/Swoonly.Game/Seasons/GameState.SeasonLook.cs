namespace Swoonly.Game;

/// <summary>The main scene in a season's colours, with its money and its music.</summary>
public sealed partial class GameState
{
    /// <summary>Where the diamond stands among the pictures of texts.</summary>
    const int CurrencyInTexts = 4;

    /// <summary>From the menu's upper edge to its first entry, in canvas units.</summary>
    const float MenuTop = 190;

    static readonly (string Path, bool Shown)[] SeasonParts =
    [
        ("Bottom UI/SkillsBTN", false), ("Bottom UI/GoalsBTN", true), ("Bottom UI/ReturnBTN", true), ("Bottom UI/ResetBTN", false), ("Bottom UI/LeaderboardBTN", false),
        ("Girls/Popups/Statistics/Memory Album", false), ("Girls/Girl List/GirlTabsButton", false),
    ];

    /// <summary>Where else money is shown that is the season's own now.</summary>
    static readonly string[] CurrencyIcons =
    [
        "Popups/Confirm Purchase/Dialog/Pay Button/Alternate Icon", "Popups/Diamonds Popup/Dialog/Alternate Icon", "Girls/Popups/Date Buy Popup/Dialog/Diamond Icon", "Top UI/Diamonds Button/Icon",
    ];

    static readonly (string Path, string Asset)[] SeasonSprites =
    [
        ("Girls/Girl Information/Affection Bar", "affectionmeter"), ("Top UI/Free Time", "topbar_time"), ("Hobbies/Hobby Viewer/HobbyViewer Overlay/Image", "hobby_gild"),
        ("Jobs/Job Viewer/JobViewer Overlay/Image", "job_gild"), ("Top UI/Diamonds Button", "diamondBTN"), ("Top UI/Money Background", "topbar_money"),
        ("Girls/Place", "backdrop"), ("Goals/Background", "backdrop"),
    ];

    void SetupPESUI()
    {
        TextIcons.Current = null;
        if (!Universe.PES || PesManager.ActivePES is not { IsPesLoaded: true } season) return;
        foreach (var (path, shown) in SeasonParts) Object.Show(path, shown);
        Object.Show("Bottom UI/TimeWarpBTN", season.IsTimeWarp);
        Colour(season);
        InitPesWatermark();
        if (Object.Find<LocalizedPrice>("Popups/PES/Strong Finish Popup/Dialog/Price") is { } price && season.FinishpackItemId is { } pack) price.ItemId = pack;
        if (Object.Find<CounterNote>("Top UI/Diamonds Button") is { } note) (note.Key, note.English) = ("scene_note_season_money", "Here you pay with these. Each new level brings some.");
        Object.Write("Popups/Max Speed Boost/Dialog/Text", static () => PurchasedMultiplier < MostPurchased
            ? Translations.GetTranslation("scene_you_are_nearly_as_fast", "You're nearly as fast as it gets, so only a part of this bundle's x4 boost would count. Buy it anyway?")
            : Translations.GetTranslation("scene_you_are_as_fast", "You're already as fast as it gets, so this bundle's x2 boost wouldn't change a thing. Buy it anyway?").Replace("2", "4", StringComparison.Ordinal));
        AssetManager!.GetBundle(season.DataAssetBundleName!, downloadWithoutPrompt: true, bundle =>
        {
            if (Exists && bundle != null) Dress(season, bundle);
        });
    }

    public void InitPesWatermark()
    {
        if (Object.Find("Top UI/PES Watermark") is not { } watermark) return;
        watermark.Find<Image>("Icon")?.Sprite = PesManager.ActivePES?.WatermarkIcon;
        watermark.Active = true;
    }

    /// <summary>The button that shows what a season gives. While the season runs it stands beside the way in, from the first claimed goal on.</summary>
    public void ShowPESRewards(SceneObject pesButtonContainer, PesManager pes)
    {
        if (Universe.PES || pesButtonContainer.Find("PES Rewards") is not { } button) return;
        button.Active = !pes.IsLive(Utilities.ServerTimeWithOffset) || Goals.IsClaimed(1, Goals.ClaimedIn(pes));
        button.Get<Button>().Rebind(() => Object.Find<PesRewards>("Popups/PES Rewards Popup")?.Init(pes));
    }

    void Colour(PesManager season)
    {
        foreach (var part in new[] { "Bottom UI BG", "Bottom UI", "Toast Tray", "Toast Tray/Rim" }) Paint(part, season.BottomNavColor);
        foreach (var button in BottomUI?.Children ?? [])
            button.Find<Image>("Touch")?.Tint = season.BottomNavColor;
        Paint("Top UI BG", season.TopBarPrimaryColor);
        // The top bar, the popups and the sheets hang from the same cloth.
        foreach (var cloth in Object.AllBelow<Image>())
            if (cloth.Sprite?.Name is { } name && name.Contains("awning", StringComparison.Ordinal))
                cloth.Tint = name.EndsWith("-stripes", StringComparison.Ordinal) ? season.TopBarSecondaryColor : season.TopBarPrimaryColor;
        Paint("Popups/Modern Intro/Background", season.IntroBackgroundColor);
        if (Object.Get<PanelScript>() is { } panels) (panels.BottomColor, panels.BottomSelectedColor) = (season.BottomNavColor, season.BottomNavSelectedColor);
    }

    void Dress(PesManager season, Bundle bundle)
    {
        if (bundle.Load<Sprite>("diamond") is { } currency) ShowCurrency(currency);
        foreach (var (path, asset) in SeasonSprites)
            if ((bundle.Load<Sprite>(asset + Timeline.Value) ?? bundle.Load<Sprite>(asset)) is { } sprite) Object.Find<Image>(path)?.Sprite = sprite;
        RestInSeason(Object.Find<Image>("Girls/Place")?.Sprite);
        PlaySeasonMusic(season, bundle);
        WireStopwatch();
        WidenGirlList();
        CloseUpMenu();
    }

    /// <summary>His sofa stays at home, too.</summary>
    void RestInSeason(Sprite? place)
    {
        if (Object.Find<JobAvatar>("Jobs") is { } worker) worker.Idle1 = worker.Idle2 = place;
        if (Object.Find<HobbyAvatar>("Hobbies") is { } learner) learner.Idle1 = learner.Idle2 = place;
    }

    void ShowCurrency(Sprite currency)
    {
        TextIcons.Current = TextIcons.Current.With(CurrencyInTexts, currency);
        var rows = new[] { "Jobs", "Hobbies" }.SelectMany(panel => Object.Find(panel)?.AllBelow<Image>() ?? []).Where(static i => i.Object.Name is "Diamond Icon");
        foreach (var image in CurrencyIcons.Select(Object.Find<Image>).OfType<Image>().Concat(rows)) image.Sprite = currency;
        Object.Find<StoreUI>("Store Revamp")?.SetPesCurrency(currency);
        GetIntroScreen()?.PESParticle = currency;
    }

    /// <summary>A season has no groups of girls, so the list takes the place of their button.</summary>
    void WidenGirlList()
    {
        if (Object.Find<ScrollView>("Girls/Girl List/Scroll View") is not { } list) return;
        list.Object.OffsetMin = Vector2.Zero;
        if (list.Content.Get<LayoutGroup>() is { } row) row.Padding = row.Padding with { Left = row.Padding.Right };
        list.Content.LayoutNow();
        list.Scrolled = Vector2.Zero;
    }

    /// <summary>The album stays at home, and the menu's entries take its place.</summary>
    void CloseUpMenu()
    {
        if (Object.Find<Grid>("Popups/More/More Panel") is { } entries) entries.Padding = entries.Padding with { Top = MenuTop };
    }

    void PlaySeasonMusic(PesManager season, Bundle bundle)
    {
        if (season.MusicTrack is { Length: > 0 } track) Object.Get<Audio>()?.PlayMusic(bundle.Load<Clip>(track) ?? Assets.Find<Clip>(track));
    }

    void Paint(string path, Color color) => Object.Find<Image>(path)?.Tint = color;
}
