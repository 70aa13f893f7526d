using System.Text;
using System.Text.Json;

namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    const double DaysUntilDeletion = 7;
    const string AccountFile = "my-account.json";

    KorvaneResponse GetUserInfo(Call call) => new GetUserInfoResponse
    {
        Created = call.Account.Created,
        LastLogin = call.Account.LastLogin,
        DeviceIds = [.. call.Account.DeviceIds],
        TotalPurchases = call.Account.Purchases,
    };

    KorvaneResponse SetUsername(Call call)
    {
        call.Account.Username = call.Read<SetUsernameRequest>().Username;
        return Done();
    }

    KorvaneResponse LinkGamesPlayer(Call call)
    {
        var request = KorvaneJson.Read<Link>(call.Body);
        if (!codes.Remove(request.Token ?? "", out var player)) return Refuse(KorvaneError.InvalidAuthToken);
        if (book.FindPlayer(player) is { } holder && holder != call.Account)
        {
            if (!request.Force)
                return new KorvaneDataResponse { Error = new(KorvaneError.LinkedAccountAlreadyClaimed), Data = new() { ["PlayerId"] = holder.Id.ToString("X", CultureInfo.InvariantCulture) } };
            holder.GamesPlayer = null;
        }
        call.Account.GamesPlayer = player;
        return Done();
    }

    KorvaneResponse UnlinkGamesPlayer(Call call)
    {
        if (call.Account.GamesPlayer == null) return Refuse(KorvaneError.InvalidLink);
        // Nobody could log in to an account without any key.
        if (call.Account.DeviceIds.Count == 0) return Refuse(KorvaneError.CannotUnlinkPrimaryAccount);
        call.Account.GamesPlayer = null;
        return Done();
    }

    KorvaneResponse LinkDevice(Call call)
    {
        var request = KorvaneJson.Read<Link>(call.Body);
        if (request.DeviceId is not { Length: >= ShortestDeviceId } device) return Refuse(KorvaneError.InvalidCustomID);
        if (book.FindDevice(device) is { } holder && holder != call.Account)
        {
            if (!request.Force) return Refuse(KorvaneError.LinkedAccountAlreadyClaimed);
            holder.DeviceIds.Remove(device);
        }
        if (!call.Account.DeviceIds.Contains(device)) call.Account.DeviceIds.Add(device);
        return Done();
    }

    KorvaneResponse RequestDeletion(Call call)
    {
        if (call.Account.DeletionDue != null) return Refuse(KorvaneError.AlreadyRequestedDeletion);
        call.Account.DeletionDue = Now.AddDays(DaysUntilDeletion);
        return Done();
    }

    KorvaneResponse CancelDeletion(Call call)
    {
        if (call.Account.DeletionDue == null) return Refuse(KorvaneError.NoPendingDeletion);
        call.Account.DeletionDue = null;
        return Done();
    }

    /// <summary>Where a server would write an e-mail, the player finds a file beside the saves.</summary>
    KorvaneResponse WriteAccountFile(Call call)
    {
        var account = JsonSerializer.SerializeToNode(call.Account)!.AsObject();
        // Whoever knows them can log in, and files get passed on.
        account.Remove(nameof(Account.DeviceIds));
        return Files.Write(AccountFile, Encoding.UTF8.GetBytes(account.ToString())) ? new KorvaneDataResponse { Data = new() { ["File"] = AccountFile } } : Refuse(KorvaneError.DatabaseError);
    }

    KorvaneResponse LinkSupportAccount(Call call)
    {
        if (call.Read<LinkSupportAccountRequest>().Email is not { } address || !Utilities.IsValidEmail(address)) return Refuse(KorvaneError.InvalidSupportEmail);
        call.Account.SupportEmail = address;
        return Done();
    }

    /// <summary>Nobody reads it; it stays with the account's other records.</summary>
    KorvaneResponse SubmitSupportTicket(Call call)
    {
        var ticket = call.Read<SubmitSupportTicketRequest>();
        call.Account.SupportTickets.Add(new(Now, ticket.Subject ?? "", ticket.Message ?? ""));
        return Done();
    }

    /// <summary>The two requests that tie something to an account.</summary>
    sealed record Link(string? Token, string? DeviceId, bool Force);
}
