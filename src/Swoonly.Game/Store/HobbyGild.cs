namespace Swoonly.Game;

/// <summary>Gilds a job or a hobby: a lasting boost for diamonds, or for the currency of an event season.</summary>
public sealed class HobbyGild : Component
{
    const int PES_PRICE = 3;

    Hobby2? selectedHobby;
    Job2? selectedJob;

    public static int HobbyGildCost => Universe.PES ? PES_PRICE : Store2.HobbyGildCost;
    public static int JobGildCost => Universe.PES ? PES_PRICE : Store2.JobGildCost;

    public void Init(Hobby2 hobby)
    {
        if (!CanPay(HobbyGildCost) || hobby.Gilded) return;
        Show(HobbyGildCost,
            Universe.PES
                ? Translations.Format("text_hobby_gild_confirm", "Spend {0} to apply a permanent x16 speed boost to this hobby?", Utilities.CurrencyName(Utilities.HardCurrency))
                : Translations.GetTranslation("everything_else_22_0", "Spend diamonds to apply a permanent x16 speed boost to this hobby?"),
            Translations.GetTranslation("everything_else_23_0", "x16 Speed Boost"), hobby.Object);
        (selectedJob, selectedHobby) = (null, hobby);
    }

    public void Init(Job2 job)
    {
        if (!CanPay(JobGildCost) || job.Gilded) return;
        Show(JobGildCost,
            Job2.TellGilded(Universe.PES
                ? Translations.Format("text_job_gild_confirm", "Spend {0} to apply a permanent x5 output to this job?", Utilities.CurrencyName(Utilities.HardCurrency))
                : Translations.GetTranslation("everything_else_21_0", "Spend diamonds to apply a permanent x5 output to this job?")),
            Job2.TellGilded(Translations.GetTranslation("everything_else_98_0", "x5 Money Output")), job.Object);
        (selectedJob, selectedHobby) = (job, null);
    }

    public void AcceptPurchase()
    {
        if (selectedHobby is { } hobby)
            Utilities.BuyNow(HobbyGildCost, "hobby_gild", "", $"hobby_{hobby.Data.Id}", () => Gilded(hobby.AddMultiplier, hobby.Data.Resource.Name), () => hobby.Gilded);
        else if (selectedJob is { } job)
            Utilities.BuyNow(JobGildCost, "job_gild", "", $"job_{job.Data.Id}", () => Gilded(job.AddMultiplier, job.Data.Name), () => job.Gilded);
    }

    static bool CanPay(int cost)
    {
        if (PlayerResources.Diamonds >= cost) return true;
        Utilities.PurchaseCurrency(cost, Utilities.HardCurrency);
        return false;
    }

    void Show(int cost, string question, string boost, SceneObject row)
    {
        Object.Find<Image>("Dialog/Box 1/Picture")?.Sprite = row.Get<RowLook>()?.Picture?.Sprite;
        Object.Write("Dialog/Box 2/Text 1", question);
        Object.Write("Dialog/Box 1/Text 2", boost);
        Object.Write("Dialog/Pay Button/Text", $"<sprite index=4> {cost}");
        Object.Active = true;
    }

    void Gilded(Action gild, string name)
    {
        gild();
        Utilities.SendAnalytic(Utilities.AnalyticType.Gild, name);
        Object.Active = false;
    }
}
