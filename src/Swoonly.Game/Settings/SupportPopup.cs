namespace Swoonly.Game;

/// <summary>Says what helps when something is wrong. The save that support has prepared is loaded from here.</summary>
public sealed class SupportPopup : Component
{
    public Text? Account { get; set; }
    public SceneObject? LoadButton { get; set; }

    protected override void OnEnabled()
    {
        Account.Write(static () => GameState.AccountLabel);
        // The save may have arrived before this scene did.
        LoadButton?.Active = KorvaneIntegration.HasSupportSave;
    }
}
