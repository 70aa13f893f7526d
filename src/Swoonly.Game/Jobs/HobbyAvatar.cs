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

    /// <summary>A phone's back key undoes the last click, Escape leaves the page.</summary>
    public Hobby2? LastToggledHobby { get; set; }

    protected override void OnStart()
    {
        activeHobbyStat = Object.Find<Text>("Hobby Viewer/Boosted Stat");
        ActiveHobby.Follow(ShowHobby);
        Translations.CurrentLanguage.Follow(ChangeLanguage);
    }

    protected override void OnEnabled()
    {
        if (ActiveHobby.Value == null) Write(null);
    }

    protected override void OnDisabled() => LastToggledHobby = null;

    protected override void OnFrame() => frames.Show(Avatar, ActiveHobby.Value?.HobbySprite1, ActiveHobby.Value?.HobbySprite2, Idle1, Idle2);

    public void BackButtonToggleHobby()
    {
        if (Keys.Held(Key.Back) && LastToggledHobby is { } hobby && hobby.Level.Value < Hobby2.MaxLevel && (hobby == ActiveHobby.Value || FreeTime.Free >= hobby.Data.TimeBlocks))
            hobby.ToggleHobby();
        else BackButtonController.Current?.Pop(fromBackButton: true);
    }

    internal static string PickOne => Translations.GetTranslation("hobbies_pick_one", "Pick a hobby");

    void ShowHobby(Hobby2? hobby)
    {
        frames.Restart();
        hobby?.LoadSprites();
        Viewers.ShowGilding(Object, "Hobby Viewer", "HobbyViewer Overlay", hobby?.Object.Find<Button>("Plus Button"), isGilded: hobby?.Gilded == true);
        Write(hobby);
    }

    void Write(Hobby2? hobby)
    {
        // Who has none yet must learn where they come from: a girl's wish for a skill opens them.
        var (title, skill) = hobby != null ? (Translations.InCapitals(Translations.GetHobbyTitle(hobby.Data.Id)), "+ " + Translations.TranslateSkill(hobby.Data.Id))
            : Hobby2.ActiveHobbies.Exists(static h => h.HasBegun) ? ("Zzzz", "")
            : GameState.UnlockedHobbies > 0 ? (PickOne, "")
            : (Translations.GetTranslation("hobbies_none_yet", "No hobbies yet"), Translations.GetTranslation("hobbies_come_with_levels", "Level up with a girl!"));
        ActiveHobbyText?.Value = title;
        activeHobbyStat?.Value = skill;
    }

    void ChangeLanguage(int _) => ActiveHobby.Force(ActiveHobby.Value);
}
