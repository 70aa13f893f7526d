namespace Swoonly.Game;

/// <summary>How she stands when her place is shown for the first time.</summary>
public sealed class SpineAnimationInitializer : Component
{
    public int Track { get; set; }

    /// <summary>An animation, or the script's variable that names it.</summary>
    public string AnimationName { get; set; } = "";
    public bool UseVariable { get; set; }
    public bool Loop { get; set; }
    public Figure? SkeletonGraphic { get; set; }

    protected override void OnStart() => Run(Begin());

    IEnumerator Begin()
    {
        if (SkeletonGraphic is not { } figure) yield break;
        // She may still be on her way from her bundle.
        yield return Wait.While(() => figure.Skeleton == null);
        var name = UseVariable ? Remembered() : AnimationName;
        // The script may already have asked for something.
        if (name != null && figure.On(Track) == null) figure.Play(Track, name, Loop);
    }

    string? Remembered()
    {
        if (Scenes.First<DialogueManager>() is not { } manager)
        {
            Log.Error("Missing dialogue manager!");
            return null;
        }
        var variable = manager.GetVariable(AnimationName);
        if (variable.Type == DialogueVariable.VariableType.String) return variable.GetString();
        Log.Error($"Dialogue variable \"{AnimationName}\" is the wrong type (expected String, got {variable.Type})");
        return null;
    }
}
