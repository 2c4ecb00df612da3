namespace GameLogic.Server;

/// <summary>The buffs that a segment may give. Taken from the cast before anybody is hit, since a hit may be the cast's end.</summary>
internal readonly struct SkillEffects(ServerSkillBase cast)
{
    private readonly string[] m_addEffect = cast.skillInfo.addEffect;
    private readonly float m_effAddRatio = cast.skillInfo.effAddRatio;
    private readonly List<string> m_extraEffects = cast.usedSkill.serverSkillProp.extraEffects;
    private readonly List<float> m_extraEffectRatios = cast.usedSkill.serverSkillProp.extraEffectRatios;
    private readonly int m_segment = cast.segment;
    private readonly string m_attackId = cast.attackId;

    public void AddTo(ServerProp? target)
    {
        ServerFragmentUtils.AddBuff(target, m_addEffect, m_effAddRatio, m_segment, m_attackId);
        ServerFragmentUtils.AddAssistBuff(target, m_extraEffects, m_extraEffectRatios, m_segment, m_attackId);
    }
}
