namespace Swoonly.Game;

/// <summary>Plays what her animations announce: a page, a cup.</summary>
public sealed class EventAudioTrigger : Component
{
    SoundSource? _source;

    public sealed class ClipInfo : ISceneRecord
    {
        public Clip? Audio { get; set; }
        public float Volume { get; set; } = 1;
    }

    public ClipInfo[] Clips { get; set; } = [];

    protected override void OnCreated()
    {
        _source = Scenes.First<UISounds>()?.Source;
        if (_source == null) Log.Error("[EventAudioTrigger] Could not find UISounds!");
        Object.Get<Figure>()?.Happened.Add(e =>
        {
            if (e.Name == "Sound" && int.TryParse(e.Value, CultureInfo.InvariantCulture, out var index)) PlayClip(index);
        });
    }

    public void PlayClip(int index)
    {
        if (index < 0 || index >= Clips.Length) Log.Error($"[EventAudioTrigger] Invalid clip index {index}, must be in the range [0, {Clips.Length})");
        else if (Clips[index].Audio is { } clip) _source?.PlayOnce(clip, Clips[index].Volume);
    }
}
