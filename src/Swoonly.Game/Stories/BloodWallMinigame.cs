namespace Swoonly.Game;

/// <summary>A picture lies under dirt, and the player wipes it off. It begins when it is shown and leaves when enough of it is gone.</summary>
public sealed class BloodWallMinigame : Component
{
    /// <summary>Thinner dirt is not counted, though it can be wiped off.</summary>
    const byte Dirty = 77;

    /// <summary>Canvas units that the distances of the sound are measured in.</summary>
    const float Unit = 192;

    /// <summary>Seconds in which they are covered.</summary>
    const float Stride = 0.02f;

    const float ShortestMove = 0.001f;

    /// <summary>Seconds. In a longer frame the hand goes to and fro, and the tool can't wait for the next one.</summary>
    const float LongFrame = 0.05f;
    const float SoundStays = 1;
    const float Quiet = 0.1f;

    readonly List<SoundSource> _loopingSounds = [];
    readonly Vector2[] _polygon = new Vector2[4];
    Texture? _maskTexture;
    int _alphaSetInitialCount;
    int left;
    bool _buttonDown;
    bool hasBlade;
    bool isWon;
    int _activeLoop;
    double _lastSwap;
    double _lastTextureUpdate;
    Vector2? _lastMousePosition;

    /// <summary>How far the pointer came since the last frame.</summary>
    float covered;

    /// <summary>The dirt's picture; what is left of it is cut out by the mask.</summary>
    [InScene] Image _mask { get; set; } = null!;

    /// <summary>Says how thick the dirt is where. Its size is the mask's.</summary>
    [InScene] Sprite _dirtySprite { get; set; } = null!;
    [InScene] Image? _progress { get; set; }
    [InScene] SpringCanvasGroupAlpha _canvasGroup { get; set; } = null!;
    [InScene] Clip[] _squeegeeSfx { get; set; } = [];
    [InScene] int _maxTextureUpdatesPerSecond { get; set; } = 60;

    /// <summary>The share of the dirt that has to go.</summary>
    public float CompleteThreshold { get; set; } = 0.1f;

    /// <summary>From the way the pointer goes to the way the tool points, in degrees.</summary>
    public float RotOffset { get; set; } = 90;

    /// <summary>Squared distances at which the sound starts and is at its loudest.</summary>
    public float MinDelta { get; set; } = 0.01f;
    public float MaxDelta { get; set; } = 0.04f;

    /// <summary>The blade, as a share of the tool's width and height.</summary>
    public Vector2 SqueegeeOffset { get; set; } = new(0.5f, 0.9f);

    /// <summary>Half the blade's length, in pixels of the mask.</summary>
    public int BrushSize { get; set; } = 8;

    public SpringRotation SqueegeeItem { get; set; } = null!;

    protected override void OnEnabled()
    {
        var dirt = _dirtySprite.Texture;
        _maskTexture ??= Texture.OfAlpha(dirt.Width, dirt.Height);
        dirt.Alpha.CopyTo(_maskTexture.Alpha);
        _maskTexture.Update();
        _mask.MaskedBy = Sprite.Of(_maskTexture, "dirt");
        left = _alphaSetInitialCount = Count(_maskTexture.Alpha);
        _progress?.Fill = 0;
        _buttonDown = hasBlade = isWon = false;
        _lastMousePosition = null;
        covered = 0;
        SqueegeeItem.Object.Active = true;
        _canvasGroup.SetGoal(1, resetVelocity: true);
        _canvasGroup.ForceComplete();
        if (_loopingSounds.Count == 0) _loopingSounds.AddRange(_squeegeeSfx.Select(AddSound));
        foreach (var source in _loopingSounds)
        {
            source.Volume = 0;
            source.Play();
        }
    }

    protected override void OnDisabled()
    {
        foreach (var source in _loopingSounds) source.Stop();
    }

    protected override void OnPointerDown(PointerEvent e) => _buttonDown = true;

    /// <summary>The next press begins somewhere else.</summary>
    protected override void OnPointerUp(PointerEvent e) => _buttonDown = hasBlade = false;

    protected override void OnDrag(PointerEvent e)
    {
        if (!_buttonDown || Time.RealDelta < LongFrame || !Leads(e.Position)) return;
        Follow(e.Position);
        SqueegeeItem.ForceComplete();
        SqueegeeItem.Object.Get<SpringPosition>()?.ForceComplete();
        Scrub();
    }

