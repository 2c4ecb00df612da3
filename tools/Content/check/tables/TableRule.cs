namespace Velmora.Content.Check;

/// <summary>Something that holds for the design tables together.</summary>
public abstract class TableRule : Rule
{
    public override void Check(Findings findings) => Check(new TableBook(findings));

    internal abstract void Check(TableBook book);
}
