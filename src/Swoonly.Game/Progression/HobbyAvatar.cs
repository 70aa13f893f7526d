namespace Swoonly.Game;

/// <summary>The picture above the hobby list, with the skill that grows.</summary>
public sealed class HobbyAvatar : Component
{
    readonly TwoFrames frames = new();
    Text? activeHobbyStat;

    public Image? Avatar { get; set; }
    public Text? ActiveHobbyText { get; set; }
    public Sprite? Idle1 { get; set; }
    public Sprite? Idle2 { get; set; }
    public ReactiveProperty<Hobby2?> ActiveHobby { get; } = new();

    /// <summary>The back key undoes the last click.</summary>
    public Hobby2? LastToggledHobby { get; set; }

    protected override void OnStart()
    {
        activeHobbyStat = Object.Find<Text>("Hobby Viewer/Boosted Stat");
        _ = ActiveHobby + ShowHobby;
        _ = Translations.CurrentLanguage + ChangeLanguage;
    }

    protected override void OnDestroyed() => _ = Translations.CurrentLanguage - ChangeLanguage;

    protected override void OnDisabled() => LastToggledHobby = null;

    protected override void OnFrame() => frames.Show(Avatar, ActiveHobby.Value?.HobbySprite1, ActiveHobby.Value?.HobbySprite2, Idle1, Idle2);

    public void BackButtonToggleHobby()
    {
        if (LastToggledHobby is { } hobby && hobby.Level.Value < Hobby2.MaxLevel && (hobby == ActiveHobby.Value || FreeTime.Free >= hobby.Data.TimeBlocks)) hobby.ToggleHobby();
        else GameState.currentState?.Object.Get<BackButtonController>()?.Pop(fromBackButton: true);
    }

    void ShowHobby(Hobby2? hobby)
    {
        frames.Restart();
        hobby?.LoadSprites();
        Viewers.ShowGilding(Object, "Hobby Viewer", "HobbyViewer Overlay", isShown: hobby != null, isGilded: hobby?.Gilded == true);
        if (ActiveHobbyText != null) ActiveHobbyText.Value = hobby == null ? "Zzzz" : Translations.GetHobbyTitle(hobby.Data.Id).ToUpperInvariant();
        if (activeHobbyStat != null) activeHobbyStat.Value = hobby == null ? "" : "+ " + Translations.TranslateSkill(hobby.Data.Id);
    }

    void ChangeLanguage(int _) => ActiveHobby.Force(ActiveHobby.Value);
}
