namespace Swoonly.Local;

/// <summary>The store of a phone platform, played on this computer: nobody is charged.</summary>
public sealed class LocalPayments(LocalBackend backend) : IPayments
{
    const string Currency = "USD";

    public IReadOnlyList<Receipt> Open => backend.OpenReceipts;

    public void Pay(string itemId, uint cents, Action<Receipt?> done)
    {
        var receipt = backend.Pay(itemId, cents, Currency);
        App.Post(() => done(receipt));
    }

    public void Book(Receipt receipt) => backend.Book(receipt);
    public void Close(Receipt receipt) => backend.Close(receipt);

    public void FetchProducts(IReadOnlyList<Store2.KorvaneItem> items, Action<IReadOnlyList<Product>> done) =>
        App.Post(() => done([.. items.Select(static i => new Product(i.Id, new(i.Price / 100m, Currency, Store2.PriceToString(i))))]));
}
