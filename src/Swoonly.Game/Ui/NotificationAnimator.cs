namespace Swoonly.Game;

/// <summary>Runs through its icons twice a second.</summary>
public sealed class NotificationAnimator : Component
{
    float currentTime;

    public Sprite[] icons { get; set; } = [];

    protected override void OnFrame()
    {
        currentTime = (currentTime + Time.Delta) % 1;
        if (icons.Length > 0) Object.Get<Image>()?.Sprite = icons[(int)(currentTime * icons.Length * 2) % icons.Length];
    }
}
