namespace Swoonly.Game;

/// <summary>Two girls bring something along: Lydia her rats, Moonbeam her light.</summary>
public sealed partial class GirlCustomBehaviours : Component
{
    Girls? _girls;

    protected override void OnCreated()
    {
        _girls = Object.Get<Girls>();
        if (_girls == null) return;
        _girls.OnGirlSelected.Add(HandleGirlSelected);
        _girls.OnGirlDeselected.Add(HandleGirlDeselected);
        _girls.OnGirlInteraction.Add(HandleGirlInteraction);
        _girls.OnGirlSpriteChanged.Add(HandleGirlSpriteChanged);
    }

    protected override void OnDestroyed()
    {
        if (_girls == null) return;
        _girls.OnGirlSelected.Remove(HandleGirlSelected);
        _girls.OnGirlDeselected.Remove(HandleGirlDeselected);
        _girls.OnGirlInteraction.Remove(HandleGirlInteraction);
        _girls.OnGirlSpriteChanged.Remove(HandleGirlSpriteChanged);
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
