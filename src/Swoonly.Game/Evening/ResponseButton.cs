namespace Swoonly.Game;

/// <summary>An answer on a dialogue date. It is as high as its text needs.</summary>
public sealed class ResponseButton : Component
{
    public float MinHeight { get; set; }

    /// <summary>Above and below the text together.</summary>
    public float Padding { get; set; }
    public Text? Text { get; set; }

    public bool Selected { get; private set; }
    public SceneObject Transform => Object;

    public void Init(string text)
    {
        Selected = false;
        Object.Active = true;
        if (Text == null) return;
        Text.Value = text;
        Object.Height = Math.Max(MinHeight, Text.HeightAt(Text.Object.Width) + Padding);
    }

    public void OnClick() => Selected = true;
}
