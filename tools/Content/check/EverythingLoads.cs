using System.Reflection;
using System.Text.RegularExpressions;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.UI.Kit;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Each asset loads, the objects of each scene and piece can be made, and all that they name is there.</summary>
internal sealed partial class EverythingLoads : Rule
{
    public override void Check(Findings findings)
    {
        TableBook tables = findings.Tables;
        HashSet<string> texts = findings.KeysOf("UiString");
        Member.Given += FindRow;
        Member.Given += FindText;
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

        void FindText(MemberInfo member, ElementAttribute given)
        {
            bool isShown = member is PropertyInfo { Name: nameof(CText.Content) or nameof(CText.text) or nameof(NPC.npcName) } property && property.PropertyType == typeof(string);
            if (isShown && texts.Count > 0 && Key().IsMatch(given.Value) && !texts.Contains(given.Value))
            {
                given.Place.Report($"there is no text '{given.Value}'.");
            }
        }
    }

    /// <summary>Templates may also write a text itself, but no text looks like this.</summary>
    [GeneratedRegex(@"^\w+_\w+$")]
    private static partial Regex Key();
}
