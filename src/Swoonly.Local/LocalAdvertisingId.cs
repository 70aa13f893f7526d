using System.Text;

namespace Swoonly.Local;

/// <summary>A name for this installation that no advertiser ever hears.</summary>
public sealed class LocalAdvertisingId : IAdvertisingId
{
    const string File = "advertising-id.txt";

    public string Read()
    {
        if (Files.Read(File) is { Length: > 0 } kept) return Encoding.ASCII.GetString(kept);
        var made = Guid.NewGuid().ToString();
        Files.Write(File, Encoding.ASCII.GetBytes(made));
        return made;
    }
}
