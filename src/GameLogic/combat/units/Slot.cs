namespace GameLogic.Combat;

/// <summary>The places of a figure where something can hang or begin.</summary>
public enum Slot
{
    None,
    SelfBody,
    Head,
    Center,
    LeftHand,
    RightHand,
    Shoulders,
    LeftFoot,
    RightFoot,
    Wing,
    HUD,
}
