namespace GameLogic.Combat;

/// <summary>Knows the classes of casts, of their fragments and of the fragments' parameters, and keeps used ones for the next time.</summary>
public class SkillFactory : Singler<SkillFactory>, ISingler
{
    private readonly Dictionary<SkillType, Type> m_buffTypeDic = [];
    private readonly Dictionary<FragmentType, Type> m_fragmentTypeDic = [];
    private readonly Dictionary<FragmentType, Type> m_fragmentParamDic = [];

    private static TypesPool<BaseSkill> Casts => Singler<TypesPool<BaseSkill>>.Ins;

    private static TypesPool<FragmentBase> Fragments => Singler<TypesPool<FragmentBase>>.Ins;

    private static TypesPool<Params> Parameters => Singler<TypesPool<Params>>.Ins;

    public virtual void OnInit()
    {
    }

    /// <summary>Learns which classes there are. Comes once, before the first cast.</summary>
    public void Load()
    {
        foreach (SkillTypeAttribute kind in AllocUtils.GetAttribute<SkillTypeAttribute>(typeof(BaseSkill), typeof(BaseSkill).Assembly))
        {
            m_buffTypeDic.Add(kind.buffType, kind.type);
        }
        foreach (FragmentTypeAttribute kind in AllocUtils.GetAttribute<FragmentTypeAttribute>(typeof(FragmentBase), typeof(FragmentBase).Assembly))
        {
            m_fragmentTypeDic.Add(kind.fragType, kind.type);
        }
        foreach (FragmentTypeAttribute kind in AllocUtils.GetAttribute<FragmentTypeAttribute>(typeof(Params), typeof(Params).Assembly))
        {
            m_fragmentParamDic.Add(kind.fragType, kind.type);
        }
    }

    /// <summary>A cast of the skill; null when there is no such row or nothing carries it out.</summary>
    public BaseSkill? Get(string skillId) => API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(skillId) is { } info ? Get(info) : null;

    /// <inheritdoc cref="Get(string)"/>
    public BaseSkill? Get(SkillInfo skillInfo)
    {
        if (!m_buffTypeDic.TryGetValue((SkillType)skillInfo.skillType, out Type? type))
        {
            return null;
        }
        BaseSkill skill = Get(type);
        skill.Init(skillInfo);
        return skill;
    }

    public BaseSkill Get(Type type) => Casts.Get(type);

    /// <summary>Null for numbers that name no kind.</summary>
    public FragmentBase? Get(int fragmentType) => m_fragmentTypeDic.TryGetValue((FragmentType)fragmentType, out Type? type) ? Fragments.Get(type) : null;

    /// <inheritdoc cref="Get(int)"/>
    public Params? GetParams(int fragmentType) => m_fragmentParamDic.TryGetValue((FragmentType)fragmentType, out Type? type) ? Parameters.Get(type) : null;

    public void Recycle(BaseSkill skill) => Casts.Recycle(skill);

    public void Recycle(FragmentBase fragment) => Fragments.Recycle(fragment);

    public void Recycle(Params fragmentParams) => Parameters.Recycle(fragmentParams);
}
