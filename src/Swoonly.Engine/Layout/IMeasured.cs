namespace Swoonly.Engine;

/// <summary>A component that knows how large its object would like to be. When that changes it calls <see cref="SceneObject.ContentChanged"/>.</summary>
interface IMeasured
{
    float PreferredWidth { get; }
    float PreferredHeight(float width);
}
