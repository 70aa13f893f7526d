namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    const int ShortestDeviceId = 16;

    /// <summary>Codes of the games service that nobody has used yet, and whose they are.</summary>
    readonly Dictionary<string, string> codes = [];

    /// <summary>A code that is good for one login or one link.</summary>
    internal string IssueCode(string player)
    {
        var code = AccountBook.NewId().ToString("x16", CultureInfo.InvariantCulture);
        lock (gate) codes[code] = player;
        return code;
    }

    KorvaneResponse LogIn(string path, byte[] body) => path switch
    {
        "login/LoginWithAndroid" => LogInDevice(KorvaneJson.Read<LoginWithAndroidRequest>(body)),
        "login/LoginWithGooglePlay" => LogInPlayer(KorvaneJson.Read<LoginWithGooglePlayRequest>(body)),
        _ => Refuse(KorvaneError.InvalidPlatform),
    };

    KorvaneResponse LogInDevice(LoginWithAndroidRequest request)
    {
        if (request.DeviceId is not { Length: >= ShortestDeviceId } device) return Refuse(KorvaneError.InvalidCustomID);
        var known = book.FindDevice(device);
        // The id was lost, not its player: everybody here plays on this computer.
        if (known == null && request.CreateAccount && Living(book.LastOfDevices) is { } last)
        {
            last.DeviceIds.Add(device);
            known = last;
        }
        return Admit(Living(known), request.CreateAccount, made => made.DeviceIds.Add(device));
    }

    KorvaneResponse LogInPlayer(LoginWithGooglePlayRequest request)
    {
        if (!codes.Remove(request.Token ?? "", out var player)) return Refuse(KorvaneError.InvalidAuthToken);
        return Admit(Living(book.FindPlayer(player)), request.CreateAccount, made => made.GamesPlayer = player);
    }

    LoginResponse Admit(Account? account, bool mayCreate, Action<Account> identify)
    {
        var isNew = account == null;
        if (account == null)
        {
            if (!mayCreate) return new LoginResponse();
            account = book.Add(Now);
            identify(account);
        }
        (account.LastLogin, account.IsTestDevice, book.Latest) = (Now, IsTestDevice, account);
        book.Save();
        var flags = (UserFlags)((uint)account.Username << 16) | (account.IsTestDevice ? UserFlags.TestTimeTraveler | UserFlags.TestTitledata : 0);
        var (token, expires) = tokens.Press(account, flags);
        return new LoginResponse
        {
            KorvaneId = account.Id,
            Created = isNew,
            CreationDate = account.Created,
            AuthToken = token,
            AuthExpiration = expires,
            PendingDeletion = account.DeletionDue != null,
            EventData = content.News(Now),
            AdsConfig = Ads,
        };
    }

    /// <summary>
    /// The fairy pays two hours of income, to somebody who has less than that. "pacing --ad-hours" shows why: with two a visit the
    /// ending comes on the same day as without, with four two days earlier, and with two hundred money means nothing.
    /// </summary>
    static AdsConfig Ads => new() { SurpriseOfferRewards = [2, 15, 30], SurpriseMoneyOfferMultiplier = 2 };

    /// <summary>An account whose time is over is deleted as soon as somebody asks for it.</summary>
    Account? Living(Account? account)
    {
        if (account?.DeletionDue is not { } due || due > Now) return account;
        book.Remove(account);
        return null;
    }
}
