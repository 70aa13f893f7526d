namespace Swoonly.Game;

/// <summary>Brings what a place of a date needs into its container.</summary>
public interface IResourceLoader
{
    IEnumerator Load(DialogueManager.SceneDescription description, DialogueManager context);
}
