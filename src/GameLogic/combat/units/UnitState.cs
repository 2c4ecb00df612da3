namespace GameLogic.Combat;

public enum UnitState
{
    IDLE,
    RUN,
    ATTACK,
    TELEPORT,
    DEAD,
    SKILL,
}
