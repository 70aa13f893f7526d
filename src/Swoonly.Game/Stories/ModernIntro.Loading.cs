namespace Swoonly.Game;

/// <summary>What a story needs is loaded before its first panel; the voices come with the lines.</summary>
public sealed partial class ModernIntro
{
    IEnumerator LoadAssets(List<IntroPanelData> panels)
    {
        foreach (var path in panels.SelectMany(static p => new[] { p.BackgroundPath, p.Character1Path, p.Character2Path })) yield return LoadAsset(path);
        Object.Show("Loading", false);
        SetIntroPage(0);
    }

    IEnumerator LoadAsset(string? path)
    {
        if (path == null || path.LastIndexOf('/') is not (>= 0 and var slash) || _loadedSprites.ContainsKey(path) || GameState.AssetManager is not { } bundles)
            yield break;
        var name = bundles.IsInManifest(path[..slash]) ? path[..slash] : path[..slash] + "_mobile";
        var request = bundles.GetBundleAsync(name, downloadWithoutPrompt: true);
        yield return request;
        if (request.AssetBundle is not { } bundle)
        {
            _loadedSprites[path] = null;
            yield break;
        }
        _loadedBundles.Add(bundle);
        var picture = bundle.LoadAsync<Sprite>(path[(slash + 1)..]);
        yield return picture;
        _loadedSprites.TryAdd(path, picture.Asset);
    }

    void Speak(IntroPanelData panel)
    {
        if (panel.AudioId is not { Length: > 0 } id || !Voiceover.IsVoiceEnabled) return;
        // An earlier line may still be waiting for its voice.
        StopRoutines();
        var speaker = panel.VoiceoverGirlName?.Data.Name ?? panel.SpeakerName;
        if (speaker.Length > 0) Run(LoadVoiceoverBundleAndPlay(speaker, id, Translations.GetTranslation(panel.TranslationKey, panel.Text)));
    }

    IEnumerator LoadVoiceoverBundleAndPlay(string speakerName, string id, string text)
    {
        if (!string.Equals(_loadedSpecialSpeaker, speakerName, StringComparison.OrdinalIgnoreCase)) UnloadVoice();
        yield return Voiceover.LoadSpecialBundle(speakerName, force: true);
        _loadedSpecialSpeaker = speakerName;
        Voiceover.Play(speakerName, Voiceover.BundleType.Special, id, 0, text);
    }

    void UnloadVoice()
    {
        if (_loadedSpecialSpeaker != null) Voiceover.UnloadSpecialBundle(_loadedSpecialSpeaker, forceUnload: true);
        _loadedSpecialSpeaker = null;
    }

    void Release()
    {
        _loadedSprites.Clear();
        GameState.AssetManager?.UnloadAll(_loadedBundles);
        UnloadVoice();
    }
}
