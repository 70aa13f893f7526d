namespace Swoonly.Game.Tests;

/// <summary>What is asked of the player: how it reads, when it is met, and which rules single out a girl.</summary>
public sealed class RequirementTests : IDisposable
{
    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    static Girl Meet(Balance.GirlName name, int love = 0)
    {
        var girl = SceneObject.New(name.ToString()).Add<Girl>();
        girl.GirlName = name;
        girl.Data = Universe.Girls[name.MainId()];
        girl.Love = love;
        while (Girl.ActiveGirls.Count <= (int)name) Girl.ActiveGirls.Add(null);
        Girl.ActiveGirls[(int)name] = girl;
        return girl;
    }

    [Fact]
    public void A_wish_has_a_text_a_target_and_a_kind()
    {
        var dadive = Meet(Balance.GirlName.Dadive);
        (Requirement Wish, string Text, double Target, Requirement.RequirementType Kind)[] wishes =
        [
            (Requirement.NewMoneyRequirement(1337, consume: false), "$1337", 1337, Requirement.RequirementType.Money),
            (Requirement.NewMoneyRequirement(2_500_000, consume: true), "Consume $2.50M", 2_500_000, Requirement.RequirementType.Money),
            // A boost of 1 is left.
            (Requirement.NewPrestigeRequirement(2, consume: true), "Consume 2x Reset Boost", 3, Requirement.RequirementType.PrestigeConsume),
            (Requirement.NewAchievementRequirement(dadive, 30), "21 Achievements", 21, Requirement.RequirementType.Achievement),
            (Requirement.NewDiamondRequirement(dadive, 1, consume: false), "1 Diamond", 1, Requirement.RequirementType.Diamond),
            (Requirement.NewSkillGildRequirement(12), "Gild All Hobbies", 12, Requirement.RequirementType.Skill),
            (Requirement.NewJobRequirement(1, 3, goalPage: false), "Sauce Sommelier\n(Fast Food)", 4, Requirement.RequirementType.Job),
            (Requirement.NewJobRequirement(1, 3, goalPage: true), "Lv 4 Fast Food - Sauce Sommelier", 4, Requirement.RequirementType.Job),
            (Requirement.NewGirlLevelRequirement(1, 9), "Dadive Lover", 9, Requirement.RequirementType.GirlLevel),
        ];
        Assert.All(wishes, w => Assert.Equal((w.Text, w.Target, w.Kind), (w.Wish.Text, w.Wish.TargetValue, w.Wish.Type)));
        Assert.Equal("Lv 4", wishes[6].Wish.AdditionalText);
        Job2.AvailableJobs = 0;
        Assert.Equal(-1, wishes[6].Wish.GetCurrentValue());
    }

    [Fact]
    public void Gifts_are_counted_and_some_girls_have_secrets()
    {
        var (iro, esper, riraz, desdemona) = (Meet(Balance.GirlName.Iro), Meet(Balance.GirlName.Esper), Meet(Balance.GirlName.Riraz), Meet(Balance.GirlName.Desdemona));
        Assert.Equal("0/1,500\nArtisan Apple", Requirement.NewGiftRequirement(0, iro, 5, 1500).Text);
        iro.GiftCount[0] = 7;
        Assert.Equal("5/5 Artisan Apple", Requirement.NewGiftRequirement(0, iro, 5, 5).Text);

        var wish = Requirement.NewGiftRequirement(0, esper, 5, 1);
        Assert.Equal("Unknown Gift", wish.Text);
        esper.GiftCount[0] = 1;
        Assert.True(wish.Dirty);
        Assert.Equal("Artisan Apple", wish.Text);
        Assert.Equal("0/3 Coffee", Requirement.NewGiftRequirement(0, riraz, 5, 3).Text);
        Assert.Equal("0/3 Still-Warm Donut", Requirement.NewGiftRequirement(0, riraz, 3, 3).Text);

        // What she says she wants counts in the second slot; what she really wants comes last.
        var wishes = Universe.Girls[62].Levels[3].Requirements;
        Assert.Equal(new GirlModel.GirlRequirement(Requirement.RequirementType.FakeGift, 7, 666666), wishes[1]);
        Assert.NotEqual(Requirement.RequirementType.FakeGift, wishes[^1].Kind);
        Assert.DoesNotContain(Universe.Girls[62].Levels, static level => level.Requirements is [_, _, { Kind: Requirement.RequirementType.Gift }, ..]);
        desdemona.GiftCount[1] = 2;
        Assert.True(Requirement.NewFakeGiftRequirement(0, desdemona, 7, 2).UpdateRequirement());
    }

