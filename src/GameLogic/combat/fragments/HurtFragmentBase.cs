/*
 * Builds the hurt report from the fragment's parameters and the id of the unit hit, and hands it
 * to the segment's GlobalParams. Resolve fills the parameters; SendHurtMessage fetches them
 * through m_fragParam for each hit.
 */
namespace GameLogic.Combat;

public abstract class HurtFragmentBase : FragmentBase, ISetPrevStoreData
{
    /// <summary>
    /// Ignores the hit. A subclass that needs the target overrides this, since Execute is not given
    /// it.
    /// </summary>
    public virtual void SetPrevStoreData(VarStore store)
    {
    }

    protected void SendHurtMessage(int hurtType, string targetId)
    {
        // Also true after Recycle, which clears m_globalParams; the hit is then dropped with a
        // warning.
        if (m_globalParams?.skillInfo is null)
        {
            LogUtils.Warning("HurtFragmentBase::SendHurtMessage m_globalParams.skillInfo is null !");
            return;
        }
        // Subclasses need parameters derived from HurtFragmentParamBase: others fail in this cast,
        // missing ones at the first read below.
        HurtFragmentParamBase param = (HurtFragmentParamBase)m_fragParam!;
        m_globalParams.SendHurt(VarStore.CreateVarStore()
            .AddInt(hurtType).AddInt((int)param.attackType).AddFloat(param.coefficient).AddBool(param.beDamage).AddBool(param.isBeakBack)
            .AddFloat(param.beatBackDis).AddFloat(param.beakBackSpeed).AddBool(param.isChangeColor).AddString(targetId));
    }
}

public abstract class HurtFragmentParamBase : Params
{
    /// <summary>The id of a row of RadiusType. Despite its type it is no <see cref="AttackType"/>.</summary>
    public AttackType attackType { get; private set; }

    /// <summary>Multiplies the lengths of the area.</summary>
    public float coefficient { get; private set; }

    public bool beDamage { get; private set; }

    /// <summary>Whether the blow throws back.</summary>
    public bool isBeakBack { get; private set; }

    public float beatBackDis { get; private set; }

    public float beakBackSpeed { get; private set; }

    /// <summary>Whether the figure of whoever is hit flashes.</summary>
    public bool isChangeColor { get; private set; }

    public override void Resolve()
    {
        // The numbers 0 to 6 match the order in which HurtFragmentParam.ToString writes the values
        // behind its "1:".
        attackType = (AttackType)GetInt(SkillParamKey.HURT_TYPE, 0, 0);
        coefficient = GetFloat(SkillParamKey.HURT_COEFFICIENT, 1, 0f);
        beDamage = GetBool(SkillParamKey.HURT_DAMAGE, 2, false);
        isBeakBack = GetBool(SkillParamKey.HURT_BEAT_BACK, 3, false);
        beatBackDis = GetFloat(SkillParamKey.HURT_BEAT_BACK_DISTANCE, 4, 0f);
        beakBackSpeed = GetFloat(SkillParamKey.HURT_BEAT_BACK_SPEED, 5, 0f);
        isChangeColor = GetBool(SkillParamKey.HURT_COLOR, 6, false);
    }
}
