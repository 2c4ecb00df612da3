namespace GameLogic.Combat;

/// <summary>What a part of a skill's segment does. The tables name the kinds by these numbers; 5 and 7 name none.</summary>
public enum FragmentType
{
    Aniamtion = 0,
    NormalHurt = 1,
    TrackMechanism = 2,
    TimeMechanism = 3,
    AngleMechanism = 4,
    MutilsMechanism = 6,
    Summoning = 8,
    NormalMechanism = 9,
    LookAnimation = 10,
    Effect = 11,
    Restore = 12,
    Sound = 13,
}
