namespace Swoonly.Game;

/// <summary>Leafs through the whole memory album the way a tester would, and opens every picture that is unlocked.</summary>
public sealed class AlbumTest : Component
{
    const string Book = "Popups/Memory Album";

    // Seconds.
    const float LongestWait = 5;
    const float Opening = 0.5f;
    const float Turning = 1;
    const float ReportStays = 100;

    string _output = "Test successful!";
    bool _testResult = true;

    protected override void OnStart() => Run(RunTest());

    IEnumerator RunTest()
    {
        var started = Time.RealSinceStart;
        GameState.FindChild<Button>("Top UI/Settings Button")?.Press();
        yield return null;
        GameState.FindChild<Button>("Popups/More/Memory Album Panel/Memory Album Button")?.Press();
        yield return null;
        if (GameState.FindChild<Album>(Book) is { Object.IsShown: true } album) yield return LeafThrough(album);
        else Fail("The album did not open.");
        DebugCanvasController.Current?.EnablePanel();
        DebugCanvasController.Current?.ShowTemporaryPopup($"Memory Album Test: {(_testResult ? "Success!" : "Failed!")}",
            string.Create(CultureInfo.InvariantCulture, $"{_output}\n\nTest duration: {Time.RealSinceStart - started:0.##} seconds."), ReportStays);
        Object.Destroy();
    }

    IEnumerator LeafThrough(Album album)
    {
        var first = album.Page;
        do
        {
            for (var waited = 0f; album.IsLoadingBundle; waited += Time.Delta)
            {
                if (waited > LongestWait)
                {
                    Fail("Test failed: Timed out waiting for bundle to load.");
                    yield break;
                }
                yield return null;
            }
            foreach (var slot in GameState.FindChild(Book + "/Dialog/Slider Mask/Images 1")!.AllBelow<AlbumSlot>().Where(static s => s.Paper.Active))
            {
                slot.Object.Get<Button>()?.Press();
                yield return Wait.Seconds(Opening);
                if (album.AlbumPopup is not { Object.Active: true, KissImage.Sprite: not null } viewer) Fail($"Page {album.Page + 1}, {slot.Object.Name}: there is no picture.");
                else viewer.Close();
                yield return null;
            }
            GameState.FindChild<Button>(Book + "/Dialog/Next Button")?.Press();
            yield return Wait.Seconds(Turning);
        }
        while (album.Page != first);
    }

    void Fail(string reason)
    {
        _output = _testResult ? reason : $"{_output}\n{reason}";
        _testResult = false;
    }
}
