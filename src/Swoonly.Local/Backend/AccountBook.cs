using System.Security.Cryptography;
using System.Text.Json;

namespace Swoonly.Local;

/// <summary>The accounts of this installation in one file of the player's folder, with the one before it as a spare.</summary>
sealed class AccountBook
{
    const string File = "backend.json";
    const string Spare = "backend-spare.json";

    readonly Pages pages;

    /// <summary>There are accounts that can't be read now: nobody is let in, and nothing is written over them.</summary>
    readonly bool isLocked;

    public AccountBook()
    {
        isLocked = !Files.TryRead(File, out var newest);
        var known = Read(newest);
        if (known == null)
        {
            isLocked |= !Files.TryRead(Spare, out var spare);
            known = Read(spare);
            // Put aside, so that it does not become the next spare.
            if (newest != null && Files.Write("backend-damaged.json", newest)) Files.Delete(File);
        }
        pages = known ?? new Pages { Key = RandomNumberGenerator.GetBytes(32) };
    }

    /// <summary>Signs the tokens of this installation.</summary>
    public byte[] Key => pages.Key;
    public IReadOnlyList<Account> Accounts => pages.Accounts;

    public static ulong NewId() => BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) is var id and not 0 ? id : 1;

    public Account? Find(ulong id) => pages.Accounts.Find(a => a.Id == id);
    public Account? FindDevice(string deviceId) => pages.Accounts.Find(a => a.DeviceIds.Contains(deviceId));

    /// <summary>The one that this computer used last without the games service.</summary>
    public Account? LastOfDevices => pages.Accounts.Where(static a => a.DeviceIds.Count > 0).MaxBy(static a => a.LastLogin);
    public Account? FindPlayer(string player) => pages.Accounts.Find(a => a.GamesPlayer == player);

    public Account Add(DateTime now)
    {
        var account = new Account { Id = NewId(), SessionId = NewId(), Created = now };
        pages.Accounts.Add(account);
        return account;
    }

    public void Remove(Account account) => pages.Accounts.Remove(account);

    /// <exception cref="IOException">Nothing was written: what was to be kept must not be promised.</exception>
    public void Save()
    {
        if (isLocked || !Files.Write(File, KorvaneJson.Write(pages), Spare)) throw new IOException("the accounts could not be written");
    }

    static Pages? Read(byte[]? json)
    {
        if (json == null) return null;
        try
        {
            return KorvaneJson.Read<Pages>(json) is { Key.Length: 32 } pages ? pages : null;
        }
        catch (JsonException e)
        {
            Log.Warning($"[Backend] the accounts can't be read: {e.Message}");
            return null;
        }
    }

    sealed class Pages
    {
        public byte[] Key { get; set; } = [];
        public List<Account> Accounts { get; set; } = [];
    }
}
