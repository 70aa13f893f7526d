namespace Swoonly.Game;

/// <summary>The counts of free and used blocks in the top bar.</summary>
public sealed partial class FreeTime
{
    /// <summary>More than anybody would count one by one.</summary>
    public const int MAX_SLOTS = 51;

    Text? freeTimeText;
    Text? jobTimeText;
    Text? hobbyTimeText;
    Text? dateTimeText;
    int freeCache = -1;
    int jobCache = -1;
    int hobbyCache = -1;
    int dateCache = -1;

    protected override void OnStart() => GameState.UniverseReady.Follow(Init);

    protected override void OnFrame()
    {
        if (!GameState.Initialized) return;
        freeTimeText ??= Object.Find<Text>("Icons/Free Text");
        jobTimeText ??= Object.Find<Text>("Icons/Job Text");
        hobbyTimeText ??= Object.Find<Text>("Icons/Hobby Text");
        dateTimeText ??= Object.Find<Text>("Icons/Date Text");
        if (Show(freeTimeText, Free, ref freeCache) && Free > MAX_SLOTS && !Universe.PES && IntroScreen.TutorialState >= IntroScreen.State.AllActive) GameState.GetIntroScreen()?.TimeBlockStart();
        Show(jobTimeText, s_jobTime, ref jobCache);
        Show(hobbyTimeText, s_hobbyTime, ref hobbyCache);
        Show(dateTimeText, s_dateTime + s_eventTime, ref dateCache);

        s_jobTime = Math.Max(0, s_jobTime);
        s_hobbyTime = Math.Max(0, s_hobbyTime);
        s_dateTime = Math.Max(0, s_dateTime);
        s_eventTime = Math.Max(0, s_eventTime);
        s_vEzaraBlocks = Math.Max(0, s_vEzaraBlocks);
    }

    void Init(bool ready)
    {
        if (ready) Object.Show("Icons", true);
    }

    static bool Show(Text? text, int number, ref int shown)
    {
        if (text == null || shown == number) return false;
        shown = number;
        text.Value = $"x{number}";
        return true;
    }
}
