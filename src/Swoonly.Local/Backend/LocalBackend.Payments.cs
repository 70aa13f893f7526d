namespace Swoonly.Local;

/// <summary>Receipts lie beside the account until the game has what they paid for.</summary>
public sealed partial class LocalBackend
{
    internal IReadOnlyList<Receipt> OpenReceipts
    {
        get
        {
            lock (gate) return [.. Player?.Receipts ?? []];
        }
    }

    Account? Player => book.Latest;

    /// <returns>Null when the payment did not go through.</returns>
    internal Receipt? Pay(string itemId, uint cents, string currency)
    {
        if (Fault != BackendFault.None) return null;
        lock (gate)
        {
            if (Player is not { } account) return null;
            var receipt = new Receipt(Guid.NewGuid().ToString("N"), itemId, cents, currency);
            account.Receipts.Add(receipt);
            try
            {
                book.Save();
                return receipt;
            }
            catch (IOException e)
            {
                account.Receipts.Remove(receipt);
                Log.Exception(e, "[Backend] a payment was not kept");
                return null;
            }
        }
    }

    /// <summary>Need not be written before the receipt is closed: it comes again, and whatever is written meanwhile says that it counts already.</summary>
    internal void Book(Receipt receipt)
    {
        lock (gate)
            if (Player is { } account && account.Booked.Add(receipt.Id)) Credit(account, receipt.ItemId);
    }

    internal void Close(Receipt receipt)
    {
        lock (gate)
        {
            Player?.Receipts.RemoveAll(r => r.Id == receipt.Id);
            Player?.Booked.Remove(receipt.Id);
            book.Save();
        }
    }
}
