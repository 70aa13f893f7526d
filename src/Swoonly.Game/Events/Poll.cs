namespace Swoonly.Game;

/// <summary>A poll of the backend, as it was answered last. The first vote is free, the others cost diamonds.</summary>
sealed class Poll(uint id)
{
    public const int VotePrice = 5;
    public const int MostVotes = 10;
    static readonly TimeSpan Lasts = TimeSpan.FromMinutes(10);

    DateTime _lastCache;

    public uint Id { get; } = id;

    /// <summary>Null until somebody has answered.</summary>
    public GetPollResponse? LastResponse { get; private set; }

    public int Votes => LastResponse?.VoteStatus ?? 0;

    public void Get(Action<GetPollResponse> callback)
    {
        if (LastResponse != null && (Time.UtcNow - _lastCache).Duration() <= Lasts)
        {
            callback(LastResponse);
            return;
        }
        KorvaneClient.GetPoll(new() { Id = Id }, reply =>
        {
            if (reply.Succeeded) (LastResponse, _lastCache) = (reply, Time.UtcNow);
            callback(reply);
        });
    }

    public static string Unreachable => Translations.GetTranslation("vote_unreachable", "The poll can't be reached right now. Please try again later.");

    /// <summary>A counted vote shows at once, without asking again. One that doesn't count costs nothing.</summary>
    public void Vote(uint question, bool purchased, Action<bool> counted) =>
        KorvaneClient.VoteForPoll(new() { Id = Id, QuestionId = question, UseDiamonds = purchased }, reply =>
        {
            if (reply.Succeeded && LastResponse is { } cached)
            {
                cached.VoteStatus++;
                if (cached.Responses is { } counts && question - 1 < counts.Length) counts[question - 1]++;
            }
            if (!reply.Succeeded && purchased) Utilities.AwardDiamonds(VotePrice);
            counted(reply.Succeeded);
        });

    public static Utilities.Goods VoteFor(string name, Sprite? picture) => new(Translations.Format("the_rest_votebetweentwo_10", "Vote {0}", name), picture, IsPhoto: true);

    /// <summary>Asks for the price first, unless this is the free vote.</summary>
    public void VoteOrBuy(Utilities.Goods goods, string itemId, Action<bool> vote)
    {
        if (Votes == 0) vote(false);
        else Utilities.ConfirmPurchase(VotePrice, goods, "girl_vote", "", itemId, () => vote(true));
    }
}
