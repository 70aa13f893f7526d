namespace Swoonly.Game;

/// <summary>Touched when her heart is full, Didad strikes another pose. Sits on her picture.</summary>
public sealed class Didad : Component
{
    const float Pause = 1;

    float _clickCooldown = Pause;

    static Girl? Her => Girls.CurrentGirl is { GirlName: Balance.GirlName.Didad } girl ? girl : null;

    protected override void OnEnabled() => Object.Get<Button>()?.Clicked.Add(Touch);
    protected override void OnDisabled() => Object.Get<Button>()?.Clicked.Remove(Touch);

    protected override void OnFrame() => _clickCooldown -= Time.Delta;

    void Touch()
    {
        if (Her is not { } girl || _clickCooldown > 0) return;
        _clickCooldown = Pause;
        if (!girl.IsLover && girl.Hearts < girl.HeartRequirement) return;
        girl.IsInSecondPose = !girl.IsInSecondPose;
        GameState.GetGirlScreen()?.ShowFace(girl, girl.CurrentSpriteType);
    }
}
