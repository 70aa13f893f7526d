namespace Swoonly.Benchmarks;

/// <summary>A game in which every job, every hobby and every girl takes part.</summary>
static class BusyGame
{
    public static MeasuredGame Start((int Width, int Height)? size = null)
    {
        var game = MeasuredGame.Start(size);
        Join();
        game.Frame();
        return game;
    }

    /// <summary>Everything that is open goes to work.</summary>
    public static void Join()
    {
        var state = GameState.currentState!;
        FreeTime.SetPurchasedTime(1000);
        foreach (var hobby in state.Rows<Hobby2>("Hobbies"))
        {
            hobby.Unlock(spawnParticles: false);
            hobby.EnableHobby();
        }
        foreach (var job in state.Rows<Job2>("Jobs"))
        {
            job.Unlock();
            if (!job.IsActive) job.OnJobClicked();
        }
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>())
        {
            girl.SetHearts(1, playParticles: false);
            GameState.RegisterUpdate(girl);
        }
        var (jobs, hobbies, girls) = (Count<Job2>(), Count<Hobby2>(), Count<Girl>());
        if ((jobs, hobbies) != (20, 12) || girls < 80) throw new InvalidOperationException($"{jobs} jobs, {hobbies} hobbies and {girls} girls take part");
    }

    static int Count<T>() => GameState.FrameUpdates.OfType<T>().Count();
}
