using System.Text.Json;

namespace Swoonly.Game;

/// <summary>The adapter to a web portal. There is none here: questions have fixed answers and commands do nothing.</summary>
public sealed class Jadeport : Component
{
    public enum JadeApiState : byte { Unknown, Guest, LoggedIn }

    public sealed class CatalogItem
    {
        public int id { get; set; }
        public string identifier { get; set; } = "";
        public string name { get; set; } = "";
        public string description { get; set; } = "";
        public int price { get; set; }
        public string[] tags { get; set; } = [];
        public string image_url { get; set; } = "";
    }

    public sealed class GetCatalogItemResult
    {
        public bool success { get; set; }
        public CatalogItem[] data { get; set; } = [];
    }

    public static Jadeport? instance { get; private set; }
    public static ReactiveProperty<bool> Initialized { get; private set; } = new();
    public static ReactiveProperty<byte> LoggedIn { get; private set; } = new((byte)JadeApiState.Unknown);
    public static ReactiveProperty<bool> AdsAvailable { get; private set; } = new();
    public static Action? AdCompleted { get; set; }
    public static Action<bool, CatalogItem[]>? CatalogReady { get; set; }
    public static string? GameAuthToken { get; set; }

    internal static void StartRun()
    {
        instance = null;
        (Initialized, LoggedIn, AdsAvailable) = (new(), new((byte)JadeApiState.Unknown), new());
        AdCompleted = null;
        CatalogReady = null;
    }

    public static void Initialize() { }
    public static void RegisterCallbacks() { }
    public static void SignIn() { }
    public static void GetCatalogItems() { }
    public static void GetUserItems() { }
    public static void ShowAd() { }
    public static void ConsumeItem(string itemInstanceId) { }
    public static void SubmitStat(string rawStatName, long value) { }
    public static bool IsGuest() => true;
    public static string GetUsername() => "Guest";
    public static int GetUserId() => 1;
    public static bool IsJadeport() => false;

    protected override void OnStart()
    {
        if (instance.IsAlive() && instance != this) Destroy();
        else instance = this;
    }

    public void OnJadeportApiInitialized()
    {
        Initialized.Value = true;
        OnLogin();
    }

    public void OnLogin() => LoggedIn.Value = (byte)JadeApiState.Guest;

    public void OnCatalogItems(string result)
    {
        if (CatalogReady != null && JsonSerializer.Deserialize<GetCatalogItemResult>(result) is { } read) CatalogReady(read.success, read.data);
    }

    public void OnUserItems(string result) => Log.Info($"Got items: [{result.Trim()}]");
    public void OnAdsAvailable() => AdsAvailable.Value = true;
    public void OnAdsUnavailable() => AdsAvailable.Value = false;
    public void OnAdCompleted(string message) => AdCompleted?.Invoke();
}
