namespace Velmora.Content.Check;

/// <summary>Something that holds for the design tables together.</summary>
public abstract class TableRule : Rule
{
    public override void Check(Findings findings) => Check(findings.Tables);

    internal abstract void Check(TableBook book);
}
