namespace Velmora.Engine;

/// <summary>A number that eases to a new value in real time. It is calculated when read, so nothing has to update it.</summary>
internal struct SmoothValue(float value)
{
    private float _from = value;
    private float _to = value;
    private double _start;
    private float _seconds;

    public readonly float End => _to;

    public readonly bool IsMoving => Time.Real < _start + _seconds;

    public readonly float Value
    {
        get
        {
            float t = _seconds <= 0f ? 1f : Maths.Clamp01((float)(Time.Real - _start) / _seconds);
            return _to + (_from - _to) * (1f - t) * (1f - t);
        }
    }

    public void MoveTo(float value, float seconds)
    {
        _from = Value;
        _to = value;
        _start = Time.Real;
        _seconds = seconds;
    }
}
