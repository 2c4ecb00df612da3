using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Where each unit was and how it stood when the server was last told.</summary>
public class DynamicMovePrevCache
{
    private const float MIN_DISTANCE = 0.2f;
    private const float MIN_DEGREES = 1f;

    private readonly Dictionary<DynamicUnit, PrevData> m_unitsPosition = [];

    /// <summary>Whether the unit has moved or turned since the server was last told. If so, the caller must tell it now.</summary>
    public bool CheckChange(DynamicUnit unit)
    {
        if (unit.isDead)
        {
            return false;
        }
        PrevData now = new(unit.Transform.Position, unit.Transform.Rotation, unit.isCanBeAttack);
        if (m_unitsPosition.TryGetValue(unit, out PrevData told)
            && MathUtils.Distance2D(told.position, now.position) <= MIN_DISTANCE
            && Maths.Angle(told.rotation, now.rotation) <= MIN_DEGREES
            && told.isCanBeAttack == now.isCanBeAttack)
        {
            return false;
        }
        m_unitsPosition[unit] = now;
        return true;
    }

    public void Remove(DynamicUnit unit) => m_unitsPosition.Remove(unit);

    public void Clear() => m_unitsPosition.Clear();

    private readonly record struct PrevData(Vector3 position, Quaternion rotation, bool isCanBeAttack);
}
