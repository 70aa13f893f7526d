namespace Swoonly.Game;

/// <summary>Two girls bring something along: Lydia her rats, Moonbeam her light.</summary>
public sealed partial class GirlCustomBehaviours : Component
{
    protected override void OnCreated()
    {
        // Both lie on the girl screen and end with it.
        if (Object.Get<Girls>() is not { } girls) return;
        girls.OnGirlSelected.Add(HandleGirlSelected);
        girls.OnGirlDeselected.Add(HandleGirlDeselected);
        girls.OnGirlInteraction.Add(HandleGirlInteraction);
        girls.OnGirlSpriteChanged.Add(HandleGirlSpriteChanged);
    }

    void HandleGirlSelected(Girl girl)
    {
        if (girl.GirlName == Balance.GirlName.Lydia) HandleLydiaSelected();
    }

    void HandleGirlDeselected(Girl girl)
    {
        if (girl.GirlName == Balance.GirlName.Lydia) HandleLydiaDeselected();
        if (girl.GirlName == Balance.GirlName.Moonbeam) Darken();
    }

    void HandleGirlInteraction(Girl girl)
    {
        if (girl.GirlName == Balance.GirlName.Lydia) HandleLydiaInteraction();
    }

    void HandleGirlSpriteChanged((Girl Girl, Girl.SpriteType Face) shown)
    {
        if (shown.Girl.GirlName == Balance.GirlName.Moonbeam) Shine(shown.Face);
    }
}
