namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    const int MostVotes = 10;

    KorvaneResponse GetPoll(Call call)
    {
        var id = call.Read<GetPollRequest>().Id;
        if (content.Polls.Find(p => p.Id == id) is not { } poll) return Refuse(KorvaneError.InvalidItemId);
        var ids = poll.Questions.Select(static (_, i) => (uint)i + 1).ToArray();
        var cast = book.Accounts.Select(a => VotesOf(a).GetValueOrDefault(id)).OfType<Dictionary<uint, int>>().ToArray();
        return new GetPollResponse
        {
            Questions = poll.Questions,
            QuestionIds = ids,
            ImageUrls = [.. ids.Select(static _ => "")],
            VoteStatus = (byte)CountOf(call.Account, id),
            Responses = [.. ids.Select((question, i) => poll.Responses.ElementAtOrDefault(i) + (ulong)cast.Sum(v => v.GetValueOrDefault(question)))],
        };
    }

    KorvaneResponse Vote(Call call)
    {
        var vote = call.Read<VoteForPollRequest>();
        if (content.Polls.Find(p => p.Id == vote.Id) is not { } poll || vote.QuestionId == 0 || vote.QuestionId > poll.Questions.Length)
            return Refuse(KorvaneError.InvalidItemId);
        var before = CountOf(call.Account, vote.Id);
        if (before >= MostVotes || (before > 0 && !vote.UseDiamonds)) return Refuse(KorvaneError.UserAlreadyVoted);
        if (!VotesOf(call.Account).TryGetValue(vote.Id, out var votes)) call.Account.Votes[vote.Id] = votes = [];
        votes[vote.QuestionId] = votes.GetValueOrDefault(vote.QuestionId) + 1;
        return Done();
    }

    int CountOf(Account account, uint poll) => VotesOf(account).GetValueOrDefault(poll)?.Values.Sum() ?? 0;

    /// <summary>A vote that comes again asks everybody again.</summary>
    Dictionary<uint, Dictionary<uint, int>> VotesOf(Account account)
    {
        var round = content.Calendar.Votes?.LastBefore(Now) ?? default;
        if (account.VotesSince != round) (account.Votes, account.VotesSince) = ([], round);
        return account.Votes;
    }
}
