namespace Swoonly.Local;

using static KorvaneResponseError;

public sealed partial class LocalBackend
{
    KorvaneResponse GetTitleData(Call call) => new GetTitleDataResponse { Data = Pick(content.TitleData, call.Read<GetTitleDataRequest>().Keys) };

    KorvaneResponse GetUserData(Call call) => new GetUserDataResponse { Data = Pick(call.Account.UserData, call.Read<GetUserDataRequest>().Keys) };

    KorvaneResponse GetCombinedUserData(Call call) => new GetCombinedUserDataResponse
    {
        Data = Pick(call.Account.UserData, call.Read<GetCombinedUserDataRequest>().Keys),
        Items = Inventory(call.Account),
    };

    KorvaneResponse SetUserData(Call call)
    {
        var request = call.Read<SetUserDataRequest>();
        foreach (var (key, value) in request.Data ?? []) call.Account.UserData[key] = value ?? "";
        foreach (var key in request.KeysToRemove ?? []) call.Account.UserData.Remove(key);
        return Done();
    }

    KorvaneResponse UpdateSession(Call call)
    {
        var request = call.Read<UpdateUserSessionRequest>();
        if (request.SessionID != call.Account.SessionId) return Refuse(KorvaneError.InvalidSessionId);
        call.Account.Session = request.Session ?? "";
        book.Save();
        return new UpdateUserSessionFastResponse { SequenceID = request.SequenceID, SessionID = call.Account.SessionId };
    }

    GetCatalogResponse FilteredCatalog(byte[] body)
    {
        var prefix = KorvaneJson.Read<GetFilteredCatalogRequest>(body).Prefix ?? "";
        return new() { Catalog = [.. content.Catalog.Where(i => i.ItemID!.StartsWith(prefix, StringComparison.Ordinal))] };
    }

    static Dictionary<string, string> Pick(Dictionary<string, string> all, List<string>? keys) =>
        (keys ?? []).Distinct().Where(all.ContainsKey).ToDictionary(static k => k, k => all[k]);
}
