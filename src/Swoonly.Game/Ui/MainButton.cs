namespace Swoonly.Game;

/// <summary>What Enter and Space press while nothing lies over it. Every berry button is one.</summary>
public sealed class MainButton : Component
{
    static readonly List<MainButton> shown = [];
    double since;

    /// <summary>What the ring lies around; the button itself when nothing is named.</summary>
    public SceneObject? Face { get; set; }

    public bool IsRound { get; set; }

    /// <summary>It stands back for every other one, however new it is.</summary>
    public bool IsModest { get; set; }

    /// <summary>The newest that a tap would reach. Real money is never one key away.</summary>
    public static MainButton? OnTop => shown.FindLast(static b => b.CanPress);

    internal static void StartRun() => shown.Clear();

    bool CanPress => Object.Get<Button>() is { CanInteract: true } && Pointer.Reaches(Object, Face) && Object.GetBelow<LocalizedPrice>() == null;

    public void Press()
    {
        var button = Object.Get<Button>()!;
        // The key that opened a popup must not answer it.
        if (Time.RealSinceStart - since < Pointer.Reaction || button.IsUnseen) return;
        Object.Get<ButtonAudio>()?.PlayClick();
        button.Press();
    }

    protected override void OnEnabled()
    {
        since = Time.RealSinceStart;
        shown.Insert(IsModest ? 0 : shown.Count, this);
    }

    protected override void OnDisabled() => shown.Remove(this);
}
