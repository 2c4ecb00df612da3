using System.Numerics;

namespace GameLogic.Combat;

/// <summary>What the server was told last of each unit's place.</summary>
public class DynamicMovePrevCache
{
    private const float MIN_DISTANCE = 0.2f;
    private const float MIN_DEGREES = 1f;

    private readonly Dictionary<DynamicUnit, PrevData> m_unitsPosition = [];

    /// <summary>Whether the server must be told of the unit; from then on it counts as told.</summary>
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
