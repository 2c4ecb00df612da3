namespace Velmora.BasicLib.Store;

public class DelegateVar : VarCell<DelegateVar, System.Delegate?>
{
    public override byte GetVarType() => VarType.VT_DELEGATE;

    public override void SetDelegate(System.Delegate? dValue) => m_value = dValue;

    public override object? GetDelegate() => m_value;
}
