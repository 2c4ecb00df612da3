namespace Velmora.Content.Check;

/// <summary>Finds what nothing uses. Only a whole game is looked at, one that has a scene to begin with; parts of one may wait for the rest.</summary>
public abstract class UsageRule : Rule
{
    public override void Check(Findings findings)
    {
        if (File.Exists(Path.Combine(findings.SourceFolder, "scenes", "Login.xml")))
        {
            Check(findings, findings.Mentions);
        }
    }

    internal abstract void Check(Findings findings, Mentions mentions);
}
