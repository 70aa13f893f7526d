namespace Swoonly.Game.Tests;

/// <summary>A chat in a few bytes.</summary>
public sealed class PhoneSaveTests : IDisposable
{
    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    /// <summary>Vedova's second entry is a choice, her first and third are messages.</summary>
    [Theory]
    [InlineData("0`-1`0`3600", "AwABABAOAAAA")]
    [InlineData("0`-2`0`-4", "BAACAPz///8B")]
    [InlineData("0`-2`0`0", "AwABAAAAAAAB")]
    public void The_path_comes_back_as_it_was_stored(string path, string record)
    {
        var vedova = Universe.CellphoneGirls[1];
        vedova.PathPref.SetString(path);
        Assert.Equal(record, PlayerPrefs.GetString("C1P"));
        vedova.PathPref.LoadState();
        Assert.Equal(path, vedova.PathPref.GetString(""));
        Assert.Equal(path.Split('`').Length, vedova.PathPref.Tokens);
    }

    [Fact]
    public void Choices_beyond_the_eighth_have_their_place()
    {
        var vedova = Universe.CellphoneGirls[1];
        var path = string.Join('`', vedova.Messages.Take(60).Select(static (m, i) => m is PhoneModel.PhoneResponse ? i % 3 == 0 ? -1 : -2 : 0)) + "`-4";
        vedova.PathPref.SetString(path);
        vedova.PathPref.LoadState();
        Assert.Equal(path, vedova.PathPref.GetString(""));
    }

    [Theory]
    [InlineData("no record")]
    [InlineData("AAAA")]
    public void A_damaged_record_is_a_chat_that_has_not_begun(string record)
    {
        host.Expect("[PhonePrefs]*");
        PlayerPrefs.SetString("C1P", record);
        Universe.CellphoneGirls[1].PathPref.LoadState();
        Assert.Equal("", Universe.CellphoneGirls[1].PathPref.GetString(""));
    }

    [Fact]
    public void The_first_save_format_is_taken_over_once()
    {
        PlayerPrefs.SetLong("Cell1Date", 638000000000000000);
        PlayerPrefs.SetString("Cell1Path", "0`-2`0`60");
        Universe.CellphoneGirls[1].ConvertSave();
        Assert.Equal(("0`-2`0`60", 638000000000000000, false), (Universe.CellphoneGirls[1].PathPref.GetString(""), Universe.CellphoneGirls[1].DatePref.GetLong(0), PlayerPrefs.HasKey("Cell1Path")));
    }

    [Fact]
    public void Every_chat_has_its_pictures_short_lines_and_a_long_wait()
    {
        foreach (var contact in Universe.CellphoneGirls.Values)
        {
            Assert.True(contact.MessageCount > 20, contact.Name);
            Assert.True(contact.Messages.Exists(static m => m.Time >= 3 * 3600), $"nobody hears on the desktop from {contact.Name}");
            var request = Bundles.Open("pictures/cellphone/" + contact.AssetBundle);
            host.Until(() => request.Done);
            foreach (var message in contact.Messages)
            {
                if (message is PhoneModel.PhoneImage picture)
                    Assert.All(new[] { picture.SpriteName1, picture.SpriteName2 }.Where(static n => n.Length > 0), name => Assert.True(request.Bundle!.Contains(name), name));
                if (message is PhoneModel.PhoneResponse reply) Assert.All(new[] { reply.Response1, reply.Response2 }, r => Assert.True(r.GetEnglishMessage().Length <= 45, $"{contact.Name} {reply.Id}"));
                else Assert.True(Math.Max(message._message.Length, message._alternateMessage.Length) <= 110, $"{contact.Name} {message.Id}");
            }
        }
    }
}
