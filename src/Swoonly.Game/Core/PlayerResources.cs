namespace Swoonly.Game;

/// <summary>
/// The player's money, diamonds, tickets and counters. Setters only store and mark; listeners hear of a change once, at the end of
/// the frame, however many jobs paid in it.
/// </summary>
public static class PlayerResources
{
    public delegate void CashChangeDelegate(double value);
    public delegate void CashDecreaseDelegate();
    public delegate void DiamondChangeDelegate(int value);
    public delegate void TicketsChangeDelegate(int value);

    static readonly CompressibleItem<double>[] s_compressibleCash = [new("date", 1)];

    static double s_cash;
    static int s_diamonds;
    static int s_tickets;
    static bool s_isCashDirty;
    static bool s_isDiamondsDirty;
    static bool s_isTotalIncomeDirty;
    static bool s_isHeartsDirty;
    static bool s_isTicketsDirty;
    static bool s_isTimeDirty;
    static int _totalTime;
    static int _dateCount;
    static int _giftCount;
    static int _pokeCount;
    static double _totalIncome;
    static long _heartCount;

    public static event CashChangeDelegate OnCashChanged { add => ListenerList.Add(ref cashChanged, value); remove => ListenerList.Remove(ref cashChanged, value); }
    static CashChangeDelegate? cashChanged;
    public static event CashDecreaseDelegate OnCashDecreased { add => ListenerList.Add(ref cashDecreased, value); remove => ListenerList.Remove(ref cashDecreased, value); }
    static CashDecreaseDelegate? cashDecreased;
    public static event DiamondChangeDelegate OnDiamondsChanged { add => ListenerList.Add(ref diamondsChanged, value); remove => ListenerList.Remove(ref diamondsChanged, value); }
    static DiamondChangeDelegate? diamondsChanged;
    public static event TicketsChangeDelegate OnTicketsChanged { add => ListenerList.Add(ref ticketsChanged, value); remove => ListenerList.Remove(ref ticketsChanged, value); }
    static TicketsChangeDelegate? ticketsChanged;

    /// <summary>Minutes played.</summary>
    public static int TotalTime
    {
        get => _totalTime;
        set
        {
            _totalTime = value;
            s_isTimeDirty = true;
        }
    }

    public static double Cash { get => s_cash; set => SetCash(value); }
    public static int Diamonds { get => s_diamonds; set => SetDiamonds(value); }
    public static int Tickets { get => s_tickets; set => SetTickets(value); }

    public static double TotalIncome
    {
        get => _totalIncome;
        set
        {
            _totalIncome = value;
            s_isTotalIncomeDirty = true;
        }
    }

    // Sums that run over stay at the largest number.
    public static long HeartCount
    {
        get => _heartCount;
        set
        {
            _heartCount = value < 0 ? long.MaxValue : value;
            s_isHeartsDirty = true;
        }
    }

    public static int DateCount
    {
        get => _dateCount;
        set
        {
            _dateCount = Saturated(value);
            Achievements.HandleDates(value);
        }
    }

    public static int GiftCount
    {
        get => _giftCount;
        set
        {
            _giftCount = Saturated(value);
            Achievements.HandleGifts(value);
        }
    }

    public static int PokeCount { get => _pokeCount; set => _pokeCount = Saturated(value); }

    internal static void StartRun()
    {
        cashChanged = null;
        cashDecreased = null;
        diamondsChanged = null;
        ticketsChanged = null;
        s_cash = _totalIncome = 0;
        s_diamonds = s_tickets = _dateCount = _giftCount = _pokeCount = _totalTime = 0;
        _heartCount = 0;
        s_isCashDirty = s_isDiamondsDirty = s_isTotalIncomeDirty = s_isHeartsDirty = s_isTicketsDirty = s_isTimeDirty = false;
        s_compressibleCash[0] = new("date", 1);
    }

    /// <summary>Money earned or spent by the player.</summary>
    public static void PlayerAddCash(double delta, string itemType, string itemSubtype, string itemId)
    {
        if (delta == 0) return;
        Cash += delta;
        // She may have been waiting for it. Who has no job has nobody else to tell her.
        GameState.UpdatePanels(GameState.UpdateType.Money);
        if (Array.Find(s_compressibleCash, i => i.Category == itemType) is { } limit)
        {
            if (!limit.GetShouldUpdate()) return;
            limit.Update(delta);
        }
        AnalyticsManager.OnResourceChange("cash", itemType, itemSubtype, itemId, Whole(delta), Whole(s_cash), Universe.CurrentUniverseId);
    }

    public static void PlayerSubtractCash(double delta, string itemType, string itemSubtype, string itemId)
    {
        PlayerAddCash(-delta, itemType, itemSubtype, itemId);
        Tell(ListenerList.Living(ref cashDecreased), static listener => listener());
    }

    public static void PlayerSetDiamonds(int diamonds, string itemType, string itemId)
    {
        var delta = diamonds - s_diamonds;
        Diamonds = diamonds;
        AnalyticsManager.OnResourceChange("diamonds", itemType, "", itemId, Whole(delta), Whole(s_diamonds), Universe.CurrentUniverseId);
    }

    /// <summary>Once per frame, at its end. What listeners change is announced in the next frame.</summary>
    public static void FlushEvents()
    {
        var (cash, diamonds, income, hearts, tickets, time) = (s_isCashDirty, s_isDiamondsDirty, s_isTotalIncomeDirty, s_isHeartsDirty, s_isTicketsDirty, s_isTimeDirty);
        s_isCashDirty = s_isDiamondsDirty = s_isTotalIncomeDirty = s_isHeartsDirty = s_isTicketsDirty = s_isTimeDirty = false;
        if (cash) Tell(ListenerList.Living(ref cashChanged), static listener => listener(s_cash));
        if (diamonds) Tell(ListenerList.Living(ref diamondsChanged), static listener => listener(s_diamonds));
        if (income) Tell<Action>(Achievements.HandleTotalIncome, static handle => handle());
        if (hearts) Tell<Action>(Achievements.HandleHearts, static handle => handle());
        if (tickets) Tell(ListenerList.Living(ref ticketsChanged), static listener => listener(s_tickets));
        if (time) Tell<Action>(Achievements.HandleGameTime, static handle => handle());
    }

    /// <summary>A listener that fails must neither cost the others their news, which comes only once, nor the player what he is paying for.</summary>
    static void Tell<TListener>(TListener? listeners, Action<TListener> tell) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                tell(listener);
            }
            catch (Exception e)
            {
                Log.Exception(e, "[PlayerResources] listener");
            }
    }

    /// <summary>The listeners of the scene before are gone; tickets outlive it.</summary>
    public static void ResetEventListeners()
    {
        cashChanged = null;
        diamondsChanged = null;
        s_diamonds = 0;
        s_cash = 0;
    }

    public static void SetCash(double value)
    {
        value = Math.Max(0, value);
        if (s_cash == value) return;
        s_cash = value;
        s_isCashDirty = true;
    }

    public static void SetDiamonds(int value)
    {
        value = Math.Max(0, value);
        if (s_diamonds == value) return;
        s_diamonds = value;
        s_isDiamondsDirty = true;
    }

    public static void SetTickets(int ticketQty)
    {
        ticketQty = Math.Max(0, ticketQty);
        if (s_tickets == ticketQty) return;
        s_tickets = ticketQty;
        s_isTicketsDirty = true;
    }

    static int Saturated(int value) => value < 0 ? int.MaxValue : value;

    static string Whole(double value) => Math.Truncate(value).ToString("F0", CultureInfo.InvariantCulture);
}
