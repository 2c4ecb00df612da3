namespace Velmora.Engine;

/// <summary>A number on its way to another one, by real time. It is worked out when asked for, so nothing has to drive it.</summary>
internal struct Glide(float value)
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
