namespace Swoonly.Game;

/// <summary>The shelf "Special": speed, time and resets for diamonds.</summary>
public sealed partial class Store2
{
    const float Pale = 0.5f;
    const int HoursPerDay = 24;

    internal static readonly string[] Sizes = ["small", "medium", "large"];

    /// <summary>The highest boost at which each size is still sold, in the main game and in a season.</summary>
    static readonly (int Main, int Season)[] RoomForBoosts = [(4096, 32), (1024, 8), (128, 1)];

    readonly uint[] boostPrices = new uint[Sizes.Length];
    IReadOnlyList<SceneObject> speedBoosts = [];

    /// <summary>Dims the sizes that are too large for the boost that the player has.</summary>
    public void UpdateSpeedBoosts()
    {
        ShowGains();
        if (speedBoosts.Count == 0) return;
        for (var i = 0; i < speedBoosts.Count; i++)
        {
            var most = Universe.PES ? RoomForBoosts[i].Season : RoomForBoosts[i].Main;
            SetUsable(speedBoosts[i].Find<Button>("Button"), GameState.PurchasedMultiplier <= most && boostPrices[i] > 0);
        }
        var (bought, goals) = (GameState.PurchasedMultiplier, GameState.TimeMultiplier.Value);
        boostsTab!.Write("Parent/Current", Universe.PES
            ? Translations.Format("text_boost_speed_pes", "Purchased Boost x{0}\nGoals Boost x{1}\nTotal Boost x{2}", Translations.Number(bought), Translations.Number(goals), Translations.Number(bought * goals))
            : Translations.Format("everything_else_117_0", "Currently x{0} Speed", Translations.Number(bought)));
        SetUsable(skipResetTab?.Find<Button>("Parent/Layout/Text/Button"), ResetPage.BringsBoost);
    }

    public void UpdateSkipResetText(float value)
    {
        if (skipResetTab == null) return;
        skipResetTab.Write("Parent/Layout/Text/Expected Boost",
            Translations.Format("everything_else_129_0", "Current Boost: x{0}", Translations.Boost(GameState.TimeMultiplier.Value)) + "\n"
            + Translations.Format("everything_else_129_1", "<b>Boost After Skip Reset: x{1}</b>", "", Translations.Boost(GameState.BoostAfterReset)));
        SetUsable(skipResetTab.Find<Button>("Parent/Layout/Text/Button"), ResetPage.BringsBoost);
    }

    void BuildSpeedBoosts()
    {
        speedBoosts = Selection(boostsTab);
        for (var i = 0; i < speedBoosts.Count; i++)
        {
            GetCurrentItemPriceAndQuantity(".speedboost." + Sizes[i], out var price, out var quantity);
            boostPrices[i] = price;
            Write(speedBoosts[i], "Item", $"x{quantity}", BoostColor);
            Offer(speedBoosts[i], "Button", PurchaseType.SpeedBoostSmall + i, price, quantity);
        }
    }

    void BuildTimeSkips()
    {
        var skips = Selection(timeSkipsTab);
        for (var i = 0; i < skips.Count; i++)
        {
            GetCurrentItemPriceAndQuantity(".timeskip." + Sizes[i], out var price, out var hours);
            Write(skips[i], "Item", (hours < HoursPerDay ? hours : hours / HoursPerDay).ToString(CultureInfo.InvariantCulture), TimeColor);
            Write(skips[i], "Unit", UnitOf(hours), TimeColor);
            Offer(skips[i], "Button", PurchaseType.TimeSkipSmall + i, price, hours);
        }
    }

    /// <summary>Whoever looks at the shelf reads what he would earn.</summary>
    void ShowGains()
    {
        var skips = Selection(timeSkipsTab);
        for (var i = 0; i < skips.Count; i++)
        {
            GetCurrentItemPriceAndQuantity(".timeskip." + Sizes[i], out _, out var hours);
            skips[i].Write("Gain", () => Job2.GainIn(hours));
        }
    }

