namespace Swoonly.Local;

/// <summary>The store of a phone platform, played on this computer: nobody is charged.</summary>
public sealed class LocalPayments(LocalBackend backend) : IPayments
{
    const string Currency = "USD";

    public IReadOnlyList<Receipt> Open => backend.OpenReceipts;

    // The accounts are written twice each time, and a slow disk must not stop the picture.
    public void Pay(string itemId, uint cents, Action<Receipt?> done) => App.Work(() => backend.Pay(itemId, cents, Currency), done);

    public void Book(Receipt receipt) => backend.Book(receipt);
    public void Close(Receipt receipt) => App.Work(() => backend.Close(receipt));

    public void FetchProducts(IReadOnlyList<Store2.KorvaneItem> items, Action<IReadOnlyList<Product>> done) =>
        App.Post(() => done([.. items.Select(static i => new Product(i.Id, new(i.Price / 100m, Currency, () => Translations.Price(i.Price / 100m, CurrencySymbols.GetSymbolFromIsoCode(Currency)))))]));
}
