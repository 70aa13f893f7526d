namespace Swoonly.Game;

/// <summary>Asks before a date is left midway. It waits meanwhile.</summary>
public sealed class ExitPopup : Component
{
    public DialogueManager? DialogueManager { get; set; }

    public void Open() => Object.Active = true;
    public void Close() => Object.Active = false;
    public void Exit() => DialogueManager!.Leave();

    // The back key opens and closes it as well.
    protected override void OnEnabled() => Time.Scale = 0;
    protected override void OnDisabled() => Time.Scale = 1;
}
