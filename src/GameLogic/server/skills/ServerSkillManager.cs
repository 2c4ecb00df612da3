namespace GameLogic.Server;

/// <summary>The skills of all units, each with a <see cref="ServerSkillLogic"/>, and the kinds of casts and fragments.</summary>
public partial class ServerSkillManager : Singler<ServerSkillManager>, ISingler, IUpdate
{
    private const string SKILLSTORAGE_PATH = "SkillStorage";

    /// <summary>By the units' ids.</summary>
    private readonly Dictionary<string, ServerSkillLogic> m_skillLogics = [];

    private readonly Dictionary<SkillType, Type> m_buffTypeDic = [];
    private readonly Dictionary<FragmentType, Type> m_hurtFragmentDic = [];

    private static TypesPool<ServerSkillBase> Casts => Singler<TypesPool<ServerSkillBase>>.Ins;

    private static TypesPool<ServerFragmentBase> Fragments => Singler<TypesPool<ServerFragmentBase>>.Ins;

    public virtual void OnInit() => UpdateManager.Ins.Add(this);

    /// <summary>Learns which classes there are. Comes once, before the first unit.</summary>
    public void Load()
    {
        foreach (ServerFragmentTypeAttribute kind in AllocUtils.GetAttribute<ServerFragmentTypeAttribute>(typeof(ServerFragmentBase), typeof(ServerFragmentBase).Assembly))
        {
            m_hurtFragmentDic.Add(kind.fragType, kind.type);
        }
        foreach (ServerSkillTypeAttribute kind in AllocUtils.GetAttribute<ServerSkillTypeAttribute>(typeof(ServerSkillBase), typeof(ServerSkillBase).Assembly))
        {
            m_buffTypeDic.Add(kind.buffType, kind.type);
        }
    }

    /// <summary>Gives up the skills of all units. The player's slots stay in their file.</summary>
    public void Reset()
    {
        foreach (ServerSkillLogic skillLogic in m_skillLogics.Values)
        {
            ObjectPoolEx<ServerSkillLogic>.Release(skillLogic);
        }
        m_skillLogics.Clear();
    }

    public virtual void Update()
    {
        foreach (ServerSkillLogic skillLogic in m_skillLogics.Values)
        {
            skillLogic.Update();
        }
    }

    /// <summary>The player's skills. The first call restores his slots from the file: it needs the filled bag, and puts into it what no slot holds.</summary>
    public ServerSkillLogic GetPlayerSkillLogic(ServerProp player)
    {
        if (GetSkillLogic(player.uniqueId) is { } known)
        {
            return known;
        }
        string path = FileUtils.GetStringMd5(SKILLSTORAGE_PATH + player.uniqueId);
        ServerUsedSkillGroupStorage? group = SaveManager.Ins.Load<ServerUsedSkillGroupStorage>(path);
        if (group is null)
        {
            group = new ServerUsedSkillGroupStorage { storagePath = path };
            group.Init(ServerUsedSkillGroupStorage.SKILL_MAX);
        }
        group.Restore();
        ServerItemManager.Ins.Settle(group);
        return Create(player, group);
    }

    /// <summary>A unit's skills. The first call gives it this many empty slots.</summary>
    public ServerSkillLogic CreateSkillLogic(ServerProp unit, int skillMax)
    {
        if (GetSkillLogic(unit.uniqueId) is { } known)
        {
            return known;
        }
        ServerUsedSkillGroup group = new();
        group.Init(skillMax);
        return Create(unit, group);
    }

    public ServerSkillLogic? GetSkillLogic(string unitUid) => m_skillLogics.GetValueOrDefault(unitUid);

    public void DestroySkillLogic(string unitUid)
    {
        if (m_skillLogics.Remove(unitUid, out ServerSkillLogic? skillLogic))
        {
            ObjectPoolEx<ServerSkillLogic>.Release(skillLogic);
        }
    }

    /// <summary>Begins a cast: string unit, int cast id, int64 main skill, string target, bool by hand.</summary>
    public void Play(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        varStore.position = 0;
        GetSkillLogic(unitUid)?.Play(varStore);
    }

    /// <inheritdoc cref="ServerSkillLogic.ExecuteHurt"/>
    public void ExecuteHurt(string unitUid, int castId, string skillId, VarStore varStore) => GetSkillLogic(unitUid)?.ExecuteHurt(castId, skillId, varStore);

    /// <summary>A cast of the skill that has begun; null when there is no such row or nothing carries it out.</summary>
    public ServerSkillBase? Get(ServerUsedSkill usedSkill, string skillId, VarStore varStore) =>
        API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(skillId) is { } info ? Create(usedSkill, info, varStore) : null;

    /// <inheritdoc cref="Get"/>
    public ServerSkillBase? Create(ServerUsedSkill usedSkill, SkillInfo info, VarStore varStore)
    {
        if (!m_buffTypeDic.TryGetValue((SkillType)info.skillType, out Type? type))
        {
            return null;
        }
        ServerSkillBase cast = Casts.Get(type);
        cast.Init(usedSkill, info, varStore);
        return cast;
    }

    /// <summary>Null for kinds that only the client has.</summary>
    public ServerFragmentBase? GetFragment(FragmentType fragmentType) => m_hurtFragmentDic.TryGetValue(fragmentType, out Type? type) ? Fragments.Get(type) : null;

    public void Recycle(ServerFragmentBase fragment) => Fragments.Recycle(fragment);

    public void Recycle(ServerSkillBase cast) => Casts.Recycle(cast);

    private ServerSkillLogic Create(ServerProp unit, ServerUsedSkillGroup group)
    {
        group.AddFixedSkillBuff(new ServerDynamicPropSkillBuff(unit));
        ServerSkillLogic skillLogic = ObjectPoolEx<ServerSkillLogic>.Get();
        skillLogic.Init(unit.uniqueId);
        skillLogic.CreateSkillGroup(group);
        m_skillLogics.Add(unit.uniqueId, skillLogic);
        return skillLogic;
    }
}
