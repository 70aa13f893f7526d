namespace Swoonly.Trials;

/// <summary>Everything that a player owns, as the running game knows it.</summary>
sealed record Belongings
{
    /// <summary>What there is an amount of. More is no loss: time passes, and achievements pay.</summary>
    public required SortedDictionary<string, double> Amounts { get; init; }

    /// <summary>What is owned or not.</summary>
    public required SortedSet<string> Things { get; init; }

    public static Belongings Of(Visit visit)
    {
        SortedDictionary<string, double> amounts = new(StringComparer.Ordinal)
        {
            ["money"] = PlayerResources.Cash,
            ["diamonds"] = PlayerResources.Diamonds,
            // Every pack that was paid and did not come is missing here.
            ["diamonds beside the bought ones"] = PlayerResources.Diamonds - Shopper.Diamonds * visit.Purchases(),
            ["hearts"] = PlayerResources.HeartCount,
            ["tickets"] = PlayerResources.Tickets,
            ["time blocks"] = FreeTime.PurchasedTime,
            ["speed"] = GameState.PurchasedMultiplier,
        };
        SortedSet<string> things = new(KorvaneInventory.Names.Select(static n => $"purchase {n}"), StringComparer.Ordinal);
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>())
        {
            amounts[$"love of {girl.SaveKey}"] = girl.Love;
            foreach (var outfit in Enum.GetValues<Requirement.OutfitType>())
                if (BitOperations.IsPow2((uint)outfit) && girl.LifetimeOutfits.HasFlag(outfit)) things.Add($"outfit {outfit} of {girl.SaveKey}");
        }
        foreach (var (slot, text) in visit.Slots()) things.Add($"{slot} with {SavedGame.DiamondText(PlayerPrefs.Import(text))}");
        return new() { Amounts = amounts, Things = things };
    }

    /// <summary>What of this the later ones lack.</summary>
    public string[] MissingFrom(Belongings later) =>
    [
        .. Amounts.Where(a => later.Amounts.GetValueOrDefault(a.Key) < a.Value).Select(a => string.Create(CultureInfo.InvariantCulture, $"{a.Key}: {later.Amounts.GetValueOrDefault(a.Key)} of {a.Value}")),
        .. Things.Except(later.Things),
    ];
}
