namespace Swoonly.Local;

/// <summary>A commercial for something that only this game's town sells. Its texts are also translated, as "advert_{Id}_0" and so on.</summary>
/// <param name="Id">Names its translations.</param>
/// <param name="Who">Presents it: a person of the art kit, with her mood.</param>
/// <param name="Place">Where she stands.</param>
/// <param name="Picture">The product.</param>
/// <param name="Line">What she says first.</param>
/// <param name="Name">What it is called.</param>
/// <param name="Slogan">Why one wants it.</param>
/// <param name="SmallPrint">Why one should not.</param>
sealed record Advert(string Id, string Who, string Place, string Picture, string Line, string Name, string Slogan, string SmallPrint)
{
    public string[] Texts => [.. new[] { Line, Name, Slogan, SmallPrint }.Select((english, number) => Translations.GetTranslation($"advert_{Id}_{number}", english))];
}
