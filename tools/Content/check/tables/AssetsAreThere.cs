using System.Reflection;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>
/// The assets and panels that tables name are there. A table may run ahead of the other content: of what it names in one folder
/// all may still be missing, but once the first is there, so must be the others.
/// </summary>
internal sealed class AssetsAreThere : TableRule
{
    private const string Panels = "Prefabs/UI/UIPanel/";

    /// <summary>Where a list keeps the copies of its row when the game runs.</summary>
    private const string Rows = "/View/Content/Row/";

    internal override void Check(TableBook book)
    {
        Find(book, book.Cells.Where(cell => cell.Column.IsDefined(typeof(AssetPathAttribute))), "");
        TableBook.Cell[] panels = [.. book.Cells.Where(cell => cell.Column.Name == nameof(GuidePropInfo.panelName))];
        Find(book, panels, Panels);
        foreach (GuidePropInfo step in book.Rows<GuidePropInfo>().Where(step => book.Assets.Contains(Panels + step.panelName)))
        {
            if (Resources.Load<SceneObject>(Panels + step.panelName)!.FindChild(step.buttonPath.Replace(Rows, "/Row/")) == null)
            {
                book.Report(step, nameof(step.buttonPath), $"{step.panelName} has no '{step.buttonPath}'.");
            }
        }
    }

    private static void Find(TableBook book, IEnumerable<TableBook.Cell> cells, string folder)
    {
        foreach (var group in cells.Select(cell => (Cell: cell, Key: folder + cell.Values[0])).GroupBy(named => named.Key[..(named.Key.LastIndexOf('/') + 1)]))
        {
            if (group.Any(named => book.Assets.Contains(named.Key)))
            {
                foreach ((TableBook.Cell cell, string key) in group.Where(named => !book.Assets.Contains(named.Key)))
                {
                    cell.Report($"there is no asset '{key}'.");
                }
            }
        }
    }
}
