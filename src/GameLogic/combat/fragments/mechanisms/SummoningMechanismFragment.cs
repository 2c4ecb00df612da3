/*
 * Chooses a place for each partner, shows the effect there and sends the server one message per
 * partner. Execute does this in a single loop and succeeds without waiting for an answer, so its
 * result does not tell whether a partner was really made. The fragment keeps no state of its own
 * between calls.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Asks the server for partners, who appear near the attacker.</summary>
[FragmentType(FragmentType.Summoning, typeof(SummoningMechanismFragment))]
public class SummoningMechanismFragment : FragmentBase
{
    private const int RANGE = 10;

    public override State Execute()
    {
        DynamicUnit? attacker = m_globalParams?.attacker;
        if (attacker == null || m_fragParam is not SummoningMechanismFragmentParam param)
        {
            return State.Failed;
        }
        // Count 3 means three places and three messages; with 0 or less nothing is sent and the
        // fragment still succeeds.
        for (int i = 0; i < param.count; i++)
        {
            // One place serves both the effect and the message, so the partner is asked for where
            // the effect appears.
            Vector3 place = TileManager.Ins.GetRandomBirthPos(attacker.Transform.Position, RANGE);
            if (!FragmentUtils.IsNullOrEmpty(param.effectName))
            {
                attacker.PlayEffect(param.effectName, place, default);
            }
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_PARTNER, VarStore.CreateVarStore()
                .AddString(attacker.unitId).AddVector3(place).AddString(param.modelId)
                .AddInt(param.atkRatio).AddInt(param.defRatio).AddInt(param.hpRatio).AddFloat(param.lifeTimeRatio));
        }
        return State.Succeed;
    }
}

[FragmentType(FragmentType.Summoning, typeof(SummoningMechanismFragmentParam))]
public class SummoningMechanismFragmentParam : Params
{
    public string effectName { get; private set; } = "";

    public int count { get; private set; }

    /// <summary>A row of the table of partners.</summary>
    public string modelId { get; private set; } = "";

    // Percents of the hero's own numbers, added to what the partner takes over of them.
    public int atkRatio { get; private set; }

    public int defRatio { get; private set; }

    public int hpRatio { get; private set; }

    /// <summary>Multiplies the partner's time.</summary>
    public float lifeTimeRatio { get; private set; }

    public override void Resolve()
    {
        effectName = GetGlobalString(SkillParamKey.EFFECT_NAME);
        count = GetInt(SkillParamKey.SUMMONING_COUNT, 0, 0);
        modelId = GetString(SkillParamKey.SUMMONING_MODEL_ID, 1);
        atkRatio = GetInt(SkillParamKey.SUMMONING_MODEL_ATK_RATIO, 2, 0);
        defRatio = GetInt(SkillParamKey.SUMMONING_MODEL_DEF_RATIO, 3, 0);
        hpRatio = GetInt(SkillParamKey.SUMMONING_MODEL_HP_RATIO, 4, 0);
        // Defaults to 1, which leaves a multiplied time as it is, while the ratios above default
        // to 0 and add nothing.
        lifeTimeRatio = GetFloat(SkillParamKey.SUMMONING_MODEL_LIFETIME_RATIO, 5, 1f);
    }

    public override string ToString() => $"8:{effectName}-{count}-{modelId}-{atkRatio}-{defRatio}-{hpRatio}-{lifeTimeRatio}";
}
