using System.Text.Json;
using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>French does not ship with the program: who chooses it is asked, and it comes from the content host.</summary>
public sealed class OnlineContentTests : IDisposable
{
    const string Dialog = "Popups/Download Content Popup";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void The_list_names_what_the_host_has()
    {
        var listed = JsonSerializer.Deserialize<Dictionary<string, AssetBundleManager.AssetBundleObject[]>>(File.ReadAllText(Path.Combine(Checkout.Content, "bundles.json")))!;
        var packed = ContentHost.Pack(Path.Combine(Checkout.Content, "online")).ToArray();
        Assert.NotEmpty(packed);
        Assert.Equal(packed.Select(static b => $"{b.Name} {b.Version} {b.File.Length}"), listed.OrderBy(static l => l.Key, StringComparer.Ordinal).Select(static l => $"{l.Key} {l.Value[0].Name} {l.Value[0].Size}"));
    }

    [Fact]
    public void A_language_is_fetched_once_and_found_at_the_next_start_without_the_host()
    {
        using (var game = GameHost.Start(saves))
        {
            Translations.InitLanguage(Translations.Language.French);
            game.Until(() => game.Get(Dialog).Active);
            game.Frame(12);
            Assert.Equal(Translations.Language.English, Translations.SelectedLanguage);
            game.Tap($"{Dialog}/Dialog/Bottom/Accept Button");
            game.Until(static () => Translations.SelectedLanguage == Translations.Language.French);
            game.Until(() => !game.Get(Dialog).Active);
            Assert.Equal("Grand amour", Girl.LoveLevel.Lover.ToFriendlyString());
            game.Close();
        }
        using var again = GameHost.Start(saves);
        ContentHost.Current!.IsAway = true;
        Assert.True(GameState.AssetManager!.IsCached("lang/fr"));
        Translations.InitLanguage(Translations.Language.French);
        again.Until(static () => Translations.SelectedLanguage == Translations.Language.French);
        Assert.False(again.Get(Dialog).Active);
    }

    [Fact]
    public void The_game_goes_on_when_the_player_declines_or_the_host_is_away()
    {
        using var game = GameHost.Start(saves);
        var declined = GameState.AssetManager!.GetBundleAsync("lang/fr", downloadWithoutPrompt: false);
        game.Until(() => game.Get(Dialog).Active);
        game.Frame(12);
        Assert.False(declined.IsDone);
        game.Tap($"{Dialog}/Dialog/Bottom/Later Button");
        game.Until(() => declined.IsDone);
        Assert.Null(declined.AssetBundle);

        ContentHost.Current!.IsAway = true;
        game.Expect("*[ABM] Error downloading*");
        var failed = GameState.AssetManager.GetBundleAsync("lang/fr", downloadWithoutPrompt: true);
        game.Until(() => failed.IsDone);
        Assert.Null(failed.AssetBundle);

        ContentHost.Current.IsAway = false;
        var fetched = GameState.AssetManager.GetBundleAsync("lang/fr", downloadWithoutPrompt: true);
        game.Until(() => fetched.IsDone);
        Assert.NotNull(fetched.AssetBundle);
    }
}