    protected override void OnFrame()
    {
        Follow(Pointer.Position);
        if (Time.Delta > 0) Rub(covered * covered * MathF.Pow(Stride / Time.Delta, 2));
        covered = 0;
        if (_buttonDown && Time.SinceStart - _lastTextureUpdate > 1f / _maxTextureUpdatesPerSecond) Scrub();
        if (isWon && _canvasGroup is { Value: <= 0.01f, Complete: true }) Object.Active = false;
    }

    /// <summary>It went far enough to turn the tool.</summary>
    bool Leads(Vector2 pointer) => _lastMousePosition is { } last && ((pointer - last) / Unit).LengthSquared() > ShortestMove;

    void Follow(Vector2 pointer)
    {
        var moved = (pointer - (_lastMousePosition ?? pointer)) / Unit;
        covered += moved.Length();
        if (Leads(pointer))
            SqueegeeItem.SetGoal(MathF.Atan2(moved.Y, moved.X) * 180 / MathF.PI + RotOffset, SpringRotation.Axis.Z, resetVelocity: false);
        SqueegeeItem.Object.Get<SpringPosition>()?.SetGoal(pointer, SpringPosition.Target.World, resetVelocity: false);
        // It begins at the top, however the tool is held.
        _progress?.Object.WorldRotation = 0;
        _lastMousePosition = pointer;
    }

    void Scrub()
    {
        var tool = SqueegeeItem.Object;
        var place = Object.ToLocal(tool.ToWorld((SqueegeeOffset - tool.Pivot) * new Vector2(tool.Width, tool.Height))) / new Vector2(Object.Width, Object.Height) + Object.Pivot;
        var size = new Vector2(_maskTexture!.Width, _maskTexture.Height);
        // Pictures begin at the top.
        var blade = Vector2.Clamp(new(place.X, 1 - place.Y), Vector2.Zero, Vector2.One) * size;
        var (sin, cos) = MathF.SinCos(-SqueegeeItem.Rotation * MathF.PI / 180);
        var half = new Vector2(cos, sin) * BrushSize;
        (_polygon[0], _polygon[1], _polygon[2], _polygon[3]) = (_polygon[3], _polygon[2], blade - half, blade + half);
        _lastTextureUpdate = Time.SinceStart;
        if (hasBlade) Clean();
        hasBlade = true;
    }

    void Clean()
    {
        var (width, height) = (_maskTexture!.Width, _maskTexture.Height);
        var pixels = _maskTexture.Alpha;
        var thickness = _dirtySprite.Texture.Alpha;
        var low = Vector2.Max(Vector2.Zero, _polygon.Aggregate(Vector2.Min));
        var high = Vector2.Min(new(width, height), _polygon.Aggregate(Vector2.Max));
        for (var y = (int)low.Y; y < high.Y; y++)
            for (var x = (int)low.X; x < high.X; x++)
            {
                var i = x + y * width;
                if (pixels[i] == 0 || !IsInside(new(x, y))) continue;
                pixels[i] = 0;
                if (thickness[i] >= Dirty) left--;
            }
        _maskTexture.Update();
        var cleared = 1 - left / (float)Math.Max(1, _alphaSetInitialCount);
        // Full when the rest begins to go by itself.
        _progress?.Fill = cleared / CompleteThreshold;
        if (cleared < CompleteThreshold) return;
        isWon = true;
        _buttonDown = hasBlade = false;
        SqueegeeItem.Object.Active = false;
        _canvasGroup.SetGoal(0, resetVelocity: false);
    }

    bool IsInside(Vector2 point)
    {
        var inside = false;
        for (var (i, j) = (0, _polygon.Length - 1); i < _polygon.Length; j = i++)
        {
            var (a, b) = (_polygon[i], _polygon[j]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside;
    }

    SoundSource AddSound(Clip clip)
    {
        var source = Object.Add<SoundSource>();
        (source.Clip, source.Loops) = (clip, true);
        return source;
    }

    void Rub(float distance)
    {
        if (_loopingSounds.Count == 0) return;
        var speed = MinDelta == MaxDelta ? -1 : (distance - MinDelta) / (MaxDelta - MinDelta);
        var level = _buttonDown && speed >= 0 ? Math.Min(speed, 1) : 0;
        if (level < Quiet && Time.SinceStart - _lastSwap > SoundStays)
        {
            _activeLoop = Chance.Range(0, _loopingSounds.Count);
            _lastSwap = Time.SinceStart;
        }
        for (var i = 0; i < _loopingSounds.Count; i++) _loopingSounds[i].Volume = i == _activeLoop ? level * Settings.EffectsVolume : 0;
    }

    static int Count(ReadOnlySpan<byte> pixels)
    {
        var count = 0;
        foreach (var pixel in pixels)
            if (pixel >= Dirty) count++;
        return count;
    }
}
