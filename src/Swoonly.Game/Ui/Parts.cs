namespace Swoonly.Game;

/// <summary>What code does most often with a part of a scene. One that the scene doesn't have is left out.</summary>
static class Parts
{
    public static void Show(this SceneObject? parent, string path, bool shown) => parent?.Find(path)?.Active = shown;

    public static void Write(this SceneObject parent, string path, string text) => parent.Find<Text>(path)?.Value = text;

    /// <summary>For what changes while it is seen, and for every sentence that is put together: a change of language finds it, too.</summary>
    public static void Write(this SceneObject parent, string path, Func<string> words) => parent.Find<Text>(path).Write(words);

    public static void Write(this Text? label, Func<string> words)
    {
        if (label != null) (label.Object.Get<LiveText>() ?? label.Object.Add<LiveText>()).Write(label, words);
    }

    /// <summary>Gives a button a new job in place of those that code gave it before.</summary>
    public static void Rebind(this Button? button, Action action)
    {
        if (button == null) return;
        button.Clicked.Clear();
        button.Clicked.Add(action);
    }
}
