using System.Net;
using System.Net.Http.Headers;

namespace Swoonly.Local;

/// <summary>Leads requests for the backend's address to the local one and lets all others pass.</summary>
sealed class BackendRoute(LocalBackend backend, HttpMessageHandler others) : HttpMessageHandler
{
    readonly HttpMessageInvoker outside = new(others, disposeHandler: false);
    readonly bool inline = Host.Current.Options.Inline;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var address = request.RequestUri!.AbsoluteUri;
        if (!address.StartsWith(LocalBackend.Address, StringComparison.Ordinal)) return await outside.SendAsync(request, cancel).ConfigureAwait(false);

        var token = request.Headers.TryGetValues("X-Authorization", out var values) ? values.FirstOrDefault() : null;
        var body = request.Content == null ? [] : await request.Content.ReadAsByteArrayAsync(cancel).ConfigureAwait(false);
        var due = Time.SinceStart + backend.Delay.TotalSeconds;
        do await NextFrame().ConfigureAwait(false);
        while (Time.SinceStart < due);
        cancel.ThrowIfCancellationRequested();

        if (backend.Fault == BackendFault.Offline) throw new HttpRequestException("the network is away");
        var reply = backend.Answer(address[LocalBackend.Address.Length..], token, body);
        var message = new HttpResponseMessage((HttpStatusCode)reply.Status) { Content = new ByteArrayContent(reply.Text) };
        message.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        return message;
    }

    /// <summary>The answer is worked out beside the game thread; in tests within the frame, so that every run is the same.</summary>
    Task NextFrame()
    {
        var frame = new TaskCompletionSource(inline ? TaskCreationOptions.None : TaskCreationOptions.RunContinuationsAsynchronously);
        App.Post(frame.SetResult);
        return frame.Task;
    }
}
