using System.Security.Cryptography;
using System.Text.Json;

namespace Swoonly.Local;

/// <summary>The accounts of this installation in one sealed file of the player's folder, and the same once more as a spare.</summary>
sealed class AccountBook
{
    const string File = "backend.json";
    const string Spare = "backend-spare.json";

    readonly Pages pages;

    public AccountBook()
    {
        IsLocked = !Files.TryRead(File, out var newest);
        var known = Read(newest);
        if (known == null)
        {
            IsLocked |= !Files.TryRead(Spare, out var spare);
            known = Read(spare);
            // Somebody may still get something out of it.
            if (newest != null && Files.Write("backend-damaged.json", newest)) Files.Delete(File);
        }
        pages = known ?? new Pages { Key = RandomNumberGenerator.GetBytes(32) };
    }

    /// <summary>There are accounts that can't be read now: nobody is let in, and nothing is written over them.</summary>
    public bool IsLocked { get; }

    /// <summary>Signs the tokens of this installation.</summary>
    public byte[] Key => pages.Key;
    public IReadOnlyList<Account> Accounts => pages.Accounts;

    public static ulong NewId() => BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) is var id and not 0 ? id : 1;

    public Account? Find(ulong id) => pages.Accounts.Find(a => a.Id == id);
    public Account? FindDevice(string deviceId) => pages.Accounts.Find(a => a.DeviceIds.Contains(deviceId));

    /// <summary>Who is playing. The dates of the logins tell it only to files that don't name him yet: clocks are set back.</summary>
    public Account? Latest
    {
        get => Find(pages.Latest) ?? pages.Accounts.MaxBy(static a => a.LastLogin);
        set => pages.Latest = value?.Id ?? 0;
    }

    /// <summary>The one that this computer used last without the games service.</summary>
    public Account? LastOfDevices => Latest is { DeviceIds.Count: > 0 } latest ? latest : pages.Accounts.Where(static a => a.DeviceIds.Count > 0).MaxBy(static a => a.LastLogin);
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
        if (IsLocked || !Files.WriteTwice(File, Spare, Seal.Put(KorvaneJson.Write(pages)))) throw new IOException("the accounts could not be written");
    }

    static Pages? Read(byte[]? json)
    {
        if (json == null) return null;
        try
        {
            // Older versions wrote no seal, which is what a bracket at the end tells.
            if ((json is [.., (byte)'}'] ? json : Seal.Break(json)) is not { } whole) throw new JsonException("the checksum is wrong");
            return KorvaneJson.Read<Pages>(whole) is { Key.Length: 32 } pages ? pages : null;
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
        public ulong Latest { get; set; }
    }
}
