using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Game.Tests;

/// <summary>Some editors put a mark in front of a text, and end its lines in a way of their own.</summary>
public sealed class EditorTests : IDisposable
{
    static readonly string[] Texts = [".csv", ".json", ".txt", ".xml", ".html", ".svg", ".collage", ".skeleton", ".tree"];

    /// <summary>Kinds of files, and what the game makes of them. A list of the backend that can't be read is also an error in the log.</summary>
    static readonly (string File, Func<GameHost, object?> Read)[] Table =
    [
        ("scenes/main.xml", static game => string.Join('\n', Sight.AtRest(game, game.Get("Canvas")))),
        ("sheets/universe/gamedata/Gifts.csv", static _ => string.Join('|', Universe.Gifts.Values.Select(static g => g.Name))),
        ("sheets/universe/gamedata/dialogue/Iro.csv", static _ => string.Join('|', Girl.FindGirl(Balance.GirlName.Iro)!.Data.Text)),
        ("sheets/pes/timewarp_polly/PesData.json", static _ => string.Join('|', PesManager.LoadedPES.Select(static p => $"{p.Id} {p.GetLocalizedPesName()} {p.StoreTabLabel}"))),
        ("languages/lang/de/de.txt", static _ => Translations.GetTranslation("achievements_406_0", "")),
        ("bundles.json", static _ => GameState.AssetManager!.GetBundleSize("polly/polly_preview_mobile")),
        ("backend/catalog.json", static _ => Store2.DiamondItems!.Length),
        ("backend/title-data.json", static _ => KorvaneInventory.Promotion),
        ("art/recipes.csv", static _ => Convert.ToHexString(MD5.HashData(Sprite.Person("Dadive", "happy", null, PersonFrame.Portrait)!.Texture.ToPng()))),
        ("pages/privacy.html", static game => Page(game)),
        ("dates/vedova/script.txt", static game => Evening(game)),
    ];

    readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_game_is_the_same_whatever_its_files_were_written_with()
    {
        foreach (var file in Directory.EnumerateFiles(Checkout.Content, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(Checkout.Content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if (Texts.Contains(Path.GetExtension(file))) File.WriteAllText(copy, File.ReadAllText(file).ReplaceLineEndings("\r\n"), Encoding.UTF8);
            else RealContent.Link(file, folder);
        }
        Assert.Equal(Read(Checkout.Content), Read(folder));
    }

    static string[] Read(string content)
    {
        using var game = GameHost.Open(content: content, clock: new(new(2027, 2, 14, 12, 0, 0, TimeSpan.Zero)), before: static () =>
        {
            GameHost.SkipFirstLessons();
            PlayerPrefs.SetInt("SettingsLanguage", (int)Translations.Language.German, ignorePes: true);
        });
        game.AcceptTerms();
        game.UntilReady();
        game.Until(static () => PesManager.LoadedPES.Count > 0 && Store2.DiamondItems != null);
        return [.. Table.Select(row => $"{row.File}: {row.Read(game)}")];
    }

    static string Page(GameHost game)
    {
        LegalPages.Show("privacy.html");
        return string.Join('\n', Sight.AtRest(game, game.Get("Popups/Feedback Popup")));
    }

    static string Evening(GameHost game)
    {
        Scenes.Load("vedova-date");
        game.Until(static () => Scenes.Find("Canvas/Story/Line") is { IsShown: true } line && line.Get<Text>()!.Value.Length > 0);
        return game.Get<Text>("Canvas/Story/Line").Value;
    }
}
