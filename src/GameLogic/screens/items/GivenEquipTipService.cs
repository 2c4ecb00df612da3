namespace GameLogic.Screens;

/// <summary>A tip about a piece of equipment that does not belong to the player. Its record comes with the payload.</summary>
public abstract class GivenEquipTipService<T> : PanelService<T> where T : EquipTipBasePanel, new()
{
    /// <summary>Goes on to the piece whose record begins at the store's cursor. A panel that is still loading shows its first piece.</summary>
    public void SetEquipInfo(VarStore varStore)
    {
        if (m_panel is { } panel && panel.IsShow())
        {
            panel.SetEquipInfo(varStore, false, false, 0, true);
        }
    }

    /// <summary>The same for a piece that is read already. It belongs to the tip.</summary>
    public void SetEquipInfo(Equip equip)
    {
        if (m_panel is { } panel && panel.IsShow())
        {
            panel.SetEquipInfo(equip, false, false, 0, true);
        }
        else
        {
            ObjectPoolEx<Equip>.Release(equip);
        }
    }
}

public class EquipTipOtherPanelService : GivenEquipTipService<EquipTipOtherPanel>
{
    protected override void Listen() => On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<EquipTipOtherPanelService>());
}

public class EquipTipUnknowrPanelService : GivenEquipTipService<EquipTipUnknowrPanel>
{
    protected override void Listen() => On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<EquipTipUnknowrPanelService>());
}
