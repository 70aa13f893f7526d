using System.Globalization;

namespace Swoonly.Desktop;

/// <summary>What the command line asks for.</summary>
sealed record StartOptions
{
    public const string Usage = """
        swoonly [link] [options]
          --saves FOLDER   play with the saves in this folder
          --seconds N      end by itself after N seconds
          --picture FILE   write the last frame as a PNG
          --gallery        show everything the engine can draw
          --edit           show a scene file again whenever it is saved
          --test-device    play with the debug panel
          --player NAME    sign in to a games service under this name
        """;

    static readonly string PlayerSaves = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Swoonly");

    public string Saves { get; private init; } = PlayerSaves;
    public double? Seconds { get; private init; }
    public string? Picture { get; private init; }
    public bool Gallery { get; private init; }
    public bool Edit { get; private init; }
    public bool TestDevice { get; private init; }

    /// <summary>The name at the games service; null: there is none.</summary>
    public string? Player { get; private init; }
    public string? Link { get; private init; }

    /// <returns>Null, after a word to the player, when the line can't be understood.</returns>
    public static StartOptions? Read(string[] line)
    {
        var options = new StartOptions();
        for (var i = 0; i < line.Length; i++)
        {
            // What begins with a dash is the next option, and this one lacks its value.
            var value = line.ElementAtOrDefault(i + 1) is [not '-', ..] given ? given : null;
            StartOptions? next = line[i] switch
            {
                "--gallery" => options with { Gallery = true, Saves = "" },
                "--edit" => options with { Edit = true },
                "--test-device" => options with { TestDevice = true },
                "--saves" when value != null => options with { Saves = Path.GetFullPath(value) },
                "--picture" when value != null => options with { Picture = value },
                "--player" when value != null => options with { Player = value },
                "--seconds" when double.TryParse(value, CultureInfo.InvariantCulture, out var seconds) && seconds is > 0 and < 1e6 => options with { Seconds = seconds },
                ['-', ..] => null,
                var link => options with { Link = link },
            };
            if (next == null)
            {
                Console.Error.WriteLine(Usage);
                return null;
            }
            if (line[i] is "--saves" or "--picture" or "--player" or "--seconds") i++;
            options = next;
        }
        return options;
    }
}
