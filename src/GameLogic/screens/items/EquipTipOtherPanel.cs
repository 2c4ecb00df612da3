namespace GameLogic.Screens;

/// <summary>A piece of equipment of another player or of a shop.</summary>
public class EquipTipOtherPanel : EquipTipBasePanel
{
    public EquipTipOtherPanel() : base("EquipTipOtherPanel")
    {
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        SetEquipInfo(varStore, false, false, 0, true);
    }
}
