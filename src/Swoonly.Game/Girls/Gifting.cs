namespace Swoonly.Game;

/// <summary>The sheet with gifts and outfits, eight to a page.</summary>
public sealed class Gifting : Component
{
    const int SlotCount = 8;

    readonly List<Gift> slots = [];
    int nextPage;
    int prevPage;
    float age;

    public int Page { get; set; }

    protected override void OnEnabled() => Translations.CurrentLanguage.AddLateListener(Rebuild);
    protected override void OnDisabled() => Translations.CurrentLanguage.RemoveLateListener(Rebuild);

    /// <summary>Like a <see cref="LiveText"/>: money comes in, a job brings gifts, an outfit is bought elsewhere.</summary>
    protected override void OnFrame()
    {
        age += Time.RealDelta;
        if (age >= 1) Init(Page);
    }

    void Rebuild(int _) => Init(Page);

    public void NextPage() => Init(nextPage);
    public void PrevPage() => Init(prevPage);

    public void Init(int page)
    {
        if (Girls.CurrentGirl is not { } girl) return;
        MakeSlots();
        Object.Active = true;
        var gifts = Balance.GetGiftTypes(girl);
        var outfits = Balance.GetOutfitTypes(girl.Data.Id);
        var pages = Math.Max(1, (gifts.Length + outfits.Length + SlotCount - 1) / SlotCount);
        (Page, age) = (page = Math.Min(page, pages - 1), 0);
        var showsOutfits = Fill(gifts, outfits, page * SlotCount);
        nextPage = (page + 1) % pages;
        prevPage = page > 0 ? page - 1 : pages - 1;
        Object.Write("Dialog/Title", Translations.Format("gifts_title", "A Gift for {0}", Translations.TranslateGirlName(girl.Data.Name)));
        Object.Write("Dialog/Page Text", Translations.Format("everything_else_42_10", "Page {0}", $"{page + 1}/{pages}"));
        UpdateGifts();
        if (Object.Find("Dialog/Disclaimer") is not { } disclaimer) return;
        disclaimer.Active = showsOutfits;
        Object.Write("Dialog/Disclaimer", Girl.IsLteGirl(girl.GirlName)
            ? Translations.GetTranslation("text_outfits_lover_disclaimer_lte", "Outfits wearable at Lover level (event required)")
            : Translations.GetTranslation("everything_else_14_1", "Outfits wearable at Lover level"));
    }

    /// <returns>Whether there is something to wear among them.</returns>
    bool Fill(GiftModel[] gifts, Requirement.OutfitType[] outfits, int first)
    {
        var showsOutfits = false;
        for (var i = 0; i < slots.Count; i++)
        {
            var n = first + i;
            slots[i].Object.Active = n < gifts.Length + outfits.Length;
            if (!slots[i].Object.Active) continue;
            if (n < gifts.Length) slots[i].Init(gifts[n]);
            else if (Universe.Outfits.Values.LastOrDefault(o => o.OutfitType == outfits[n - gifts.Length]) is { } outfit)
            {
                slots[i].Init(outfit);
                showsOutfits = true;
            }
        }
        return showsOutfits;
    }

    public void UpdateGifts()
    {
        if (!Object.IsShown) return;
        foreach (var slot in slots) slot.UpdateInteractable();
    }

    void MakeSlots()
    {
        if (slots.Count > 0 || Object.Find("Dialog/Gifts") is not { } place || Assets.Find<SceneObject>("gift-slot") is not { } template) return;
        for (var i = 0; i < SlotCount; i++) slots.Add(template.CopyTo(place).Get<Gift>()!);
    }
}
