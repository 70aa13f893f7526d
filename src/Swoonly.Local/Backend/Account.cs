namespace Swoonly.Local;

/// <summary>Everything that the backend keeps about one player.</summary>
sealed class Account
{
    public ulong Id { get; set; }
    public List<string> DeviceIds { get; set; } = [];

    /// <summary>Who the player is to the phone platform's games service.</summary>
    public string? GamesPlayer { get; set; }
    public DateTime Created { get; set; }
    public DateTime LastLogin { get; set; }

    /// <summary>Its player may try dated content ahead.</summary>
    public bool IsTestDevice { get; set; }

    /// <summary>When the account will be deleted.</summary>
    public DateTime? DeletionDue { get; set; }

    /// <summary>The name on the leaderboards; 0 is none yet.</summary>
    public ushort Username { get; set; }

    public List<InventoryItem> Items { get; set; } = [];
    public int Tickets { get; set; }
    public uint Purchases { get; set; }

    public ulong SessionId { get; set; }

    /// <summary>The save that the game uploaded last.</summary>
    public string Session { get; set; } = "";
    public Dictionary<string, string> UserData { get; set; } = [];

    /// <summary>Paid, and not in the game yet.</summary>
    public List<Receipt> Receipts { get; set; } = [];

    /// <summary>Those of them whose items count already.</summary>
    public HashSet<string> Booked { get; set; } = [];

    public Dictionary<string, SeasonRecord> Seasons { get; set; } = [];
    public List<string> UsedCoupons { get; set; } = [];

    /// <summary>By poll, then by question: those of the round in which the player voted last.</summary>
    public Dictionary<uint, Dictionary<uint, int>> Votes { get; set; } = [];

    /// <summary>When that round began.</summary>
    public DateTime VotesSince { get; set; }

    /// <summary>When the player last told what people like.</summary>
    public DateTime LastAnswer { get; set; }

    /// <summary>The same as long as the game may not have what it earned.</summary>
    public DateTime? UnpaidAnswer { get; set; }

    /// <summary>Where support answers.</summary>
    public string? SupportEmail { get; set; }
    public List<Ticket> SupportTickets { get; set; } = [];

    public bool Owns(string name) => Items.Exists(i => NameOf(i.ItemId!).Equals(name, StringComparison.OrdinalIgnoreCase));

    public static string NameOf(string itemId) => itemId[(itemId.LastIndexOf('.') + 1)..];

    public sealed record Ticket(DateTime Written, string Subject, string Message);

    public sealed class SeasonRecord
    {
        public int Claimed { get; set; }
        public DateTime FirstClaim { get; set; }

        /// <summary>Seconds from the first claim to the last; null until all goals are reached.</summary>
        public double? Score { get; set; }
        public double Money { get; set; }
    }
}
