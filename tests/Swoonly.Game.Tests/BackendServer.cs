using System.Net;
using System.Net.Sockets;
using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>Puts the local backend behind a port of this computer.</summary>
sealed class BackendServer : IDisposable
{
    readonly HttpListener listener = new();

    public BackendServer(LocalBackend backend)
    {
        Address = $"http://127.0.0.1:{FreePort()}/";
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve(backend);
    }

    public string Address { get; }

    public void Dispose() => listener.Close();

    public static void Until(TestHost host, Func<bool> condition) => TestHost.InRealTime(() =>
    {
        host.Frame();
        return condition();
    }, "the backend answers over the network");

    async Task Serve(LocalBackend backend)
    {
        while (listener.IsListening)
        {
            var call = await listener.GetContextAsync();
            using var body = new MemoryStream();
            await call.Request.InputStream.CopyToAsync(body);
            var reply = backend.Answer(call.Request.Url!.AbsolutePath.TrimStart('/'), call.Request.Headers["X-Authorization"], body.ToArray());
            call.Response.StatusCode = reply.Status;
            call.Response.Close(reply.Text, willBlock: false);
        }
    }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
