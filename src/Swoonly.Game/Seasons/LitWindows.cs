namespace Swoonly.Game;

/// <summary>The street of the ghost town: whoever becomes a friend moves in, and lights a window.</summary>
public sealed class LitWindows : Component
{
    const float LookEvery = 1;

    static readonly string[] Streets = ["Girls/Place", "Goals/Background"];

    int friends = -1;
    Sprite? street;

    static int Friends => Universe.GirlList.Values.Count(static girl => girl.Love >= (int)Girl.LoveLevel.Friendzoned);

    protected override void OnStart() => Every(0, LookEvery, Look);

    void Look()
    {
        if (friends != Friends) Draw(friends = Friends);
        if (street == null) return;
        foreach (var path in Streets)
            if (GameState.FindChild<Image>(path) is { } image && image.Sprite != street) image.Sprite = street;
    }

    /// <summary>The way home takes a moment in which there is no season any more.</summary>
    void Draw(int lit)
    {
        if (PesManager.ActivePES?.DataAssetBundleName is not { } pictures) return;
        GameState.AssetManager?.GetBundle(pictures, downloadWithoutPrompt: true, bundle =>
        {
            if (Exists && lit == friends) street = bundle?.Load<Sprite>($"backdrop{lit}") ?? street;
        });
    }
}
