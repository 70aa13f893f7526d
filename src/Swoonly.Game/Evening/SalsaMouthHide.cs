namespace Swoonly.Game;

/// <summary>While she talks, a mouth that follows her voice takes the place of the one that rests.</summary>
public sealed class SalsaMouthHide : Component
{
    public string CharacterName { get; set; } = "";
    public SceneObject? MouthGraphic { get; set; }
    public SceneObject? MouthBone { get; set; }
    public AudioManager? AudioManager { get; set; }

    /// <summary>The face of somebody who is seen while she talks; null for whoever calls from the next room.</summary>
    internal static string? FaceOf(string character) =>
        Scenes.First<SalsaMouthHide>() is { } seen && seen.CharacterName == character ? SpineBlinkController.FaceOf(seen.Object.Get<Figure>()) : null;

    public void OnTalkStart(string character) => Show(character, talks: true);
    public void OnTalkEnd(string character) => Show(character, talks: false);

    protected override void OnEnabled()
    {
        AudioManager?.OnTalkStart.Add(OnTalkStart);
        AudioManager?.OnTalkEnd.Add(OnTalkEnd);
    }

    protected override void OnDisabled()
    {
        AudioManager?.OnTalkStart.Remove(OnTalkStart);
        AudioManager?.OnTalkEnd.Remove(OnTalkEnd);
        OnTalkEnd(CharacterName);
    }

    void Show(string character, bool talks)
    {
        if (character != CharacterName) return;
        MouthGraphic?.Active = talks;
        MouthBone?.Active = !talks;
    }
}
