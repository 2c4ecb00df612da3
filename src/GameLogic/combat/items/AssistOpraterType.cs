namespace GameLogic.Combat;

/// <summary>What an assist skill does to the fragments of its main skill.</summary>
public enum AssistOpraterType
{
    /// <summary>They stay, and only their parameters change.</summary>
    UPDATE,
    REPLACE,
    INSERT,
}
