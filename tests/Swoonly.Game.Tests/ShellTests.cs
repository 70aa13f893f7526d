namespace Swoonly.Game.Tests;

/// <summary>Panels, popups and the small components that screens are put together from.</summary>
public sealed class ShellTests : IDisposable
{
    readonly string content = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestHost host;
    readonly SceneObject canvas;

    public ShellTests()
    {
        // The real popups in a scene that holds nothing else.
        foreach (var folder in new[] { "art", "sounds" }) Directory.CreateSymbolicLink(Path.Combine(content, folder), Path.Combine(Checkout.Content, folder));
        var scenes = Directory.CreateDirectory(Path.Combine(content, "scenes")).FullName;
        foreach (var part in new[] { "popups", "templates", "toasts.xml" }) Directory.CreateSymbolicLink(Path.Combine(scenes, part), Path.Combine(Checkout.Content, "scenes", part));
        File.WriteAllText(Path.Combine(scenes, "shell.xml"), Scene);
        host = new TestHost(new HostOptions { Content = content, Components = [typeof(Run).Assembly], Size = (540, 960) });
        Run.Start();
        Scenes.Load("shell");
        host.Frame(2);
        canvas = host.Get("Canvas");
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(content, recursive: true);
    }

    const string Scene = """
        <Scene>
          <Object Name="Canvas">
            <GameState />
            <PanelScript JobPanel="Jobs" GirlPanel="Girls" HobbyPanel="Hobbies" MorePanel="Popups/More" UITopBar="Top UI" BottomSelectedColor="chosen-tab" />
            <BackButtonController />
            <FeedbackPopup />
            <SafeArea Enabled="false" />
            <Audio />
            <Object Name="Sounds">
              <Object Name="Effects 1" As="Audio.Sources"><SoundSource /></Object>
              <Object Name="Effects 2" As="Audio.Sources"><SoundSource /></Object>
              <Object Name="Music" As="Audio.Music"><SoundSource Clip="music1" Loops="true" /></Object>
              <Object Name="Preview" As="Audio.Effect"><SoundSource Clip="coins" /></Object>
            </Object>
            <Object Name="Girls"><Girls /></Object>
            <Object Name="Jobs" Active="false" />
            <Object Name="Hobbies" Active="false" />
            <Object Name="Top UI" Anchors="fill top" Height="142" />
            <Object Name="Bottom UI" Anchors="fill bottom" Height="168">
              <Object Name="GirlsBTN"><Object Name="Touch"><Image /></Object></Object>
              <Object Name="JobsBTN"><Object Name="Touch"><Image /></Object></Object>
              <Object Name="HobbyBTN"><Object Name="Touch"><Image /></Object></Object>
            </Object>
            <Object Name="Popups">
              <Object Name="More" Active="false"><Object Name="More Panel"><Object Name="Close Button" /></Object></Object>
              <Include File="popups/settings" />
              <Include File="popups/graphics-settings" />
              <Include File="popups/privacy" />
              <Include File="popups/download-content" />
              <Include File="popups/notifications" />
              <Include File="popups/feedback" />
              <Include File="popups/quit" />
            </Object>
            <Include File="toasts" />
          </Object>
        </Scene>
        """;

    SceneObject Popup(string name) => host.Get("Popups/" + name);

    [Fact]
    public void Look()
    {
        foreach (var name in new[] { "Settings Popup", "Graphics Settings", "Privacy Popup", "Download Content Popup", "Notifications Popup", "Quit Popup" })
        {
            Popup(name).Active = true;
            host.Frame(12);
            host.Screenshot("shell/" + name.Replace(' ', '-').ToLowerInvariant());
            if (name == "Settings Popup")
            {
                host.Tap("Popups/Settings Popup/Dialog/Language");
                host.Frame(2);
                foreach (var o in host.Get("Popups/Settings Popup/Dialog/Language/List").AllBelow<Component>().Select(static c => c.Object).Distinct().Take(8)) Console.WriteLine($"{o.Name} {o.WorldCorners[0]} {o.WorldCorners[2]}");
                host.Screenshot("shell/settings-languages");
            }
            Popup(name).Active = false;
        }
        var popup = canvas.Get<FeedbackPopup>()!;
        popup.Show(new FeedbackPopupData { YesButtonAction = () => { } }.SetText("Save Found", "There is a newer save on the server. Take it?\n\nWhat you have here is kept in the second slot.").Center(true));
        host.Frame(12);
        host.Screenshot("shell/feedback");
        popup.HideFeedbackPopup();
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "You met your first girl!");
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "Game saved");
        host.Advance(TimeSpan.FromSeconds(5.5));
        Notifications.AddAchievement();
        host.Advance(TimeSpan.FromSeconds(1));
        host.Screenshot("shell/toasts");
    }
}
