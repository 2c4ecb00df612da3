using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// The hero is dead: when this screen closes, the level begins anew. Until then it says what would have helped him, if he has
/// it and does not use it.
/// </summary>
public class DeadPanelService : PanelService<DeadPanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(BaseIPanel.PANELEVENT_SHOW, static _ => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_EQUIP_INFO, null));
        On(NetEventId.SERVER_CLIENT_EQUIP_INFO, OnRecivedEquipDataHandler);
    }

    private void OnClickCloseHandler(VarStore varStore)
    {
        API.GameEvent.Send(GameEventId.RESET_LEVEL, null);
        API.UIService.Close<DeadPanelService>();
    }

    private void OnRecivedEquipDataHandler(VarStore varStore)
    {
        Dictionary<int, int> worn = [];
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            Equip equip = new();
            equip.ReadStore(varStore);
            worn[equip.equipType] = API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(equip.itemId)?.level ?? 0;
        }
        if (m_panel is { started: true } panel)
        {
            panel.SetAdvice(FindAdvice(worn));
        }
    }

    /// <summary>Equipment comes first: it helps most, and a bag that is full of it has no room for gifts.</summary>
    /// <param name="worn">The kinds of equipment that he wears, with the levels for which they are made.</param>
    private static string FindAdvice(Dictionary<int, int> worn)
    {
        Player? hero = UnitManager.Ins.player;
        if (hero == null || API.DataService.bagData is not { } bag)
        {
            return "";
        }
        if (HasBetterPiece(bag.GetEquipItem(), hero.unitProp.level, worn))
        {
            return API.Text.GetUIString("DeadPanel_Equip");
        }
        if (hero.unitProp is PlayerProp { passGateGift: > 0 })
        {
            return API.Text.GetUIString("DeadPanel_Gift");
        }
        return HasRoom(hero.skillGroup) && HasSpareSkill(bag.GetSkillItem()) ? API.Text.GetUIString("DeadPanel_Skill") : "";
    }

    private static bool HasBetterPiece(List<CItem> pieces, int level, Dictionary<int, int> worn)
    {
        EquipmentSerializer table = API.Serializer.GetSerializer<EquipmentSerializer>()!;
        return pieces.Exists(piece => table.GetEquipInfo(piece.itemId) is { } info && info.level <= level && info.level > worn.GetValueOrDefault(info.equipType));
    }

    private static bool HasRoom(UsedSkillGroup skills) =>
        skills.skillInfos.Take(ServerUsedSkillGroupStorage.NORMAL_ATTACK).Any(static slot => slot is not { skillId.Length: > 0 });

    private static bool HasSpareSkill(List<CItem> skills) => skills.Exists(skill => skill.itemType == ItemType.MainSkill
        && !skills.Exists(used => used.itemId == skill.itemId && used.locatType == LocatType.Use));
}
