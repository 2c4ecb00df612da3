using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace GameLogic.Client;

/// <summary>
/// Applies to the client's units what the server inside the game has decided. The events for the screens are sent inside the same call,
/// so they know of a change before the next one comes.
/// </summary>
public partial class ClientManager : Singler<ClientManager>, ISingler
{
    private (NetEventId answer, NetEvent.OnEventDelegate handler)[] Handlers =>
    [
        (NetEventId.SERVER_CLIENT_SYSTEM_MESSAGE, OnRecivedSystemMsgHandler),
        (NetEventId.SERVER_CLIENT_CREATE_MONSTER, OnCreateMonsterHandler),
        (NetEventId.SERVER_CLIENT_PROP_CHANGE, OnReciveUnitPropChangeHandler),
        (NetEventId.SERVER_CLIENT_PROP_REDUCE_HP, OnPropReduceHpHandler),
        (NetEventId.SERVER_CLIENT_PROP_ADD_HP, OnPropAddHpHandler),
        (NetEventId.SERVER_CLIENT_DEAD, OnUnitDeadHandler),
        (NetEventId.SERVER_CLIENT_PROP_REDUCE_MP, OnPropReduceMpHandler),
        (NetEventId.SERVER_CLIENT_PROP_ADD_MP, OnPropAddMpHandler),
        (NetEventId.SERVER_CLIENT_USE_SKILL_INFO, OnUseSkillHandler),
        (NetEventId.SERVER_CLIENT_UN_USE_SKILL_INFO, OnUnUseSkillHandler),
        (NetEventId.SERVER_CLIENT_UPDATE_SKILL_COOLTIME_INFO, OnUpdateSkillCoolTimeHandler),
        (NetEventId.SERVER_CLIENT_SWAP_SKILL_INFO, OnSwapSkillInfoHandler),
        (NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE, OnUpdateUsedSkillInfoHandler),
        (NetEventId.SERVER_CLIENT_CREATE_PARTNER, OnCreatePartnerHandler),
        (NetEventId.SERVER_CLIENT_USED_SKILL_PROP_SINGLE_UPDATE, OnUpdateUsedSkillSingleHandler),
        (NetEventId.SERVER_CLIENT_PROP_LEVEL_UP, OnPropLevelUpHandler),
        (NetEventId.SERVER_CLIENT_CREATE_ROLE, OnReciveCreaterRoleHandler),
        (NetEventId.SERVER_CLIENT_NOTICE_BROADCAST, OnReciveNoticeBroadcastHandler),
        (NetEventId.SERVER_CLIENT_PLAYER_DEAD, OnUnitPlayerDeadHandler),
    ];

    public virtual void OnInit()
    {
    }

    /// <summary>Takes all answers from now on, whoever is logged in.</summary>
    public void Init()
    {
        foreach ((NetEventId answer, NetEvent.OnEventDelegate handler) in Handlers)
        {
            API.NetEvent.Add(answer, handler);
        }
    }

    public void Clear()
    {
        foreach ((NetEventId answer, NetEvent.OnEventDelegate handler) in Handlers)
        {
            API.NetEvent.Remove(answer, handler);
        }
    }

    /// <summary>The hero, partner or monster with this id, if he is still here.</summary>
    internal static bool TryGetUnit(string unitId, [NotNullWhen(true)] out DynamicUnit? unit)
    {
        unit = UnitManager.Ins.GetUnitById(unitId) as DynamicUnit;
        return unit != null;
    }

    private static bool TryGetUnitOrWarn(string unitId, [NotNullWhen(true)] out DynamicUnit? unit, [CallerMemberName] string handler = "")
    {
        if (TryGetUnit(unitId, out unit))
        {
            return true;
        }
        LogUtils.Warning("ClientManager::", handler, " not found unit. uniqueId = ", unitId);
        return false;
    }

    private void OnRecivedSystemMsgHandler(VarStore varStore) => API.CommonUI.ShowSystemError(varStore.GetInt());

    private void OnReciveNoticeBroadcastHandler(VarStore varStore)
    {
        string key = varStore.GetString();
        int color = varStore.GetInt();
        string[] arguments = new string[varStore.GetInt()];
        for (int i = 0; i < arguments.Length; i++)
        {
            // Some are players' names. Those that are keys of texts have nothing to escape.
            arguments[i] = RichText.Escape(varStore.GetString());
        }
        API.CommonUI.PlaySystemRunningLamp(API.Text.GetUIString(key, arguments), color);
    }
}
