namespace Swoonly.Benchmarks;

/// <summary>Vedova's chat, read to its end.</summary>
static class PhoneBenchmarks
{
    const int Frames = 300;

    [Benchmark("phone.opening", 40, "ms", Runs = 1)]
    public static double Opening()
    {
        using var game = BusyGame.Start((540, 960));
        Read();
        return Timing.Median(9, _ =>
        {
            GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
            game.Frame();
        });
    }

    [Benchmark("phone.scrolling", 6, "ms", Runs = 1)]
    public static double Scrolling()
    {
        using var game = BusyGame.Start((540, 960));
        Read();
        GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
        for (var i = 0; i < 30; i++) game.Frame();
        var chat = GameState.FindChild<ScrollView>("Cellphone/Phone UI/Messenger/Messages")!;
        return game.UsualFrame(Frames, i => chat.Scrolled = new(0, 0.5f + 0.5f * MathF.Cos(i * MathF.Tau / Frames)));
    }

    static void Read()
    {
        var vedova = Universe.CellphoneGirls[1];
        vedova.DatePref.SetLong(Time.UtcNow.ToBinary());
        vedova.PathPref.SetString(string.Concat(vedova.Messages.Select(static m => m is PhoneModel.PhoneResponse ? "-1`" : "0`")) + "-4");
        PanelScript.Current!.ClickTexts();
    }
}
