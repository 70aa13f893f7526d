namespace Swoonly.Game;

/// <summary>Another size and place on tall screens.</summary>
public sealed class TallAspectScaler : Component
{
    /// <summary>A part of 0 keeps the element's own.</summary>
    [InScene] Vector2 _newSizeDelta { get; set; }

    [InScene] Vector2 _positionDeviation { get; set; }

    protected override void OnCreated()
    {
        if (MobileFeaturesUtil.IsTallAspect()) DoScaling();
    }

    public void DoScaling()
    {
        Object.Size = new(_newSizeDelta.X > 0 ? _newSizeDelta.X : Object.Size.X, _newSizeDelta.Y > 0 ? _newSizeDelta.Y : Object.Size.Y);
        Object.At += _positionDeviation;
    }
}
