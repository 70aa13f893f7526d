namespace Swoonly.Game;

/// <summary>Her pictures for the album: the four dates, and the four moments that she remembers.</summary>
public sealed partial class Girl
{
    /// <summary>How such a picture's name begins, and how the kit draws it when no bundle brings it.</summary>
    static readonly Dictionary<SpriteType, (string Name, string Mood, string Frame)> Memories = new()
    {
        [SpriteType.Intro] = ("eventcgs00_", "special", "street"), [SpriteType.Friendship] = ("eventcgs01_", "happy", "cafe"),
        [SpriteType.Kiss] = ("eventcgs02_", "likesyou", "garden"), [SpriteType.Lover] = ("eventcgfinal_", "likesyouLOTS", "date-moonlight-2"),
    };

    /// <summary>She stands in front of the place where the date went.</summary>
    static readonly Dictionary<SpriteType, (string Name, Requirement.DateType Date)> DateMemories = new()
    {
        [SpriteType.Moonlight] = ("dateimg01_moonlight_", Requirement.DateType.MoonlightStroll), [SpriteType.Theatre] = ("dateimg05_theatre_", Requirement.DateType.MovieTheater),
        [SpriteType.Sightseeing] = ("dateimg01_sightseeing_", Requirement.DateType.Sightseeing), [SpriteType.Beach] = ("dateimg04_beach_", Requirement.DateType.Beach),
    };

    static readonly string[] SeasonsWithDates = ["easter", "valentine", "fantasy"];

    static bool IsDate(SpriteType type) => type is >= SpriteType.Moonlight and <= SpriteType.Beach;

    /// <summary>Where a picture of that kind may lie. The last one that has it wins.</summary>
    public IReadOnlyList<string> GetBundles(SpriteType type)
    {
        var name = SaveKey.ToLowerInvariant();
        if (!IsDate(type)) return [$"{name}/{name}_pinups_mobile"];
        List<string> bundles = [$"{name}/{name}_dates_mobile"];
        if (Universe.PES ? Clothing != Requirement.OutfitType.None : IsHuman) bundles.Add($"{name}/{name}_dates_human_mobile");
        if (Universe.PES)
            bundles.AddRange(SeasonsWithDates.Where(static s => PesManager.ActivePES?.Name?.Contains(s, StringComparison.OrdinalIgnoreCase) == true).Select(s => $"{name}/{name}_dates_{s}_mobile"));
        return bundles;
    }

    /// <summary>Looks for one of these pictures without holding up the game.</summary>
    public sealed class LoadImageAsyncRequest(Girl girl, SpriteType type)
    {
        /// <summary>Null until it was found.</summary>
        public Sprite? Sprite { get; private set; }

        /// <summary>What the picture came with; whoever asked gives it back. Null for a picture that was drawn from the kit.</summary>
        public Bundle? Bundle { get; private set; }

        public IEnumerator GetSpriteAsync()
        {
            var manager = GameState.AssetManager!;
            foreach (var name in girl.GetBundles(type).Where(manager.IsInManifest).Reverse())
            {
                var request = manager.GetBundleAsync(name, downloadWithoutPrompt: false);
                yield return request;
                // One that did not arrive is none: the next one may have the picture.
                if (request.AssetBundle is not { } bundle) continue;
                // Pictures that were made for another use may have a version for the album.
                if (bundle.AssetNames.Where(IsWanted).OrderByDescending(IsForAlbum).FirstOrDefault() is { } found)
                {
                    Bundle = bundle;
                    var picture = bundle.LoadAsync<Sprite>(found);
                    yield return picture;
                    Sprite = picture.Asset;
                    yield break;
                }
                manager.UnloadBundle(bundle);
            }
            if (DateMemories.TryGetValue(type, out var memory))
            {
                Sprite = girl.GetPicture(memory.Date, type == SpriteType.Moonlight ? PersonFrame.Night : PersonFrame.Full);
                yield break;
            }
            var (_, mood, frame) = Memories[type];
            Sprite = Assets.Find<Sprite>($"{(girl.IsHuman ? $"{girl.GirlName}-human" : girl.GirlName)} {mood} {girl.Outfit} {frame}");
        }

        static bool IsForAlbum(string asset) => Path.GetFileNameWithoutExtension(asset).EndsWith("album", StringComparison.OrdinalIgnoreCase);

        bool IsWanted(string asset)
        {
            var name = Path.GetFileNameWithoutExtension(asset);
            var wanted = IsDate(type) ? DateMemories[type].Name : Memories[type].Name;
            // The last picture has variants, which are numbered.
            return name.StartsWith(wanted, StringComparison.OrdinalIgnoreCase) && (type != SpriteType.Lover || name.IndexOfAny(['1', '2']) < 0);
        }
    }
}
