namespace GameLogic.Combat;

/// <summary>A piece of equipment. It is read once each time it comes from its pool.</summary>
public class Equip : CItem
{
    /// <summary>One of <see cref="EquipType"/>.</summary>
    public int equipType { get; set; }

    public EquipAttrPackInfo baseAndRandomAttr { get; private set; } = new();

    public override void ReadStore(VarStore varStore)
    {
        base.ReadStore(varStore);
        equipType = varStore.GetEnum();
        baseAndRandomAttr.ReadStore(varStore);
    }

    public override void Recycle()
    {
        base.Recycle();
        baseAndRandomAttr.Clear();
    }
}
