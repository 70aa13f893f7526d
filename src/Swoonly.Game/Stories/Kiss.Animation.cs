namespace Swoonly.Game;

/// <summary>Some pictures move. The still one is seen until their bundle is there, and stays where there is none.</summary>
public sealed partial class Kiss
{
    const int VedovaStudies = 24;

    /// <param name="Bundle">Where it comes from.</param>
    /// <param name="Place">The child of "Animated" that marks where the figure stands.</param>
    /// <param name="Name">The animation that repeats.</param>
    /// <param name="Prefix">Tells figures of one bundle apart.</param>
    /// <param name="Ground">The asset behind a figure that brings no place of its own.</param>
    /// <param name="Speed">1 as it was made.</param>
    sealed record MovingPicture(string Bundle, string Place, string Name = "SFW", string Prefix = "", string Ground = "", float Speed = 1);

    static readonly Dictionary<int, MovingPicture> Won = new()
    {
        [VedovaStudies] = new("vedova/vedova_lofi_pinup_mobile", "VedovaStudying"), [25] = new("vedova/vedova_phone_pinup_mobile", "VedovaPhone"), [26] = new("suzu/suzu_animated_pinup", "Suzu"),
        [27] = new("doz/doz_6_anniversary", "Doz6Anniversary", "DozCG03 SFW"), [28] = new("sawyer/sawyer_lake_animated_pinup", "SawyerLake"), [29] = new("doz/doz_animated_pinup", "DozAnimated"),
        [31] = new("revuvi/animated_pinup", "RevuviPinup"), [40] = new("zovir/animated_pinup", "ZovirPinup"), [41] = new("brie/animated_pinup", "BriePinup"), [42] = new("suzu/suzu_animated_pinup2", "SuzuPinup2"),
        [43] = new("didad/didad_animated_pinup", "DidadLTEPinup"), [44] = new("vaviduvev/animated_pinup", "VaviduvevLTEPinup", "sfw"), [45] = new("mallory/animated_pinup", "MalloryPinup"),
        [46] = new("kaiju_girls/animated_pinup", "KaijuGirlsPinup"), [56] = new("beach_bash/animated_pinup", "BeachBashPinup"),
    };

    static readonly Dictionary<(Balance.GirlName, int), MovingPicture> Own = new()
    {
        [(Balance.GirlName.Didad, 0)] = new("didad/didad_pinups_mobile", "DidadIntro", "Didad", "cg2animation", "didad-field"), [(Balance.GirlName.Didad, 3)] = new("didad/didad_pinups_mobile", "DidadEnd", "SFW", " final cg", "didad-sunset"),
        [(Balance.GirlName.Dadive, 0)] = new("dadive/dadive_pinups_mobile", "DadiveIntro", "SFW", "dadive2", "Dadive2BG", 0.5f),
    };

    /// <summary>The numbers of those that are won or bought.</summary>
    internal static IEnumerable<int> Moving => Won.Keys;

    /// <summary>Counts pictures: an animation that arrives late must not cover the next one.</summary>
    int picture;

    Figure? Animated => KissImage.Object.Find<Figure>("Animated");

    void Animate(Balance.GirlName girl, int imageType, int image)
    {
        if ((Won.GetValueOrDefault(image) ?? Own.GetValueOrDefault((girl, imageType))) is not { } moving || Animated is not { } figure) return;
        if (GameState.AssetManager is not { } bundles || !bundles.IsInManifest(moving.Bundle)) return;
        var mine = picture;
        bundles.GetBundle(moving.Bundle, downloadWithoutPrompt: false, bundle =>
        {
            if (mine != picture)
            {
                bundles.UnloadBundle(bundle, unloadAllLoadedObjects: true);
                return;
            }
            Keep(bundle);
            figure.Speed = moving.Speed;
            Utilities.InitSpineAnimation(bundle, moving.Place, moving.Name, () => OnMoving(image, bundle!.Load<Sprite>(moving.Ground)), figure.Object, prefix: moving.Prefix);
        });
    }

    void OnMoving(int image, Sprite? ground)
    {
        if (ground != null) KissImage.Sprite = ground;
        Study(image == VedovaStudies);
    }

    void HideAnimation()
    {
        picture++;
        Study(false);
        Animated?.Object.Active = false;
    }

    /// <summary>Vedova doesn't only repeat one movement.</summary>
    void Study(bool studies) => Animated?.Object.Get<VedovaLofi>()?.Enabled = studies;
}
