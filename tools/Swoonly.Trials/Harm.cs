using System.Security.Cryptography;

namespace Swoonly.Trials;

/// <summary>What can happen to a file on a disk. Every number is another way, and always the same one.</summary>
static class Harm
{
    public static void Do(string path, int way)
    {
        var data = File.ReadAllBytes(path);
        var chance = new Random(way);
        int Anywhere() => chance.Next(Math.Max(1, data.Length));
        switch (way % 10)
        {
            case 0 or 1 or 2 or 3 when data.Length > 0: data[Anywhere()] ^= (byte)(1 << chance.Next(8)); break;
            case 4 or 5: data = data[..Anywhere()]; break;
            case 6: data = []; break;
            case 7: data.AsSpan(Anywhere()).Clear(); break;
            case 8: data = RandomNumberGenerator.GetBytes(data.Length); break;
            default:
                File.Delete(path);
                return;
        }
        File.WriteAllBytes(path, data);
    }
}
