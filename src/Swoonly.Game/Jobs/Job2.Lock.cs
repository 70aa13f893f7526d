namespace Swoonly.Game;

/// <summary>What opens a job. Skills open most; the last four come with certain girls.</summary>
public sealed partial class Job2
{
    internal static readonly Dictionary<Requirement.JobType, (KorvaneInventory.KorvaneItem[] Items, string Key, string English)> SpecialJobs = new()
    {
        [Requirement.JobType.Digger] = ([KorvaneInventory.KorvaneItem.Vaviduvev], "bundle_vaviduvev", "Vaviduvev Bundle"),
        [Requirement.JobType.Planter] = ([KorvaneInventory.KorvaneItem.Suzu], "bundle_suzu", "Suzu Bundle"),
        [Requirement.JobType.Zamphoney] = ([KorvaneInventory.KorvaneItem.Yuki, KorvaneInventory.KorvaneItem.Grace, KorvaneInventory.KorvaneItem.Aurora, KorvaneInventory.KorvaneItem.Gwen], "the_rest_job_req_1", "Unlock any Frosty Event Girl"),
        [Requirement.JobType.Mech] = ([KorvaneInventory.KorvaneItem.Mortha], "bundle_kaiju", "Kaiju Bundle"),
    };

    readonly List<SceneObject> jobRequirements = [];
    bool locked = true;
    bool playedUnlockParticles;

    public bool IsUnlocked()
    {
        if (SpecialJobs.TryGetValue(JobType, out var special)) return KorvaneInventory.HasAnyItem(special.Items) || Level > 0 || experience > 0;
        if (!Data.Available) return false;
        return (Data.UnlockHobby ?? []).Index().All(r => SkillOf(r.Item) >= Needed(r.Index));
    }

    public void CheckLock()
    {
        UpdateRequirements();
        if (IsUnlocked()) Unlock();
        else Lock();
    }

    public void Unlock()
    {
        if (!locked) return;
        foreach (var child in Object.Children) child.Active = true;
        Object.Show("Requirements", false);
        Object.Show("Lock", false);
        var button = Object.Get<Button>();
        if (button != null)
        {
            button.Interactable = true;
            button.Rebind(OnJobClicked);
        }
        ShowGilded();
        GameState.UpdatePanels(GameState.UpdateType.Skill);
        if (!AvailableJobs.HasFlag(JobType))
        {
            AvailableJobs |= JobType;
            GameState.ShowJobsNotification();
            PlayerPrefs.SetInt("AvailableJobs", (int)AvailableJobs);
        }
        locked = false;
        UpdateInfo();
        ShowState();
        if (GameState.Initialized) Achievements.HandleJob(JobType);
    }

    /// <summary>Nothing is taken away again; the requirements only show once more.</summary>
    public void Lock()
    {
        if (!locked) Object.Show("Requirements", true);
    }

    public void UpdateRequirements()
    {
        if (Data == null) return;
        if (jobRequirements.Count == 0) MakeRequirements();
        if (Data.UnlockHobby is not { } hobbies) return;
        for (var i = 0; i < jobRequirements.Count; i++)
            if (Data.Available) jobRequirements[i].Show("Check", SkillOf(hobbies[i]) >= Needed(i));
    }

    /// <summary>A locked row leads to what opens it: the first hobby that is not learned well enough, or somebody who brings the job along.</summary>
    void ShowWayToIt()
    {
        // During the first lessons nobody has heard of hobbies.
        if (IntroScreen.TutorialState < IntroScreen.State.HobbiesActive) return;
        if (SpecialJobs.TryGetValue(JobType, out var special))
        {
            Utilities.PlaySound(Audio.AudioFile.Clicky00);
            if (Enum.TryParse<Balance.GirlName>(special.Items[0].ToString(), out var name)) Girl.FindGirl(name)?.ShowOffer();
            return;
        }
        var missing = (Data.UnlockHobby ?? []).Index().Where(r => SkillOf(r.Item) < Needed(r.Index)).Select(static r => HobbyOf(r.Item)).FirstOrDefault();
        if (missing != null) PanelScript.Current?.ShowWork(Hobby2.RowOf(missing));
    }

    void MakeRequirements()
    {
        if (locked) Object.Get<Button>().Rebind(ShowWayToIt);
        if (RequirementPrefab == null || Object.Find("Requirements") is not { } place) return;
        var count = Data.UnlockHobby?.Length ?? (IsSpecial ? 1 : 0);
        for (var i = 0; i < count; i++)
        {
            var row = RequirementPrefab.CopyTo(place);
            row.Show("Check", false);
            jobRequirements.Add(row);
        }
        WriteRequirements();
    }

    void WriteRequirements()
    {
        for (var i = 0; i < jobRequirements.Count; i++)
        {
            var (skill, text) = Data.UnlockHobby is { } hobbies
                ? (HobbyOf(hobbies[i]), Translations.Format("text_amount_of", "{0} {1}", Needed(i), Translations.TranslateSkill(HobbyOf(hobbies[i])?.Id ?? 0)))
                : (null, SpecialJobs.TryGetValue(JobType, out var special) ? Translations.GetTranslation(special.Key, special.English) : "");
            jobRequirements[i].Write("Text", text);
            jobRequirements[i].Find<Image>("Icon")?.Sprite = Assets.Find<Sprite>(skill?.Resource.SpriteKey ?? "key");
        }
    }

    int Needed(int index) => Data.UnlockLevel?.ElementAtOrDefault(index) ?? 0;

    static HobbyModel? HobbyOf(short resource) => Universe.Hobbies.Values.LastOrDefault(h => h.Resource.Id == resource);
    static int SkillOf(short resource) => HobbyOf(resource) is { } hobby ? Skills.SkillLevel[hobby.Id - 1] : 0;
}
