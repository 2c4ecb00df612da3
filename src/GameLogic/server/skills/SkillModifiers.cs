using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>What an assist skill changes in the numbers of its main skill. Fixed once it is made.</summary>
public class ServerSkillAssistRandomBuff : ServerBuffInfoBase
{
    public ServerSkillAssistRandomBuff()
    {
    }

    public ServerSkillAssistRandomBuff(SkillBuffInfo buff) : base(buff)
    {
    }

    public ServerSkillAssistRandomBuff(ProtoBuffInfo record) : base(record)
    {
    }
}

/// <summary>What a worn piece of equipment changes in the numbers of all skills; drawn anew each time it is put on.</summary>
public class ServerSkillEquipBuff(SkillBuffInfo buff) : ServerBuffInfoBase(buff);

/// <summary>How much shorter the unit's own numbers make its cooldowns at the moment.</summary>
public class ServerDynamicPropSkillBuff(ServerProp serverProp) : ServerBuffInfoBase
{
    public override int coolDownKey => 3;

    public override float coolDownVaule => serverProp.cdRedPct / -100f;
}
