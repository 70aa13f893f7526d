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
            account.UnpaidAnswer = account.LastAnswer = Now;
            try
            {
                book.Save();
                return true;
            }
            catch (IOException e)
            {
                (account.LastAnswer, account.UnpaidAnswer) = (last, null);
                Log.Error($"[Backend] an answer was not kept: {e.Message}");
                return false;
            }
        }
    }

    /// <summary>When the answer was given whose diamonds the game may not have.</summary>
    internal DateTime? UnpaidAnswer(ulong player)
    {
        lock (gate) return book.Find(player)?.UnpaidAnswer;
    }

    /// <summary>Is written with the next change: until then the answer comes again, and the game knows it.</summary>
    internal void SettleAnswer(ulong player)
    {
        lock (gate)
            book.Find(player)?.UnpaidAnswer = null;
    }
}
