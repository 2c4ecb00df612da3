namespace GameLogic.Client;

/// <summary>Objects of which <see cref="PoolMgr"/> keeps a single one.</summary>
public static class PoolDefine
{
    /// <summary>The skill icon under the finger on the fight's screen.</summary>
    public const int MAIN_PANEL_SKILL_DRAG = 1008;

    /// <summary>The skill icon under the finger on the skill screen.</summary>
    public const int SKILL_PANEL_SKILL_DRAG = 1010;
}
