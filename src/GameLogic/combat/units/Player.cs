/*
 * Adds the hero's own texts, sounds and gold message to a unit. Init must hand over a PlayerProp
 * before PropRefresh runs. The health and trigger handlers show their text first and then call the
 * base, which for health stores the value and raises the event. Destroy ends both the records and
 * the object.
 */
using GameLogic.Screens;

namespace GameLogic.Combat;

/// <summary>The hero.</summary>
public class Player : Frendly
{
    [RowOf(typeof(SoundInfo))] private const int LEVEL_UP_SOUND = 10006, HURT_SOUND = 10032, BLOCK_SOUND = 10114;

    /// <summary>Only hits that cost at least a tenth of his health have a sound: in a crowd he is hit all the time.</summary>
    private const int HEAVY = 10;

    private static readonly SoundOnce s_hurtSound = new(HURT_SOUND, 0.3f);
    private static readonly SoundOnce s_blockSound = new(BLOCK_SOUND, 0.1f);

    private PlayerProp? m_playerProp;

    public override void OnAwake()
    {
        base.OnAwake();
        SceneObject.Layer = GameLayerDefine.LAYER_PLAYER;
    }

    public override void Init(UnitProp prop, DynamicProp dynamicProp, UsedSkillGroup skillGroup)
    {
        // The same object as unitProp under its own type, which makes gold reachable; any other
        // type of record leaves null here.
        m_playerProp = prop as PlayerProp;
        base.Init(prop, dynamicProp, skillGroup);
    }

    /// <summary>Also tells the screens when the gold has changed.</summary>
    public override void PropRefresh(VarStore varStore)
    {
        // Must be read before the base call, which writes the new gold into this same record.
        long gold = m_playerProp!.gold;
        base.PropRefresh(varStore);
        if (m_playerProp.gold != gold)
        {
            API.GameEvent.Send(GameEventId.GOLD_REFRESH_FINISHED, VarStore.CreateVarStore().AddInt64(m_playerProp.gold));
        }
    }

    public override void OnPropReduceHpHandler(int type, bool isSkill, int reduceHp, int surplusHp)
    {
        ShowLoss<PlayerBeAttack>(type, reduceHp);
        // With a maximum of 200 the limit is 20: a hit of 20 tries to sound, one of 19 does not.
        if (reduceHp >= unitProp.maxHpValue / HEAVY)
        {
            s_hurtSound.Play();
        }
        base.OnPropReduceHpHandler(type, isSkill, reduceHp, surplusHp);
    }

    public override void OnPropRestoreHpHandler(int restoreHp, int totalHp)
    {
        ShowGain<PlayerBeAttack>(restoreHp);
        base.OnPropRestoreHpHandler(restoreHp, totalHp);
    }

    public override void OnPropInvincibleTriggerHandler(VarStore varStore)
    {
        ShowText<PlayerRestoreMp>("Invincible");
        base.OnPropInvincibleTriggerHandler(varStore);
    }

    public override void OnPropBlockDmgTriggerHandler(VarStore varStore)
    {
        ShowText<PlayerRestoreMp>("BlockDmg");
        s_blockSound.Play();
        base.OnPropBlockDmgTriggerHandler(varStore);
    }

    public override void OnPropUnDeadTriggerHandler(VarStore varStore)
    {
        ShowText<PlayerRestoreMp>("UnDead");
        base.OnPropUnDeadTriggerHandler(varStore);
    }

    public override void HitBack()
    {
        ShowText<PlayerRestoreMp>("HitBack");
        base.HitBack();
    }

    public void LevelUp()
    {
        // The beam is given his position once and is not attached to him here. Without a beam the
        // sound still plays.
        EffectWarp? beam = GetEffect("BeamUpYellow");
        if (beam != null)
        {
            beam.Transform.Position = Transform.Position;
        }
        API.Sound.PlayOneShot(LEVEL_UP_SOUND);
    }

    /// <summary>Back to life, with the records that he has.</summary>
    public void Resurrection()
    {
        // Leaves his health as it is; ResetHp is a call of its own.
        ClearAllBuffEffect();
        Revive();
    }

    public void ResetHp() => unitProp.ResetHp();

    /// <summary>Also destroys his object.</summary>
    public override void Destroy()
    {
        // Does nothing when the records are already gone, so they are not released twice.
        // Afterwards unitId is empty.
        ReleaseRecords<PlayerProp>();
        base.Destroy();
        Destroy(SceneObject);
    }
}
