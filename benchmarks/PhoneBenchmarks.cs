using System.Diagnostics;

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
        return Enumerable.Range(0, 9).Select(_ =>
        {
            var watch = Stopwatch.StartNew();
            GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
            game.Frame();
            return watch.Elapsed.TotalMilliseconds;
        }).Order().ElementAt(4);
    }

    [Benchmark("phone.scrolling", 6, "ms", Runs = 1)]
    public static double Scrolling()
    {
        using var game = BusyGame.Start((540, 960));
        Read();
        GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
        for (var i = 0; i < 30; i++) game.Frame();
        var chat = GameState.FindChild<ScrollView>("Cellphone/Phone UI/Messenger/Messages")!;
        var all = new double[Frames];
        for (var i = -Frames; i < Frames; i++)
        {
            chat.Scrolled = new(0, 0.5f + 0.5f * MathF.Cos(i * MathF.Tau / Frames));
            var time = game.Frame();
            if (i >= 0) all[i] = time;
        }
        return all.Order().ElementAt(Frames / 2);
    }

    static void Read()
    {
        var vedova = Universe.CellphoneGirls[1];
        vedova.DatePref.SetLong(Time.UtcNow.ToBinary());
        vedova.PathPref.SetString(string.Concat(vedova.Messages.Select(static m => m is PhoneModel.PhoneResponse ? "-1`" : "0`")) + "-4");
        GameState.currentState!.Object.Get<PanelScript>()!.ClickTexts();
    }
}
