using System.Reflection;

namespace Swoonly.Engine;

/// <summary>What a host needs to know before its first frame.</summary>
public sealed record HostOptions
{
    /// <summary>The folder of bundles, scenes and other data that ships with the program.</summary>
    public string Content { get; init; } = "";

    /// <summary>Preferences and the game's own files. Empty: nothing is kept.</summary>
    public string Saves { get; init; } = "";

    /// <summary>The scene that <see cref="Scenes.LoadFirst"/> shows.</summary>
    public string FirstScene { get; init; } = "title";

    /// <summary>The window's size in pixels.</summary>
    public (int Width, int Height) Size { get; init; } = (540, 960);

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Assemblies whose components scene files may name, besides the engine's own.</summary>
    public IReadOnlyList<Assembly> Components { get; init; } = [];

    /// <summary>Work for other threads is done within the frame that asked, so that a run is the same every time.</summary>
    public bool Inline { get; init; }

    /// <summary>Writes the log to the console and, with a folder for saves, to a file a day.</summary>
    public bool Logs { get; init; }

    /// <summary>The program's name in reverse domain form.</summary>
    public string Identifier { get; init; } = "swoonly";

    /// <summary>A link the program was started with.</summary>
    public string? Link { get; init; }

    /// <summary>Fixes <see cref="Chance"/>; null is a new game of dice each time.</summary>
    public int? Seed { get; init; }
}
