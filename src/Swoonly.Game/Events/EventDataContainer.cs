namespace Swoonly.Game;

/// <summary>The values of one component of a popup.</summary>
public abstract class EventDataContainer
{
    /// <summary>Gives the component to a part of the popup.</summary>
    /// <returns>What must be over before the next step; null: nothing.</returns>
    public abstract IEnumerator? Deserialize(SceneObject rootTransform, SceneObject targetTransform);
}

public sealed class AudioData : EventDataContainer
{
    public Audio.AudioFile OnMouseClick { get; set; }
    public Audio.AudioFile OnMouseOver { get; set; }
    public Audio.AudioFile OnMouseDown { get; set; }

    public override IEnumerator? Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        var audio = targetTransform.Get<ButtonAudio>() ?? targetTransform.Add<ButtonAudio>();
        audio.OnMouseClick = Audio.GetAudioClip(OnMouseClick);
        audio.OnMouseDown = Audio.GetAudioClip(OnMouseDown);
        audio.OnMouseOver = Audio.GetAudioClip(OnMouseOver);
        return null;
    }
}

public sealed class CountdownBehaviourData : EventDataContainer
{
    /// <summary>A packed date.</summary>
    public long EndDate { get; set; }
    public string Format { get; set; } = "";
    public string translationKey { get; set; } = "";
    public bool TimePostFix { get; set; }
    public bool HideSeconds { get; set; }

    public override IEnumerator? Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        var countdown = targetTransform.Add<CountdownBehaviour>();
        (countdown.Format, countdown.translationKey, countdown.TimePostFix, countdown.HideSeconds) = (Format, translationKey, TimePostFix, HideSeconds);
        countdown.EndDate = SavedDate.FromBinary(EndDate);
        return null;
    }
}

public sealed class EventButtonCallbackData : EventDataContainer
{
    public ButtonCallbackType[]? OnClickCallbacks { get; set; }
    public string? DestinationUrl { get; set; }

    public override IEnumerator? Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        if (targetTransform.Get<Button>() is not { } button)
        {
            Log.Error("No button present on: " + targetTransform.Name);
            return null;
        }
        var proxy = rootTransform.Get<EventPopupButtonProxy>() ?? rootTransform.Add<EventPopupButtonProxy>();
        proxy.DestinationURL = DestinationUrl ?? proxy.DestinationURL;
        foreach (var callback in OnClickCallbacks ?? []) button.Clicked.Add(() => proxy.OnButtonEvent(callback));
        return null;
    }
}

public sealed class HardcodedLocalizedTextData : EventDataContainer
{
    public string English_US { get; set; } = "";
    public string Chinese_ZH { get; set; } = "";
    public string French { get; set; } = "";
    public string German { get; set; } = "";
    public string Italian { get; set; } = "";
    public string Polish { get; set; } = "";
    public string Portuguese_PT { get; set; } = "";
    public string Portuguese_BR { get; set; } = "";
    public string Russian { get; set; } = "";
    public string Spanish_ES { get; set; } = "";
    public string Japanese { get; set; } = "";
    public string Spanish_MX { get; set; } = "";

    public override IEnumerator? Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        var text = targetTransform.Add<HardcodedLocalizedText>();
        (text.English_US, text.Chinese_ZH, text.French, text.German, text.Italian, text.Polish) = (English_US, Chinese_ZH, French, German, Italian, Polish);
        (text.Portuguese_PT, text.Portuguese_BR, text.Russian, text.Spanish_ES, text.Japanese, text.Spanish_MX) = (Portuguese_PT, Portuguese_BR, Russian, Spanish_ES, Japanese, Spanish_MX);
        text.Init();
        return null;
    }
}

public sealed class TMProTextData : EventDataContainer
{
    public string Text { get; set; } = "";
    public float FontSize { get; set; } = 64;
    public float MinSize { get; set; } = 32;
    public float MaxSize { get; set; } = 64;
    public bool AutoSize { get; set; }
    public float ColorR { get; set; }
    public float ColorG { get; set; }
    public float ColorB { get; set; }
    public float ColorA { get; set; }

    /// <summary>The numbers of <see cref="TextAlign"/>.</summary>
    public int AlignmentOptions { get; set; }
    public float SizeDeltaX { get; set; }
    public float SizeDeltaY { get; set; }

    public override IEnumerator Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        var label = targetTransform.Add<Text>();
        (label.Size, label.AutoSize, label.MinSize, label.MaxSize) = (FontSize, AutoSize, MinSize, MaxSize);
        (label.Align, label.Tint, label.Value) = ((TextAlign)AlignmentOptions, new Color(ColorR, ColorG, ColorB, ColorA), Text);
        yield return null;
        if (targetTransform.Exists) targetTransform.Size = new(SizeDeltaX, SizeDeltaY);
    }

    /// <summary>Takes the values of a designed text.</summary>
    public void SetData(Text label)
    {
        (Text, FontSize, AutoSize, MinSize, MaxSize, AlignmentOptions) = (label.Value, label.Size, label.AutoSize, label.MinSize, label.MaxSize, (int)label.Align);
        (ColorR, ColorG, ColorB, ColorA) = (label.Tint.R, label.Tint.G, label.Tint.B, label.Tint.A);
        (SizeDeltaX, SizeDeltaY) = (label.Object.Size.X, label.Object.Size.Y);
    }
}

public sealed class SkeletonGraphicData : EventDataContainer
{
    public string assetBundle { get; set; } = "";
    public string startingAnimation { get; set; } = "";
    public bool startingLoop { get; set; }

    public override IEnumerator Deserialize(SceneObject rootTransform, SceneObject targetTransform)
    {
        var request = GameState.AssetManager!.GetBundleAsync(assetBundle, downloadWithoutPrompt: true);
        yield return request;
        if (request.AssetBundle is not { } bundle)
        {
            Log.Error($"Bundle {assetBundle} was null");
            yield break;
        }
        if (!targetTransform.Exists) yield break;
        targetTransform.Add<Figure>();
        Utilities.InitSpineAnimation(bundle, anchor: null, startingAnimation, onSuccess: null, targetTransform);
    }
}
