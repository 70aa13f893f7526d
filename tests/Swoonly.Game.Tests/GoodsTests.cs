namespace Swoonly.Game.Tests;

/// <summary>Whoever asks for diamonds names what is bought and shows it.</summary>
public sealed class GoodsTests
{
    [Fact]
    public void Every_question_for_diamonds_in_the_store_has_a_name_and_a_picture()
    {
        using var game = GameHost.Start(taught: true);
        PlayerResources.Diamonds = 1_000_000;
        GameState.PendingPrestige.Value = 3;
        GameState.currentState!.Object.Get<PanelScript>()!.ClickDiamonds();
        game.Until(static () => Store2.BundleItems != null);
        game.Frame(60);
        var box = game.Get("Popups/Confirm Purchase");
        var asked = new HashSet<string>();
        foreach (var button in game.Get("Store Revamp").AllBelow<Button>().Where(static b => b.Object.GetAbove<StoreItem>() != null).ToArray())
        {
            if (!button.Interactable) continue;
            button.Press();
            game.Frame(2);
            if (box.Active)
            {
                var name = box.Find<Text>("Dialog/Name")!.Value;
                Assert.True(name.Length > 0, $"{button.Object.Path} asks without a name");
                var thing = box.Find<Image>("Dialog/Picture/Thing")!;
                Assert.False(thing.Sprite is null or { Name: "pile" }, $"{name} has no picture");
                Assert.False(thing.Covers && thing.Sprite!.Height > thing.Sprite.Width * 1.2f, $"{name} is shown on somebody without a head");
                if (asked.Add(name) && asked.Count is 1 or 8 or 12 or 16) { game.Frame(15); game.Screenshot("purchase-" + asked.Count); }
            }
            game.ClosePopups();
        }
        Assert.True(asked.Count > 10, string.Join(", ", asked));
    }
}
