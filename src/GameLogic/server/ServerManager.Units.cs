using System.Numerics;

namespace GameLogic.Server;

// Creates the units that the client asks for. The client shows a unit when the answer comes; there is none when it could not be created.
public partial class ServerManager
{
    [RowOf(typeof(BuffInfo))] private const string PARTNER_BUFF = "Buff_Partner";

    private void OnCreateMonsterHandler(VarStore varStore)
    {
        Vector3 position = varStore.GetVector3();
        int mapType = varStore.GetEnum();
        int gateLevel = varStore.GetInt();
        int gateIndex = varStore.GetInt();
        if (ServerUnitManager.Ins.CreateMonster(mapType, gateLevel, gateIndex, position) is { } monster)
        {
            SendMonster(monster, position, CreateSkills(monster, monster.monsterInfo.normalSkill));
        }
    }

    private void OnCreateBossHandler(VarStore varStore)
    {
        Vector3 position = varStore.GetVector3();
        varStore.GetEnum();
        int gateLevel = varStore.GetInt();
        int gateIndex = varStore.GetInt();
        if (ServerUnitManager.Ins.CreateMonster(varStore.GetString(), gateIndex, gateLevel, position) is not { } boss)
        {
            return;
        }
        ServerSkillLogic skillLogic = CreateSkills(boss, boss.monsterInfo.normalSkill);
        foreach (ServerUsedSkill? usedSkill in skillLogic.skillGroup.skillList)
        {
            if (usedSkill is not null)
            {
                skillLogic.AddCDSkill(usedSkill);
            }
        }
        SendMonster(boss, position, skillLogic);
    }

    private void OnCreatePartnerHandler(VarStore varStore)
    {
        string summoner = varStore.GetString();
        Vector3 position = varStore.GetVector3();
        string partnerId = varStore.GetString();
        int atkRatio = varStore.GetInt();
        int defRatio = varStore.GetInt();
        int hpRatio = varStore.GetInt();
        float timeRatio = varStore.GetFloat();
        if (ServerUnitManager.Ins.Get(summoner) is not ServerPlayerProp { dead: false } player || ServerUnitManager.Ins.CreatePartner(partnerId, position) is not { } partner)
        {
            return;
        }
        ServerSkillLogic skillLogic = CreateSkills(partner, partner.partnerInfo.normalSkill);
        if (API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo(PARTNER_BUFF) is { } info)
        {
            ServerPartnerBuff buff = ServerBuffFactory.Ins.GetPartnerBuff(player.uniqueId);
            buff.Init(new ServerStaticBuffIndo(info), new ServerPartnerAttrPackInfo(player, partner, atkRatio, defRatio, hpRatio));
            partner.AddBuff(buff);
        }
        partner.StartTimeLine(timeRatio);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CREATE_PARTNER, VarStore.CreateVarStore()
            .AddVector3(position)
            .AddStore(partner.ToStore())
            .AddStore(partner.dynamicProp.ToStore())
            .AddStore(skillLogic.skillGroup.ToStore()));
    }

    private void OnUpdateUnitInfoHandler(VarStore varStore) => ServerUnitManager.Ins.UpdateClientInfo(varStore);

    /// <summary>Does nothing: hits come with <see cref="NetEventId.CLIENT_SERVER_SKILL_HURT"/>.</summary>
    private void OnAttackHandler(VarStore varStore)
    {
    }

    /// <summary>Gives the unit a slot for each of its skills. One that is in no table leaves its slot empty.</summary>
    private static ServerSkillLogic CreateSkills(ServerProp unit, string[] skillItemIds)
    {
        ServerSkillLogic skillLogic = ServerSkillManager.Ins.CreateSkillLogic(unit, skillItemIds.Length);
        for (int i = 0; i < skillItemIds.Length; i++)
        {
            if (ServerItemManager.Ins.CreateHiddenSkillItem(skillItemIds[i]) is { } item)
            {
                skillLogic.AddSkill(item, i, 0f, out _);
            }
        }
        return skillLogic;
    }

    private static void SendMonster(ServerMonsterProp monster, Vector3 position, ServerSkillLogic skillLogic) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CREATE_MONSTER, VarStore.CreateVarStore()
            .AddVector3(position)
            .AddInt(monster.gateLevel)
            .AddStore(monster.ToStore())
            .AddStore(monster.dynamicProp.ToStore())
            .AddStore(skillLogic.skillGroup.ToStore()));
}
