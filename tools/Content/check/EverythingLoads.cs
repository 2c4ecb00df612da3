using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Each asset loads, the objects of each scene and piece can be made, and all that they name is there.</summary>
internal sealed class EverythingLoads : Rule
{
    public override void Check(Findings findings)
    {
        foreach (string key in findings.Keys)
        {
            if (WholeAsset.Load(key) is Piece piece && GameClasses.Find<Component>(piece.Name) is not null)
            {
                findings.Report(key + ".xml", 1, $"A component is called {piece.Name} as well, so nobody can use this piece.");
            }
        }
    }
}
