namespace GameLogic.Combat;

public class MonsterProp : UnitProp
{
    /// <summary>The room or wave to which it belongs.</summary>
    public int gateIndex { get; set; }

    public override void ReadVarStore(VarStore varStore)
    {
        base.ReadVarStore(varStore);
        configId = varStore.GetString();
        modelId = varStore.GetString();
        gateIndex = varStore.GetInt();
    }
}
