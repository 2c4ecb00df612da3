/*
 * Adds to a unit what a monster shows and sounds like when it is hit, healed or killed. The health
 * handlers float the text first and then call the base, which stores the health and raises the
 * event. DeadEffect picks sound and burst by whether the monster is a boss.
 */
using System.Numerics;
using GameLogic.Burst;
using GameLogic.Screens;

namespace GameLogic.Combat;

public class Monster : DynamicUnit
{
    // Cubes fly away from a point so far below, and so fast.
    private const float BURST_DEPTH = 4f;
    private const float BURST_SPEED = 4f;

    [RowOf(typeof(SoundInfo))] private const int BURST_SOUND = 10116, BOSS_BURST_SOUND = 10117, CRITICAL_SOUND = 10113;

    /// <summary>
    /// Static, so all monsters share one clock: ten that burst at the same moment make one sound,
    /// not ten.
    /// </summary>
    private static readonly SoundOnce s_burstSound = new(BURST_SOUND, 0.05f);
    private static readonly SoundOnce s_criticalSound = new(CRITICAL_SOUND, 0.1f);

    /// <summary>Whether a hit has landed that its tree has not answered yet.</summary>
    public bool damageActive { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        SceneObject.Layer = GameLayerDefine.LAYER_MONSTER;
    }

    public override void OnPropReduceHpHandler(int type, bool isSkill, int reduceHp, int surplusHp)
    {
        if ((AtkType)type is AtkType.Crit or AtkType.CritDead)
        {
            s_criticalSound.Play();
        }
        if (isSkill)
        {
            ShowLoss<MonsterBeSkillAttack>(type, reduceHp);
        }
        else
        {
            ShowLoss<MonsterBeAttack>(type, reduceHp);
        }
        base.OnPropReduceHpHandler(type, isSkill, reduceHp, surplusHp);
    }

    public override void OnPropRestoreHpHandler(int restoreHp, int totalHp)
    {
        // A negative gain, say -5, is shown as a loss of 5.
        ShowGain<MonsterBeAttack>(restoreHp);
        base.OnPropRestoreHpHandler(restoreHp, totalHp);
    }

    /// <summary>Bursts into cubes, or shows the effect where the player has set a low quality.</summary>
    public override void DeadEffect(string effectName, Vector3 effectPos, Vector3 rotation, int deadHp)
    {
        // Needs the unit's records, so it must run before they are released. An id without an
        // entry fails the pattern and counts as an ordinary monster.
        bool isBoss = API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId(unitProp.configId) is { enemyType: not 0 };
        if (isBoss)
        {
            API.Sound.PlayOneShot(BOSS_BURST_SOUND);
        }
        else
        {
            s_burstSound.Play();
        }
        if (API.Setting.graphicQuality <= GameGraphicQuality.LOW_QUALITY)
        {
            base.DeadEffect(effectName, effectPos, rotation, deadHp);
            return;
        }
        ExplosionSerializer? serializer = GetComponent<ExplosionSerializer>();
        if (isBoss)
        {
            ExplosionManager.Ins.ExplosionBoss(serializer, Transform.Position, Transform.Euler, -Vector3.UnitY * BURST_DEPTH);
        }
        else
        {
            // An upright monster at (2, 0, 3) gives the point (2, -4, 3), which drives the cubes
            // upwards.
            ExplosionManager.Ins.Explosion(serializer, Transform.Position, Transform.Euler, Transform.Position - Transform.Up * BURST_DEPTH, BURST_SPEED);
        }
    }
}
