namespace Swoonly.Pacing;

/// <summary>The tables.</summary>
static class Report
{
    public static void Head() => Console.WriteLine(
        $"{"",-13}{"pay",7}{"level",8}{"gap 2h",8}{"gap day",8}{"lover",10}{"reset",10}{"then x",7}{"resets",7}{"boost",7}{"ach.",5}{"blocks",7}{"ending",10}");

    public static void Line(Story story)
    {
        var diary = story.Diary;
        var gain = diary.Resets is [var first, ..] ? $"{first.To / first.From:0.0}" : "-";
        Console.WriteLine(
            $"{story.Habits.Name,-13}{Clock(diary.First("pay")),7}{Clock(diary.First("level")),8}{Clock(story.LongestGap(Math.Min(2 * Hour, story.Habits.FirstMinutes * Minute))),8}{Clock(story.LongestGap(16 * Hour)),8}" +
            $"{Clock(story.FirstLover),10}{Clock(story.FirstReset),10}{gain,7}{diary.Resets.Count,7}{story.Boost,7:0}{story.Achievements,5}{story.Blocks,7}{Clock(story.Ending),10}");
    }

    public static void SpreadHead() => Console.WriteLine($"{"days",-13}{"first Lover",15}{"first reset",15}{"ending",15}");

    public static void Spread(Story[] stories)
    {
        Console.WriteLine($"{stories[0].Habits.Name,-13}{Ends(static s => s.FirstLover),15}{Ends(static s => s.FirstReset),15}{Ends(static s => s.Ending),15}");

        string Ends(Func<Story, double?> of)
        {
            var days = Array.ConvertAll(stories, s => of(s) / Day);
            return days.Contains(null) ? "-" : $"{days.Min():0.0} to {days.Max():0.0}";
        }
    }

    public static void Girls(IReadOnlyList<Story> stories)
    {
        foreach (var (title, kind) in new[] { ("girl unlocked", "girl"), ("girl at Lover", "lover") })
        {
            Console.WriteLine($"\n{title,-14}{string.Concat(stories.Select(static s => $"{s.Habits.Name,13}"))}");
            foreach (var girl in Enum.GetValues<Balance.GirlName>().Distinct().Where(static g => g is >= 0 and < (Balance.GirlName)PlayedGame.LastGirl and not Balance.GirlName.Velvora))
                Console.WriteLine($"{girl,-14}{string.Concat(stories.Select(s => $"{Clock(s.Diary.First(kind, Universe.Girls[girl.MainId()].Name)),13}"))}");
        }
        Console.WriteLine("\nnews a day");
        foreach (var story in stories)
            Console.WriteLine($"{story.Habits.Name,-14}{string.Join(' ', Enumerable.Range(0, (int)Math.Min(30, story.Until / Day) + 1).Select(day => story.Diary.News.Count(t => (int)(t / Day) == day)))}");
    }

    public static void Tell(Story story)
    {
        Console.WriteLine();
        foreach (var (time, kind, what) in story.Diary.Entries) Console.WriteLine($"{Clock(time),10}  {kind,-10} {what}");
        foreach (var (time, from, to) in story.Diary.Resets) Console.WriteLine($"{Clock(time),10}  reset      x{from:0.00} to x{to:0.00}");
    }

    static string Clock(double? time) => time switch
    {
        null => "-",
        < 90 => $"{time:0} s",
        < 90 * Minute => $"{time / Minute:0} min",
        < 2 * Day => $"{time / Hour:0.0} h",
        _ => $"day {time / Day:0.0}",
    };
}
