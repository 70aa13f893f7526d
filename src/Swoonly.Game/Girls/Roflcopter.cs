namespace Swoonly.Game;

/// <summary>A helicopter made of letters. It flies to the right and back.</summary>
public sealed class Roflcopter : Component
{
    const float Flap = 0.25f;
    const float Drift = 1;
    const int Farthest = 10;
    const int Columns = 36;

    static readonly string[] rofl1 =
    [
        " ROFL:ROFL:LOL:",
        "         ___^___ _",
        " L    __/      [] \\   ",
        " O ===__           \\ ",
        " L      \\___ ___ ___]",
        "            I   I",
        "          ----------/",
    ];

    static readonly string[] rofl2 =
    [
        "          :LOL:ROFL:ROFL",
        "         ___^___ _",
        "      __/      [] \\   ",
        "LOL===__           \\ ",
        "        \\___ ___ ___]",
        "            I   I",
        "          ----------/",
    ];

    float currentTime;
    float currentTime1;
    bool whichRofl;
    int offset;
    int offsetDiff = 1;

    protected override void OnCreated()
    {
        for (var x = 0; x < Columns; x++) Assets.Find<SceneObject>("rofl-column")?.CopyTo(Object);
    }

    protected override void OnEnabled() => Write();

    protected override void OnFrame()
    {
        currentTime += Time.Delta;
        currentTime1 += Time.Delta;
        if (currentTime1 >= Drift)
        {
            currentTime1 -= Drift;
            offset += offsetDiff;
            if (offset > Farthest || offset <= 0) offsetDiff = -offsetDiff;
        }
        if (currentTime < Flap) return;
        currentTime -= Flap;
        whichRofl = !whichRofl;
        Write();
    }

    /// <summary>One text for each column: the letters must stand below each other, which those of the game's font do not.</summary>
    void Write()
    {
        var drawing = whichRofl ? rofl1 : rofl2;
        for (var x = 0; x < Object.Children.Count; x++)
            Object.Children[x].Get<Text>()?.Value = string.Join('\n', drawing.Select(line => x - offset >= 0 && x - offset < line.Length ? line[x - offset] : ' '));
    }
}
