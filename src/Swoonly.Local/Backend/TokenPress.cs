using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Swoonly.Local;

/// <summary>Makes and checks login tokens: three parts in Base64, of which the middle one holds the claims. No two are equal.</summary>
sealed class TokenPress(byte[] key, TimeProvider clock)
{
    static readonly TimeSpan Lasts = TimeSpan.FromDays(3);

    public (string Token, DateTime Expires) Press(Account account, UserFlags flags)
    {
        var expires = clock.GetUtcNow() + Lasts;
        // The game reads 32 bits.
        var claims = new { ID = account.Id.ToString("X", CultureInfo.InvariantCulture), exp = (int)Math.Min(int.MaxValue, expires.ToUnixTimeSeconds()), flags };
        var signed = Encode(new { alg = "HS256", typ = "JWT", kid = Convert.ToHexString(RandomNumberGenerator.GetBytes(8)) }) + "." + Encode(claims);
        return ($"{signed}.{Sign(signed)}", expires.UtcDateTime);
    }

    /// <returns>Whose token it is; null when it is not ours or has expired.</returns>
    public ulong? Read(string? token)
    {
        if (token == null || token.LastIndexOf('.') is var dot && dot <= 0) return null;
        var signature = Encoding.ASCII.GetBytes(token[(dot + 1)..]);
        if (!CryptographicOperations.FixedTimeEquals(signature, Encoding.ASCII.GetBytes(Sign(token[..dot])))) return null;
        var claims = new LoginResponse { AuthToken = token }.GetAuthTokenData();
        var isOver = claims.exp != int.MaxValue && claims.exp < clock.GetUtcNow().ToUnixTimeSeconds();
        return isOver ? null : ulong.Parse(claims.ID!, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    static string Encode(object part) => Convert.ToBase64String(JsonSerializer.SerializeToUtf8Bytes(part));

    string Sign(string text) => Convert.ToBase64String(HMACSHA256.HashData(key, Encoding.ASCII.GetBytes(text)));
}
