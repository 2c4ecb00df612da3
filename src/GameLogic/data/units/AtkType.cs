namespace GameLogic.Data;

/// <summary>How a unit lost health.</summary>
public enum AtkType
{
    /// <summary>By a plain hit.</summary>
    None,

    Miss,
    Crit,

    /// <summary>By a hit that killed.</summary>
    Dead,

    /// <summary>By a critical hit that killed. The answer about an attack has this for every critical hit.</summary>
    CritDead,

    /// <summary>By a buff, without any hit.</summary>
    Buff,
}
