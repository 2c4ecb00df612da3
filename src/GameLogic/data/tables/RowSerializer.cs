namespace GameLogic.Data;

/// <summary>A table of records in the order in which they were written.</summary>
public abstract class RowSerializer<TInfo> : Serializer where TInfo : class, new()
{
    protected TInfo[] mArrays = [];

    public override void Destroy()
    {
        mArrays = [];
        base.Destroy();
    }

    internal override void Read(TableText text) => mArrays = text.Rows<TInfo>();
}
