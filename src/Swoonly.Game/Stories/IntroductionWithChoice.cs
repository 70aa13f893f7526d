namespace Swoonly.Game;

/// <summary>The player answers once: the first answer skips what she says to the second one.</summary>
public abstract class IntroductionWithChoice(Girl girl) : GenericIntroduction(girl, WithChoice(girl))
{
    const int First = 3;
    const int Second = 4;

    readonly GirlModel.IntroData? _choice1 = girl.Data.IntroDataList.ElementAtOrDefault(First);
    readonly GirlModel.IntroData? _choice2 = girl.Data.IntroDataList.ElementAtOrDefault(Second);

    public override void OnClick(IntroProvider provider)
    {
        if (Next is not { DisplayOptions: true })
        {
            base.OnClick(provider);
            return;
        }
        provider.ShowControls(false);
        Offer(provider, "Option 1", _choice1!, skips: 2);
        Offer(provider, "Option 2", _choice2!, skips: 1);
        provider.Options.Object.Active = true;
        provider.Options.SetGoal(1, resetVelocity: false);
    }

    void Offer(IntroProvider provider, string name, GirlModel.IntroData choice, int skips)
    {
        provider.Options.Object.Write($"{name}/Text", Translations.GetTranslation($"{Name}_{choice.ID}", choice.English));
        provider.Options.Object.Find<Button>(name).Rebind(() =>
        {
            provider.Options.Object.Active = false;
            provider.ShowControls(true);
            _state += skips;
            OnClick(provider);
        });
    }

    static List<GirlModel.IntroData> WithChoice(Girl girl)
    {
        var rows = girl.Data.IntroDataList.ToList();
        if (rows.Count <= Second)
        {
            Log.Error($"[{girl.GirlName}] her introduction has no answers to choose from");
            return rows;
        }
        rows.RemoveRange(First, 2);
        rows.Insert(First, new GirlModel.IntroData(new GirlModel.GirlText(0, GirlModel.TextType.Choice, LocalizationContext.Empty), isDozod: false, data: "") { DisplayOptions = true });
        return rows;
    }
}

public sealed class MalloryIntroduction(Girl girl) : IntroductionWithChoice(girl);

public sealed class LydiaIntroduction(Girl girl) : IntroductionWithChoice(girl);
