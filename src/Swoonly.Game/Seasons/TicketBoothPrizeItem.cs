namespace Swoonly.Game;

/// <summary>A prize of the ticket booth.</summary>
public sealed class TicketBoothPrizeItem : Component
{
    /// <summary>A square picture's middle above that of its frame.</summary>
    const float Above = 14;

    TicketBooth? _ticketbooth;
    Routine? pulse;
    Color restingColor;

    public Button? _purchaseButton { get; set; }
    public SceneObject? _alreadyOwnedGO { get; set; }
    public SceneObject? _saleBanner { get; set; }
    public Image? _highlightTargetImage { get; set; }
    public Color _pulseColor { get; set; } = new(0.99f, 0.49f, 0.73f);
    public Image? ItemImage { get; set; }
    public Text? ItemNameTxt { get; set; }

    public Store2.KorvaneItem? KorvaneItem { get; private set; }
    public bool IsActive { get; private set; }

    /// <summary>When it was shown.</summary>
    public bool IsOwned { get; private set; }
    public string Name => ItemNameTxt?.Value ?? "";

    /// <param name="item">The prize.</param>
    /// <param name="category">"girl", "outfit" or "pinup".</param>
    /// <param name="ticketBooth">Where it is sold.</param>
    /// <param name="discount">In percent of the dearest prize.</param>
    public void Show(Store2.KorvaneItem item, string category, TicketBooth ticketBooth, float discount)
    {
        (KorvaneItem, _ticketbooth, IsActive) = (item, ticketBooth, true);
        if (!Describe(item.Key, category))
        {
            Hide();
            return;
        }
        Object.Active = true;
        Object.MoveToTop();
        // They are whom the job asks for.
        Object.Show("Ribbon", category == "girl" && ItemGrant.Known.GetValueOrDefault(item.Key)?.Job == Requirement.JobType.Zamphoney);
        IsOwned = TicketBooth.IsItemOwned(item, category);
        if (_purchaseButton is { } button)
        {
            button.Object.Write("Price", Translations.Number(item.Price));
            button.Rebind(() => _ticketbooth.PurchasePrize(this));
            // Nobody pays for the same thing twice.
            button.Object.Active = !IsOwned;
        }
        PlayerResources.OnTicketsChanged -= FollowTickets;
        PlayerResources.OnTicketsChanged += FollowTickets;
        EnablePurchase(true);
        _alreadyOwnedGO?.Active = IsOwned;
        if (_saleBanner == null) return;
        _saleBanner.Active = category == "girl" && !IsOwned && discount >= 1;
        _saleBanner.Write("Percent", Translations.Format("text_percent_off", "{0}% Off", (int)discount));
    }

    public void Hide()
    {
        IsActive = Object.Active = false;
        PlayerResources.OnTicketsChanged -= FollowTickets;
    }

    public void EnablePurchase(bool isEnabled)
    {
        _purchaseButton?.Interactable = isEnabled && KorvaneItem is { } prize && TicketBooth.CanBuy(prize);
    }

    public void StartHighlightPulse(int pulseCount, float speed)
    {
        if (_highlightTargetImage == null) return;
        StopPulse();
        pulse = Run(Pulse(pulseCount, speed));
    }

    protected override void OnCreated() => restingColor = _highlightTargetImage?.Tint ?? default;

    protected override void OnDisabled() => StopPulse();

    void FollowTickets(int _) => EnablePurchase(true);

    /// <summary>A prize that the game does not know is not offered.</summary>
    bool Describe(string key, string category)
    {
        switch (category)
        {
            case "girl" when Universe.TryGetGirlFromKorvaneItemId(key, out var girl): return Describe(girl.GirlName, outfit: null);
            case "outfit" when Utilities.TryParseGirlAndOutfitFromItem(key, out var who, out var outfit) && Universe.TryGetGirlFromKorvaneItemId(who, out var girl): return Describe(girl.GirlName, outfit);
            case "pinup" when TicketBooth.PinupOf(key) is { } number && Album.PinupName(number) is { Length: > 0 } picture:
                Say(_ticketbooth!.Pictures?.Load<Sprite>(picture), Translations.Format("the_rest_ticketbooth_6", "{0} Pinup", PinupName()));
                return true;
            default:
                Log.Error($"Unable to find girl with Id: {key}");
                return false;
        }
    }

    bool Describe(Balance.GirlName girl, string? outfit)
    {
        var name = Translations.TranslateGirlName(girl);
        if (outfit == null) Say(Girl.GetPortrait(girl, PersonFrame.Card), name);
        else Say(Girl.GetPortrait(girl, PersonFrame.Dress, Utilities.GetOutfitTypeEnum(outfit)), Translations.Format("outfit_of", "{0}'s {1}", name, TicketBooth.GetOutfitDisplayName(outfit)));
        return true;
    }

    void Say(Sprite? picture, string name)
    {
        Show(picture);
        ItemNameTxt?.Value = name;
    }

    /// <summary>Faces stand a third below the top of a tall picture: there it is cut.</summary>
    void Show(Sprite? picture)
    {
        if (ItemImage is not { Object: var place } image) return;
        image.Sprite = picture;
        var height = picture == null ? place.Size.X : place.Size.X * picture.Height / picture.Width;
        place.Size = place.Size with { Y = height };
        place.At = place.At with { Y = Above - (height - place.Size.X) * 0.36f };
    }

    string PinupName()
    {
        var parts = KorvaneItem!.Id.Split('.');
        var name = parts.ElementAtOrDefault(Array.IndexOf(parts, "pinup") + 1) ?? "";
        if (Utilities.GirlFromString(name) is not Balance.GirlName.Unknown and var girl) return Translations.TranslateGirlName(girl);
        return Translations.GetTranslation("pinup_" + name, name == "beachbashanimated" ? "Beach Bash Animated" : CultureInfo.InvariantCulture.TextInfo.ToTitleCase(name));
    }

    IEnumerator Pulse(int count, float speed)
    {
        for (var progress = 0f; progress < count * MathF.Tau; progress += Time.Delta * speed)
        {
            _highlightTargetImage!.Tint = Color.Mix(restingColor, _pulseColor, (1 - MathF.Cos(progress)) / 2);
            yield return null;
        }
        _highlightTargetImage!.Tint = restingColor;
    }

    void StopPulse()
    {
        pulse?.Stop();
        pulse = null;
        if (_highlightTargetImage != null && restingColor != default) _highlightTargetImage.Tint = restingColor;
    }
}
