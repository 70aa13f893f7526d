namespace Swoonly.Game;

/// <summary>The scales lean to the winner and never stand quite still.</summary>
public sealed partial class VoteBetween2Girls
{
    const float Lean = 9;
    const float ArmLength = 195;

    Vector2? _rightInitial;
    Vector2? _leftInitial;
    float _targetAngle;
    float _currentAngle;
    float _wobbleTime;

    /// <summary>Heaps of diamonds for the pans.</summary>
    public Sprite? diamondsSmall { get; set; }
    public Sprite? diamondsMedium { get; set; }
    public Sprite? diamondsLarge { get; set; }

    void MoveScales()
    {
        if (Part("Lever") is not { } lever) return;
        _currentAngle += (_targetAngle - _currentAngle) * Time.Delta;
        _wobbleTime += Time.Delta;
        var angle = _currentAngle + MathF.Sin(_wobbleTime);
        lever.Rotation = angle;
        var rise = new Vector2(0, ArmLength * MathF.Sin(angle * MathF.PI / 180));
        if (_rightInitial is { } right) Part("RightSide")!.At = right + rise;
        if (_leftInitial is { } left) Part("LeftSide")!.At = left - rise;
    }

    void RememberPans()
    {
        _rightInitial ??= Part("RightSide")?.At;
        _leftInitial ??= Part("LeftSide")?.At;
    }

    void PutAhead(bool left)
    {
        _targetAngle = left ? Lean : -Lean;
        Fill("LeftSide", left ? diamondsLarge : diamondsSmall);
        Fill("RightSide", left ? diamondsSmall : diamondsLarge);
    }

    void ResetScales()
    {
        _targetAngle = _currentAngle = 0;
        foreach (var side in new[] { "LeftSide", "RightSide" })
        {
            Fill(side, diamondsMedium);
            Show(side + "/WinBurst", false);
        }
        if (_rightInitial is { } right) Part("RightSide")!.At = right;
        if (_leftInitial is { } left) Part("LeftSide")!.At = left;
    }

    void Fill(string side, Sprite? heap) => Part(side + "/Pan/PanBackground")?.Get<Image>()?.Sprite = heap;
}