    void BuildTimeBlocks()
    {
        string[] paths = ["Top Container/Time Slot Purchase 1", "Top Container/Time Slot Purchase 2", "Time Slot Purchase 3"];
        for (var i = 0; i < paths.Length; i++)
        {
            if (timeBlocksTab?.Find(paths[i]) is not { } card) continue;
            GetCurrentItemPriceAndQuantity(".timeblocks." + Sizes[i], out var price, out var quantity);
            card.Write("Background/Title", Translations.TimeBlocks(quantity));
            card.Write("Background/Description", Translations.Count(quantity,
                "everything_else_33_2", "Adds {0} Time Block to total capacity.", "everything_else_33_4", "Adds {0} Time Blocks to total capacity."));
            Offer(card, "Background/Button", PurchaseType.TimeblockSmall + i, price, quantity);
        }
    }

    void BuildSkipReset()
    {
        if (skipResetTab?.Find<Button>("Parent/Layout/Text/Button") is not { } button) return;
        button.Object.Write("Price", $"{SkipResetCost}");
        button.Rebind(() => PurchaseItem(PurchaseType.SkipReset, SkipResetCost, 1, SkippedReset));
    }

    void FollowBoost()
    {
        GameState.PendingPrestige.RemoveLateListener(UpdateSkipResetText);
        GameState.TimeMultiplier.RemoveLateListener(UpdateSkipResetText);
        GameState.PendingPrestige.Follow(UpdateSkipResetText);
        GameState.TimeMultiplier.Follow(UpdateSkipResetText);
    }

    /// <summary>Without a known price nothing is sold: it would be free, and worth as much.</summary>
    void Offer(SceneObject card, string path, PurchaseType type, uint price, uint quantity)
    {
        if (card.Find<Button>(path) is not { } button) return;
        SetItemId(card, type.ToString());
        button.Object.Write("Price", price == 0 ? "–" : price.ToString(CultureInfo.InvariantCulture));
        button.Rebind(() => PurchaseItem(type, (int)price, (int)quantity, GoodsOn(button)));
        SetUsable(button, price > 0);
    }

    /// <summary>A card says best what lies on it.</summary>
    internal static Utilities.Goods GoodsOn(Button price, bool showsDress = false)
    {
        var card = price.Object.GetAbove<StoreItem>()?.Object ?? price.Object.Parent!;
        var words = new[] { "Background/Title", "Name", "Item", "Unit" }.Select(card.Find<Text>).OfType<Text>().Select(static t => t.Value);
        var pictures = (card.Find("Picture") ?? card.Find("Background/Picture"))?.AllBelow<Image>().Where(static i => i.Sprite != null).ToArray() ?? [];
        var her = Array.Find(pictures, static i => i.Object.Name == "Her")?.Sprite;
        // A dress is seen on the whole figure, a girl knows one by her face.
        return new(string.Join(' ', words), her == null ? pictures.LastOrDefault()?.Sprite : showsDress ? her : Sprite.Person(her.Name, "happy", null, PersonFrame.Icon) ?? her, IsPhoto: her != null) { IsDress = showsDress };
    }

    internal static Utilities.Goods SkippedReset => new(Translations.statsTransResetBoost, Assets.Find<Sprite>("reset"));

    static IReadOnlyList<SceneObject> Selection(SceneObject? tab) => [.. (tab?.Find("Parent/Layout/Selection")?.Children ?? []).Take(Sizes.Length)];

    static string UnitOf(uint hours) => hours switch
    {
        > HoursPerDay => Translations.GetTranslation("everything_else_146_3", "Days"),
        HoursPerDay => Translations.GetTranslation("everything_else_146_2", "Day"),
        1 => Translations.GetTranslation("unit_hour_singular", "Hour"),
        _ => Translations.GetTranslation("everything_else_146_1", "Hours"),
    };

    static void SetItemId(SceneObject card, string id)
    {
        if (card.Get<StoreItem>() is { } item) item.ItemId = id;
        else Log.Error($"[Store2] {card.Name} is missing the StoreItem component");
    }

    static void SetUsable(Button? button, bool usable)
    {
        if (button == null) return;
        button.Interactable = usable;
        if (button.Object.Get<Image>() is { } face) face.Tint = face.Tint with { A = usable ? 1 : Pale };
    }

    static void Write(SceneObject card, string path, string text, Color color)
    {
        if (card.Find<Text>(path) is not { } label) return;
        label.Value = text;
        label.Tint = color;
    }
}
