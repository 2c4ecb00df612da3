/*
 * Builds one server message from the target's id, the attack type and the coefficient, and
 * finishes within the same call. Execute uses the values that Resolve has stored and does not wait
 * for an answer.
 */
namespace GameLogic.Combat;

/// <summary>Lets the server give the skill's buffs to the target and its friends.</summary>
[FragmentType(FragmentType.Restore, typeof(RestoreFragment))]
public class RestoreFragment : FragmentBase, ISetPrevStoreData
{
    public override State Execute()
    {
        // Without a target id, or with parameters of another type, nothing is sent, yet the result
        // is still Succeed.
        if (m_globalParams is { defenserUid.Length: > 0 } && m_fragParam is RestoreFragmentParam param)
        {
            // The values are read back in the order they are added, so a change here changes what
            // the receiver must read.
            m_globalParams.SendHurt(VarStore.CreateVarStore()
                .AddEnum(FragmentType.Restore).AddString(m_globalParams.defenserUid).AddInt((int)param.attackType).AddFloat(param.coefficient));
        }
        return State.Succeed;
    }

    public virtual void SetPrevStoreData(VarStore store)
    {
    }
}

[FragmentType(FragmentType.Restore, typeof(RestoreFragmentParam))]
public class RestoreFragmentParam : Params
{
    /// <inheritdoc cref="HurtFragmentParamBase.attackType"/>
    public AttackType attackType { get; private set; }

    /// <inheritdoc cref="HurtFragmentParamBase.coefficient"/>
    public float coefficient { get; private set; }

    public override void Resolve()
    {
        attackType = (AttackType)GetInt(SkillParamKey.HURT_TYPE, 0, 0);
        coefficient = GetFloat(SkillParamKey.HURT_COEFFICIENT, 1, 0f);
    }

    public override string ToString() => $"12:{attackType}-{coefficient}";
}
