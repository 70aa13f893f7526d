namespace Swoonly.Game;

/// <summary>Her row in the list.</summary>
public sealed partial class Girl
{
    static readonly Dictionary<Balance.GirlName, int> EventsOfPhoneGirls = new()
    {
        [Balance.GirlName.Dorov] = 4, [Balance.GirlName.Ruri] = 8, [Balance.GirlName.Generica] = 11, [Balance.GirlName.Sawyer] = 29, [Balance.GirlName.Renee] = 50, [Balance.GirlName.Lake] = 68,
        [Balance.GirlName.Nova] = 87, [Balance.GirlName.Babybelle] = 96, [Balance.GirlName.Amelia] = 99, [Balance.GirlName.MissDesiree] = 108, [Balance.GirlName.Honey] = 135, [Balance.GirlName.Willow] = 153, [Balance.GirlName.Sofia] = 174,
    };

    float portraitToggle = -2;

    public void SetIcon()
    {
        if (LoverIcon == null || Object.Find<Image>("Unlocked/Frame/Picture") is not { } icon) return;
        if (Universe.PES)
        {
            if (Clothing is Requirement.OutfitType.Human or Requirement.OutfitType.Fantasy) icon.Sprite = LoverIcon;
        }
        else if (GirlName == Balance.GirlName.Zerad)
        {
            if ((hearts == 0 && love == 0) || Portrait == null) return;
            icon.Sprite = Portrait;
            Translations.UpdateGirlNames();
        }
        else if (GirlName != Balance.GirlName.Lydia && (Love == (int)LoveLevel.Lover || (GirlName == Balance.GirlName.Eva && Love >= 1))) icon.Sprite = LoverIcon;
    }

    /// <summary>Two girls lose their disguise for a second now and then.</summary>
    protected override void OnFrame()
    {
        if (GirlName is not (Balance.GirlName.Zerad or Balance.GirlName.Lydia) || (hearts == 0 && love == 0) || Object.Find<Image>("Unlocked/Frame/Picture") is not { } icon) return;
        portraitToggle -= Time.Delta;
        if (portraitToggle < -1) portraitToggle = Chance.Range(40, 120);
        if (portraitToggle > 0 && icon.Sprite == LoverIcon) icon.Sprite = Portrait;
        else if (portraitToggle <= 0 && icon.Sprite == Portrait) icon.Sprite = LoverIcon;
    }

    /// <summary>Won or bought, but her chat must end first.</summary>
    public static bool WaitingOnFlingCompletion(Balance.GirlName girl)
    {
        if (girl is Balance.GirlName.Brie or Balance.GirlName.Riraz) return KorvaneInventory.HasItem(girl.ToString());
        return EventsOfPhoneGirls.TryGetValue(girl, out var number) && (KorvaneInventory.HasItem(girl.ToString()) || TaskManager.IsCompletedEventSet(number));
    }

    public static bool IsGirlInStore(Balance.GirlName girl) => KorvaneInventory.Promotion.Contains(girl switch
    {
        Balance.GirlName.Mortha or Balance.GirlName.Sephia or Balance.GirlName.Liz => "kaiju",
        Balance.GirlName.Jelle or Balance.GirlName.Quillzone => "monsters1",
        Balance.GirlName.Bonchovy or Balance.GirlName.Spectrum => "monsters2",
        _ => $".{girl.ToLowerFriendlyString()}.",
    }, StringComparison.Ordinal);

    /// <summary>Marks who can be found in the store.</summary>
    public static void InitDeeplinking()
    {
        if (GameState.currentState == null || Universe.PES || KorvaneInventory.Promotion.Length == 0) return;
        if (IntroScreen.TutorialState < IntroScreen.State.AllActive && GameState.TimeMultiplier.Value == 1) return;
        Utilities.CheckCachedServerTime(static valid =>
        {
            if (!valid) return;
            foreach (var girl in ActiveGirls.OfType<Girl>()) girl.ShowWhereToFindHer();
        });
    }

    void ShowWhereToFindHer()
    {
        var isLocked = !Girls.IsUnlocked(Data.Id);
        var isOwned = GirlName is Balance.GirlName.Sephia or Balance.GirlName.Liz && KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Mortha);
        var inStore = isLocked && !isOwned && IsGirlInStore(GirlName) && !WaitingOnFlingCompletion(GirlName);
        Show("Requirement", isLocked);
        Show("Store Button", inStore);
        if (inStore) Utilities.Rebind(Object.Find<Button>("Store Button"), OpenStore);
    }

    void OpenStore()
    {
        var panels = GameState.currentState?.Object.Get<PanelScript>();
        if (IsPhoneGirl(GirlName) && GirlName != Balance.GirlName.Brie) panels?.ClickPhoneBundles();
        else if (IsMonsterGirl(GirlName) || !IsDlcGirl(GirlName)) panels?.ClickLTEBundles();
        else panels?.ClickValueBundles();
    }

    void Show(string child, bool shown)
    {
        if (Object.Find(child) is { } o) o.Active = shown;
    }
}
