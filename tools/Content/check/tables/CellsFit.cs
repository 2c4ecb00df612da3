using System.ComponentModel.DataAnnotations;
using System.Reflection;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Each cell holds what the marks on its column say: a value that is allowed, or the key of a row that is there.</summary>
internal sealed class CellsFit : TableRule
{
    internal override void Check(TableBook book)
    {
        foreach (TableBook.Cell cell in book.Cells)
        {
            foreach (ValidationAttribute limit in cell.Column.GetCustomAttributes<ValidationAttribute>())
            {
                foreach (object? value in cell.Values.Where(value => !limit.IsValid(value)))
                {
                    cell.Report($"{value} is not allowed. {limit.FormatErrorMessage(cell.Column.Name)}");
                }
            }
            if (cell.Column.GetCustomAttribute<RowOfAttribute>() is { } other)
            {
                string table = other.Info.Name.Replace("Info", "");
                foreach (string key in cell.Values.Select(NameIn).Where(key => key is not ("" or "null" or "0") && !book.Has(other.Info, key)))
                {
                    cell.Report($"{table} has no row '{key}'.");
                }
            }
        }
    }

    private static string NameIn(object? value) => (value is SI_KeyValue weighted ? weighted.ItemName : value?.ToString()) ?? "";
}
