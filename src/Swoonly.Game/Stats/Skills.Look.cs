using System.Text;

namespace Swoonly.Game;

/// <summary>How the art kit is told what the player chose.</summary>
public sealed partial class Skills
{
    // Who has learnt a lot looks it. The first two look the same: nobody changes by one lesson.
    static readonly string[] Outfits = ["own", "own", "hoodie", "cardigan", "blazer", "uniform"];
    static readonly long[] SkillSteps = [20, 100, 350, 600, 850];

    public static event Action LookChanged { add => ListenerList.Add(ref lookChanged, value); remove => ListenerList.Remove(ref lookChanged, value); }
    static Action? lookChanged;

    public string Outfit => Outfits[Step(SkillSteps, SumOfSkills)];

    /// <summary>A recipe with its changes: "PlayerLong+back=afro+front=curls+beret".</summary>
    public string Look
    {
        get
        {
            var look = new StringBuilder(Gender ? "PlayerLong" : "PlayerShort");
            if (Parts(HairCustomization, hairSelection) is { Count: > 0 } hair)
            {
                look.Append("+back=").Append(hair.GetValueOrDefault("hair-back", "none"));
                look.Append("+front=").Append(hair.GetValueOrDefault("hair-front", "pixie"));
            }
            if (Parts(HatCustomization, hatSelection).TryGetValue("extras", out var hat)) look.Append('+').Append(hat);
            return look.ToString();
        }
    }

    /// <summary>A piece of the wardrobe is named after its parts: "PlayerLong hair-back/afro hair-front/curls".</summary>
    static Dictionary<string, string> Parts(List<Sprite> wardrobe, int selection) =>
        (wardrobe.ElementAtOrDefault(selection)?.Name ?? "").Split(' ').Select(static part => part.Split('/')).Where(static part => part.Length == 2).ToDictionary(static part => part[0], static part => part[1]);
}
