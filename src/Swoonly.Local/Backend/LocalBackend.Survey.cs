namespace Swoonly.Local;

/// <summary>One question a day.</summary>
public sealed partial class LocalBackend
{
    internal bool HasQuestion(ulong player)
    {
        lock (gate) return book.Find(player) is { } account && account.LastAnswer.Date != Now.Date;
    }

    /// <returns>False when today's was answered already.</returns>
    internal bool TakeAnswer(ulong player)
    {
        lock (gate)
        {
            if (book.Find(player) is not { } account || account.LastAnswer.Date == Now.Date) return false;
            account.LastAnswer = Now;
            book.Save();
            return true;
        }
    }
}
