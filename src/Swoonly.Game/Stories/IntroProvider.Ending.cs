namespace Swoonly.Game;

/// <summary>The end of the story and its two ways.</summary>
public sealed partial class IntroProvider
{
    const string Choice = "Popups/Final Outro";

    public void LaunchOutro()
    {
        if (Girl.FindGirl(Balance.GirlName.VEzara) is not { Data: VEzaraModel model } girl) return;
        Initialize(new EndingCutScene(girl, model.OutroIntro, EndingCutScene.CutSceneType.Outro) { OnIntroductionDone = HandleOutroPreSacrifice });
    }

    public void HandleOutroPreSacrifice()
    {
        if (GameState.FindChild(Choice) is not { } choice) return;
        if (Girl.FindGirl(Balance.GirlName.VEzara) is not { Data: VEzaraModel model } girl) return;
        choice.Active = true;
        Bind("Left Button", () => Sure(true));
        Bind("Prestige Popup/Dialog/OK Button", () => Play(model.SacrificeYourselfIntro, EndingCutScene.CutSceneType.SacrificeYourself));
        Bind("Right Button", () => Play(model.SacrificeVEzaraIntro, EndingCutScene.CutSceneType.SacrificeVezara));
        Sure(false);

        void Sure(bool asks) => choice.Show("Prestige Popup", asks);

        void Bind(string path, Action action) => choice.Find<Button>(path).Rebind(action);

        void Play(List<GirlModel.IntroData> rows, EndingCutScene.CutSceneType type)
        {
            choice.Active = false;
            InitializeWithoutReset(new EndingCutScene(girl, rows, type));
        }
    }
}
