namespace Swoonly.Game;

/// <summary>Rolls and bounces from beyond the right edge to beyond the left one, and is gone.</summary>
public sealed class Tumbleweed : Component
{
    /// <summary>How far behind the edge it is taken away.</summary>
    const float OutOfSight = 100;

    static readonly Vector2 UsualSize = new(100);

    SceneObject _rectTransform => Object;
    float _speed;
    float _currentRotSpeed;
    float _bounceHeight;
    float _bounceFreq;
    float _baseY;
    float _currentX;
    float _offscreenLeftX;
    float _elapsedTime;
    bool _isInitialized;

    public float _minMoveSpeed { get; set; } = 350;
    public float _maxMoveSpeed { get; set; } = 550;

    /// <summary>Degrees per second of the slowest one.</summary>
    public float _rotationSpeed { get; set; } = 360;
    public float _minBounceHeight { get; set; } = 35;
    public float _maxBounceHeight { get; set; } = 85;

    // Radians per second.
    public float _minBounceFreq { get; set; } = 3.5f;
    public float _maxBounceFreq { get; set; } = 6.5f;

    /// <summary>Zero for the size that the object has.</summary>
    public Vector2 _baseSize { get; set; } = UsualSize;
    public float _minScale { get; set; } = 0.75f;
    public float _maxScale { get; set; } = 1.25f;

    /// <summary>For size and bounces, on a canvas as tall as a phone.</summary>
    public float _mobileScaleMultiplier { get; set; } = 2;

    /// <param name="groundPos">Where it touches the ground first, in its parent's units.</param>
    public void Initialize(Vector2 groundPos)
    {
        var size = Array.Find([_baseSize, _rectTransform.Size, UsualSize], static s => s != Vector2.Zero);
        _rectTransform.Size = size *= _mobileScaleMultiplier * Chance.Range(_minScale, _maxScale);
        _speed = Chance.Range(_minMoveSpeed, _maxMoveSpeed);
        _currentRotSpeed = _rotationSpeed * _speed / _minMoveSpeed;
        _bounceHeight = _mobileScaleMultiplier * Chance.Range(_minBounceHeight, _maxBounceHeight);
        _bounceFreq = Chance.Range(_minBounceFreq, _maxBounceFreq);
        _currentX = groundPos.X;
        _baseY = groundPos.Y + size.Y * _rectTransform.Pivot.Y * _rectTransform.Scale.Y;
        _offscreenLeftX = -MathF.Abs(groundPos.X) - size.X - OutOfSight;
        _elapsedTime = 0;
        _rectTransform.At = new(_currentX, _baseY);
        _isInitialized = true;
    }

    protected override void OnStart()
    {
        if (!_isInitialized) Initialize(_rectTransform.At);
    }

    protected override void OnFrame()
    {
        if (!_isInitialized) return;
        _elapsedTime += Time.Delta;
        _currentX -= Time.Delta * _speed;
        _rectTransform.At = new(_currentX, _baseY + _bounceHeight * MathF.Abs(MathF.Sin(_elapsedTime * _bounceFreq)));
        _rectTransform.Rotation += Time.Delta * _currentRotSpeed;
        if (_currentX <= _offscreenLeftX) Object.Destroy();
    }
}
