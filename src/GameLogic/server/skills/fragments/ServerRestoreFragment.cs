/*
 * Reads whom a report names and gives that unit, or the friendly units in range of it, the buffs
 * of the present segment and the assist buffs. No damage is dealt here. SkillEffects draws
 * separately for each unit, so one may get a buff that another misses.
 */
namespace GameLogic.Server;

/// <summary>Gives the skill's buffs to one unit, or to all of its side in a range around it.</summary>
[ServerFragmentType(FragmentType.Restore, typeof(ServerRestoreFragment))]
public class ServerRestoreFragment : ServerFragmentBase
{
    public override void Execute(VarStore varStore)
    {
        // Here the target's id comes first in the store, before the radius type.
        ServerProp? target = ServerUnitManager.Ins.Get(varStore.GetString());
        int radiusType = varStore.GetInt();
        float coefficient = varStore.GetFloat();
        SkillEffects effects = new(m_skillData);
        if (API.Serializer.GetSerializer<RadiusTypeSerializer>()!.GetRangInfo(radiusType) is not { } info)
        {
            LogUtils.Warning("ServerHurtFragment::Execute failed , not found radiusType = ", radiusType.ToString());
        }
        else if (info.radiusType == (int)AttackType.POINT)
        {
            // The target may be null or recycled: the draw then does nothing.
            effects.AddTo(target);
        }
        else if (target is { isRecycle: false })
        {
            List<ServerProp> units = ListPool<ServerProp>.Get();
            ServerUnitManager.Ins.GetFriendly(target, RangeFactory.Ins.GetRange(info.radiusType, info, coefficient), units);
            foreach (ServerProp unit in units)
            {
                effects.AddTo(unit);
            }
            ListPool<ServerProp>.Release(units);
        }
        base.Execute(varStore);
    }
}
