using System.Reflection;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>The assets, panels and controls that tables name are there.</summary>
internal sealed class AssetsAreThere : TableRule
{
    private const string Panels = "Prefabs/UI/UIPanel/";

    /// <summary>Where a list keeps the copies of its row when the game runs.</summary>
    private const string Rows = "/View/Content/Row/";

    internal override void Check(TableBook book)
    {
        foreach (TableBook.Cell cell in book.Cells.Where(cell => cell.Column.IsDefined(typeof(AssetPathAttribute)) && !book.Assets.Contains($"{cell.Values[0]}")))
        {
            cell.Report($"there is no asset '{cell.Values[0]}'.");
        }
        foreach (GuidePropInfo step in book.Rows<GuidePropInfo>())
        {
            if (!book.Assets.Contains(Panels + step.panelName))
            {
                book.Report(step, nameof(step.panelName), $"there is no panel '{step.panelName}'.");
            }
            else if (Resources.Load<SceneObject>(Panels + step.panelName)!.FindChild(step.buttonPath.Replace(Rows, "/Row/")) == null)
            {
                book.Report(step, nameof(step.buttonPath), $"{step.panelName} has no '{step.buttonPath}'.");
            }
        }
    }
}
