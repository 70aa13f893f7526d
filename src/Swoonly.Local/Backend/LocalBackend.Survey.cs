namespace Swoonly.Local;

/// <summary>One question a day.</summary>
public sealed partial class LocalBackend
{
    internal bool HasQuestion(ulong player)
    {
        lock (gate) return book.Find(player) is { } account && account.LastAnswer.Date != Now.Date;
    }

    /// <returns>False when today's was answered already, or can't be kept: then it can be answered again.</returns>
    internal bool TakeAnswer(ulong player)
    {
        lock (gate)
        {
            if (book.Find(player) is not { } account || account.LastAnswer.Date == Now.Date) return false;
            var last = account.LastAnswer;
            account.LastAnswer = Now;
            try
            {
                book.Save();
                return true;
            }
            catch (IOException e)
            {
                account.LastAnswer = last;
                Log.Error($"[Backend] an answer was not kept: {e.Message}");
                return false;
            }
        }
    }
}
