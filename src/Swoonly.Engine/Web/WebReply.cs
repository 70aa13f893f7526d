namespace Swoonly.Engine;

/// <summary>How a request ended. The status is 0 without a reply.</summary>
readonly record struct WebReply(int Status, byte[] Bytes, string? Error);