    [Fact]
    public void All_skills_and_all_lovers_are_counted()
    {
        Array.Fill(Skills.SkillLevel, 10);
        Skills.SkillLevel[4] = 9;
        var skills = Requirement.NewAllSkillRequirement(10);
        Assert.Equal((false, 11d, 12d), (skills.UpdateRequirement(), skills.GetCurrentValue(), skills.TargetValue));
        Skills.SkillLevel[4] = 10;
        Assert.True(skills.UpdateRequirement());

        foreach (var name in new[] { Balance.GirlName.Dadive, Balance.GirlName.Doz, Balance.GirlName.RerodiVevore }) Meet(name, love: 9);
        // Two people, but one girl.
        var lovers = Requirement.NewGirlsAtLoverRequirement(4);
        Assert.Equal((false, 4d), (lovers.UpdateRequirement(), lovers.GetCurrentValue()));
    }

    [Theory]
    [InlineData(Balance.GirlName.Jelle, Requirement.OutfitType.Nude, false)]
    [InlineData(Balance.GirlName.Jelle, Requirement.OutfitType.Christmas, true)]
    [InlineData(Balance.GirlName.Dadive, Requirement.OutfitType.Christmas, false)]
    [InlineData(Balance.GirlName.Dadive, Requirement.OutfitType.Animated, true)]
    [InlineData(Balance.GirlName.Vaviduvev, Requirement.OutfitType.Animated, false)]
    [InlineData(Balance.GirlName.Marybelle, Requirement.OutfitType.Valentine, false)]
    [InlineData(Balance.GirlName.Babybelle, Requirement.OutfitType.Valentine, true)]
    public void Some_outfits_are_free(Balance.GirlName girl, Requirement.OutfitType outfit, bool isFree) => Assert.Equal(isFree ? 0 : Store2.OutfitCost, Balance.GetOutfitDiamondCost(outfit, girl));

    [Fact]
    public void The_shelf_depends_on_girl_and_wizardry()
    {
        Job2.AvailableJobs = 0;
        Assert.Equal(Enumerable.Range(1, 18), Offered(Meet(Balance.GirlName.Iro)));
        Assert.Equal([26, 27, 28, 29], Offered(Meet(Balance.GirlName.Brie))[^4..]);
        Assert.DoesNotContain(Offered(Meet(Balance.GirlName.Dodizez, love: 9)), static id => id is 5 or 8);
        Assert.Contains(5, Offered(Meet(Balance.GirlName.Dodizez, love: 8)));
        Job2.AvailableJobs = Requirement.JobType.Wizard;
        Assert.Equal([26, 27, 28, 29], Offered(Meet(Balance.GirlName.Iro))[^4..]);

        var (apple, usb) = (Universe.Gifts[5], Universe.Gifts[24]);
        Assert.Equal((-apple.Hearts, apple.Hearts, 2835000000000000000), (apple.GetHearts(Balance.GirlName.Dodizez), apple.GetHearts(Balance.GirlName.Iro), usb.GetHearts(Balance.GirlName.Mallory)));
        Assert.Equal([1, 4, 10], new[] { 3, 25, 1000000 }.Select(quantity => apple.GetGiftDiamondCost(quantity) / apple.DiamondCategory));

        // Whatever is added behind them is for everybody.
        static int[] Offered(Girl girl) => [.. Balance.GetGiftTypes(girl).Select(static gift => (int)gift.Id).Where(static id => id < 30)];
    }

    /// <summary>On nobody's shelf but hers, until she has it.</summary>
    [Fact]
    public void A_special_gift_is_offered_to_whoever_asks_for_it()
    {
        var offered = new List<string>();
        foreach (var name in Universe.Girls.Values.Order().Select(static g => g.GirlName))
            for (var love = 0; love <= (int)Girl.LoveLevel.Lover; love++)
            {
                var girl = Meet(name, love);
                foreach (var gift in Balance.GetGiftTypes(girl).Where(static g => g.OnlyWhenRequired))
                {
                    offered.Add($"{(Girl.LoveLevel)love} {name}: {gift.Name}");
                    girl.GiveGift(gift, 1);
                    girl.CountGift();
                    Assert.True(girl.Requirements.Single(r => r.Gift == gift).UpdateRequirement(), offered[^1]);
                    Assert.DoesNotContain(gift, Balance.GetGiftTypes(girl));
                }
            }
        Assert.Equal(["Girlfriend Bearverly: Potion", "Girlfriend Alpha: USB", "Girlfriend Generica: Potion", "Girlfriend Mallory: USB", "Girlfriend Nova: Potion", "Girlfriend Lydia: USB"], offered);
    }
}
