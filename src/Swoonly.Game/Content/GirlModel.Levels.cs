namespace Swoonly.Game;

public partial class GirlModel
{
    /// <summary>One requirement as the sheet names it.</summary>
    public readonly record struct GirlRequirement(int RequirementType, short Id, long Quantity)
    {
        internal GirlRequirement(Requirement.RequirementType type, short id, long quantity) : this((int)type, id, quantity) { }

        public Requirement.RequirementType Kind => (Requirement.RequirementType)RequirementType;
    }

    /// <summary>One step of the ladder.</summary>
    public sealed class GirlLevel
    {
        static readonly Dictionary<int, (short Gift, long Quantity)> FakeGifts = new()
        {
            [1] = (5, 2500), [2] = (2, 500000), [3] = (11, 666), [4] = (7, 666666), [5] = (12, 666666), [6] = (14, 3500000), [7] = (27, 66), [8] = (28, 130), [9] = (28, 333),
        };

        public GirlLevel(Universe.UniverseData universe, string name, string[] row)
        {
            Language = Translations.SelectedLanguage;
            if (row.Length < Columns || row[5] != "Heart")
            {
                Log.Error($"{Universe.PlaceOf(row)}{name} level {row.ElementAtOrDefault(4)} did not load correctly.");
                Requirements = [];
                return;
            }
            Level = row.Short(4);
            var requirements = ReadPairs(universe, row);
            if (name.Equals("desdemona", StringComparison.OrdinalIgnoreCase) && universe.Id == Universe.UNIVERSE_ID_MAIN && requirements.Count > 1 && DesedomaFakeGift(Level) is var fake && universe.Gifts.ContainsKey(fake.Id))
            {
                // She announces something ridiculous; what she really wants comes last and shows only afterwards.
                requirements.Add(requirements[1]);
                requirements[1] = fake;
            }
            Requirements = [.. requirements];
        }

        public short Level { get; }

        /// <summary>The first one is always the hearts.</summary>
        public GirlRequirement[] Requirements { get; }

        /// <summary>The language of the texts that were made from this row.</summary>
        public Translations.Language Language { get; set; }

        public static GirlRequirement DesedomaFakeGift(int level)
        {
            var (gift, quantity) = FakeGifts.GetValueOrDefault(level, FakeGifts[2]);
            return new(Requirement.RequirementType.FakeGift, gift, quantity);
        }

        static List<GirlRequirement> ReadPairs(Universe.UniverseData universe, string[] row)
        {
            var found = new List<GirlRequirement>();
            try
            {
                for (var column = 5; column < Columns - 1; column += 2)
                {
                    if (row[column].Length == 0 || row[column].Trim() == "None") continue;
                    var quantity = column == 5 ? long.Parse(row[6].Replace(",", "", StringComparison.Ordinal), CultureInfo.InvariantCulture) : row.Long(column + 1);
                    found.Add(BuildRequirement(universe, row[column], quantity));
                }
            }
            catch (Exception e) when (e is FormatException or OverflowException or SheetException)
            {
                Log.Error(Universe.PlaceOf(row) + e.Message);
            }
            return found;
        }

        /// <summary>Names are looked for in a fixed order; the first table that knows one decides.</summary>
        public static GirlRequirement BuildRequirement(Universe.UniverseData universe, string name, long quantity)
        {
            if (Named.TryGetValue(name, out var kind))
            {
                var id = universe.StringToResource.TryGetValue(name, out var resource) && kind.HasResource ? resource.Id : (short)0;
                return new(kind.Type, id, kind.HasQuantity ? quantity : 0);
            }
            if (universe.Hobbies.Values.FirstOrDefault(h => h.Resource.Name == name) is { } hobby) return new(Requirement.RequirementType.Skill, hobby.Id, quantity);
            if (universe.Jobs.Values.FirstOrDefault(j => j.Name == name) is { } job) return new(Requirement.RequirementType.Job, job.Id, quantity);
            if (universe.Dates.Values.FirstOrDefault(d => d.Name == name) is { } date) return new(Requirement.RequirementType.Date, date.Id, quantity);
            if (universe.Gifts.Values.FirstOrDefault(g => g.Name == name) is { } gift) return new(Requirement.RequirementType.Gift, gift.Id, quantity);
            if (universe.Girls.Values.FirstOrDefault(g => g.Name == name) is { } girl) return new(Requirement.RequirementType.GirlLevel, girl.Id, quantity);
            return new(Requirement.RequirementType.Unknown, 0, 0);
        }

        static readonly Dictionary<string, (Requirement.RequirementType Type, bool HasResource, bool HasQuantity)> Named = new()
        {
            ["Heart"] = (Requirement.RequirementType.Heart, false, true),
            ["Money"] = (Requirement.RequirementType.Money, true, true),
            ["MoneyConsume"] = (Requirement.RequirementType.MoneyConsume, true, true),
            ["Diamond"] = (Requirement.RequirementType.Diamond, true, true),
            ["MultiplierReset"] = (Requirement.RequirementType.Prestige, true, true),
            ["MultiplierConsume"] = (Requirement.RequirementType.PrestigeConsume, true, true),
            ["TimeBlockConsume"] = (Requirement.RequirementType.Time, true, true),
            ["FreeTimeBlock"] = (Requirement.RequirementType.FreeTimeBlock, true, true),
            ["TotalGifts"] = (Requirement.RequirementType.TotalGifts, true, true),
            ["TotalDates"] = (Requirement.RequirementType.TotalDates, true, true),
            ["MemoryAlbum"] = (Requirement.RequirementType.Album, false, false),
            ["AllJobs"] = (Requirement.RequirementType.AllJobs, false, false),
            ["AllHobbies"] = (Requirement.RequirementType.AllHobbies, false, true),
            ["GirlsAtLover"] = (Requirement.RequirementType.GirlsAtLover, false, true),
            ["HobbyGild"] = (Requirement.RequirementType.HobbyGild, false, true),
            ["JobGild"] = (Requirement.RequirementType.JobGild, false, true),
            ["Achievements"] = (Requirement.RequirementType.Achievement, false, true),
        };
    }
}
