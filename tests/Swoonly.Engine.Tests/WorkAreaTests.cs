using System.Numerics;
using SDL;

namespace Swoonly.Engine.Tests;

public sealed class WorkAreaTests
{
    /// <summary>Taskbars take the lower edge. The monitor stands to the right of the laptop, whose owner has everything enlarged there.</summary>
    static readonly Dictionary<string, WorkArea> Areas = new()
    {
        ["laptop"] = new(new() { w = 1920, h = 1020 }, 1.25f),
        ["laptop, even larger"] = new(new() { w = 1920, h = 1010 }, 1.5f),
        ["monitor"] = new(new() { x = 1920, w = 2560, h = 1400 }, 1),
        ["monitor upright"] = new(new() { x = 1920, w = 1440, h = 2520 }, 1),
        ["old laptop"] = new(new() { w = 1366, h = 728 }, 1),
    };

    [Theory]
    [InlineData("the first start", "monitor", "540 960", "", "2930 240 540 960")]
    [InlineData("on a display with a larger scale", "laptop", "540 960", "", "622 50 675 970")]
    [InlineData("on a low display: no bars beside the game", "old laptop", "540 960", "", "425 40 516 688")]
    [InlineData("it stays where it was", "monitor", "600 800", "3000 31", "3000 31 600 800")]
    [InlineData("snapped to a side", "monitor", "1278 1368", "1921 31", "1921 31 1278 1368")]
    [InlineData("its display is gone", "laptop", "540 960", "3000 300", "1245 50 675 970")]
    [InlineData("its display was turned", "monitor upright", "540 960", "3900 300", "2820 300 540 960")]
    [InlineData("a small one is enlarged, too", "laptop", "400 600", "100 50", "100 50 500 750")]
    [InlineData("wide, on a low display", "old laptop", "1200 800", "300 100", "300 40 1032 688")]
    public void A_window_opens_in_sight(string _, string area, string wanted, string corner, string expected)
    {
        var (size, at) = (Numbers(wanted), Numbers(corner));
        var place = Areas[area].Place(new(size[0], size[1]), at is [var x, var y] ? new SDL_Rect { x = x, y = y } : null);
        Assert.Equal(expected, Written(place));
    }

    [Theory]
    [InlineData("it is enlarged as far as there is room", "monitor", "laptop", "900 50 540 960", "900 50 675 970")]
    [InlineData("also when it takes the whole height already", "laptop", "laptop, even larger", "622 50 675 970", "622 60 712 950")]
    [InlineData("and is as large as before when it comes back", "laptop", "monitor", "2500 90 675 970", "2500 90 540 960")]
    [InlineData("or as the player made it meanwhile", "laptop", "monitor", "2500 90 500 750", "2500 90 400 600")]
    [InlineData("nothing of it stays on the display that it comes from", "monitor", "laptop", "1400 50 540 700", "1245 50 675 875")]
    [InlineData("snapped to a side", "monitor", "laptop", "1 39 958 980", "")]
    [InlineData("its display is gone", "monitor", "old laptop", "3000 300 540 600", "826 128 540 600")]
    [InlineData("partly out of sight, as the player wants it", "monitor", "monitor", "4200 900 540 960", "")]
    public void A_window_follows_its_display(string _, string from, string to, string window, string expected)
    {
        var wanted = new Vector2(540, 960);
        var now = Numbers(window);
        var place = Areas[to].Receive(new() { x = now[0], y = now[1], w = now[2], h = now[3] }, Areas[from], ref wanted);
        Assert.Equal(expected, place is { } found ? Written(found) : "");
    }

    static int[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    static string Written(SDL_Rect place) => $"{place.x} {place.y} {place.w} {place.h}";
}
