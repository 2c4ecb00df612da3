/*
 * Reads the base record, then two ids; the cursor makes their order binding.
 */
namespace GameLogic.Combat;

public class PartnerProp : UnitProp
{
    public override void ReadVarStore(VarStore varStore)
    {
        base.ReadVarStore(varStore);
        configId = varStore.GetString();
        modelId = varStore.GetString();
    }
}
