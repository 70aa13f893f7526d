namespace Swoonly.Game;

/// <summary>Tells what happened while the player was away.</summary>
public sealed partial class OfflineProgress : Component
{
    public enum ProgressReason { None, JadeportAd, VelvoraRegistration, Timelord, Offline, Purchased, DoubledProgress, Timeskip, JadeportAdIncreaseMoney, JadeportAdPhoneFlingSkip }

    public void Init(float wallTime, float gameTime, double cash, long skills, long hearts, ProgressReason reason) { }
}
