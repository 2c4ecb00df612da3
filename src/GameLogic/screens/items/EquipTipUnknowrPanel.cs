namespace GameLogic.Screens;

/// <summary>A piece of equipment that may be found. Its values are not drawn yet, so the tip shows their ranges.</summary>
public class EquipTipUnknowrPanel : EquipTipBasePanel
{
    public EquipTipUnknowrPanel() : base("EquipTipUnknowrPanel")
    {
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        SetEquipInfo(varStore, false, false, 0, true);
    }

    protected override (string Text, Color Color) WriteBase(EquipAttrPackInfo.EquipDyProp attribute) =>
        (API.Text.GetUIString(attribute.key + "_Name", [$"({attribute.minValue}-{attribute.maxValue})"]), Color.White);

    protected override (string Text, Color Color) WriteAffix(EquipAttrPackInfo.EquipDyProp attribute)
    {
        int sign = attribute.minValue >= 1 ? 1 : -1;
        return (WriteAffix(attribute.key, attribute.minValue, $"({sign * attribute.minValue}-{sign * attribute.maxValue})"), GameDefine.EQUIP_DEFAULT_COLOR);
    }
}
