/*
 * Holds a skill's mana need, cooldown, elements and extra effects by forwarding to a
 * ServerDynamicSkillProp that Init makes, and flattens them into a VarStore whose layout filled
 * and empty slots share through CreateStore.
 */
namespace GameLogic.Server;

/// <summary>The numbers of the skill in one slot.</summary>
public class ServerSkillProp : IServerSkillProp
{
    /// <summary>
    /// Null until Init, so reading a number or changing modifiers earlier throws. Another Init
    /// replaces the object, and modifiers added to the old one are not carried over.
    /// </summary>
    private ServerDynamicSkillProp m_serverDynamicProp = null!;

    public int needMP => m_serverDynamicProp.needMP;

    public float[] elementType => m_serverDynamicProp.elementType;

    public float coolDown => m_serverDynamicProp.coolDown;

    public List<float> extraEffectRatios => m_serverDynamicProp.extraEffectRatios;

    public List<string> extraEffects => m_serverDynamicProp.extraEffects;

    /// <summary>Comes before everything else.</summary>
    public void Init(SkillInfo skillInfo) => m_serverDynamicProp = new ServerDynamicSkillProp(skillInfo);

    /// <inheritdoc cref="ServerDynamicSkillProp.AddSkillBuff"/>
    public bool AddSkillBuff(ServerBuffInfoBase buff) => m_serverDynamicProp.AddSkillBuff(buff);

    /// <inheritdoc cref="ServerDynamicSkillProp.RemoveSkillBuff"/>
    public bool RemoveSkillBuff(ServerBuffInfoBase buff) => m_serverDynamicProp.RemoveSkillBuff(buff);

    /// <inheritdoc cref="ServerDynamicSkillProp.RefreshSkillBuff"/>
    public void RefreshSkillBuff() => m_serverDynamicProp.RefreshSkillBuff();

    public void ClearSkillBuff() => m_serverDynamicProp.ClearSkillBuff();

    /// <summary>The numbers as the client reads them; the caller owns the store.</summary>
    public VarStore ToStore() => CreateStore(needMP, coolDown, elementType, extraEffectRatios, extraEffects);

    /// <summary>
    /// The order of the writes is the format, so a reader must follow it. Null is written like an
    /// empty list: 5, 2f, [1f], null, ["a"] gives 5, 2, 1, 1, 0, 1, "a".
    /// </summary>
    public static VarStore CreateStore(int needMp, float coolDown, float[]? elementType, List<float>? extraEffectRatios, List<string>? extraEffects)
    {
        VarStore store = VarStore.CreateVarStore().AddInt(needMp).AddFloat(coolDown).AddInt(elementType?.Length ?? 0);
        // A foreach over null would throw, hence the empty fallback.
        foreach (float element in elementType ?? [])
        {
            store.AddFloat(element);
        }
        store.AddInt(extraEffectRatios?.Count ?? 0);
        foreach (float ratio in extraEffectRatios ?? [])
        {
            store.AddFloat(ratio);
        }
        // Effects carry their own count, so their number may differ from that of the ratios.
        store.AddInt(extraEffects?.Count ?? 0);
        foreach (string effect in extraEffects ?? [])
        {
            store.AddString(effect);
        }
        return store;
    }

    /// <summary>The store of an empty slot.</summary>
    public static VarStore GetDefaultStore() => CreateStore(0, 0f, null, null, null);
}
