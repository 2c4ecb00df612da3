using System.Reflection;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Each asset loads, the objects of each scene and piece can be made, and all that they name is there.</summary>
internal sealed class EverythingLoads : Rule
{
    public override void Check(Findings findings)
    {
        TableBook tables = findings.Tables;
        Member.Given += FindRow;
        foreach (string key in findings.Keys)
        {
            if (WholeAsset.Load(key) is Piece piece && GameClasses.Find<Component>(piece.Name) is not null)
            {
                findings.Report(key + ".xml", 1, $"A component is called {piece.Name} as well, so nobody can use this piece.");
            }
        }

        void FindRow(MemberInfo member, ElementAttribute given)
        {
            if (member.GetCustomAttribute<RowOfAttribute>() is { } table && given.Value is not ("" or "0") && !tables.Has(table.Info, given.Value))
            {
                given.Place.Report($"{given.Name}: {table.Info.Name.Replace("Info", "")} has no row '{given.Value}'.");
            }
        }
    }
}
