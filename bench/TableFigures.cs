using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using GameLogic.Data;

namespace Velmora.Bench;

/// <summary>What it costs to load the design tables when they have grown large, and to look something up.</summary>
internal sealed partial class TableFigures : Figures
{
    private const int Rows = 10_000;
    private const int Lookups = 1_000_000;

    private int _sum;

    public override void Measure()
    {
        SerializerTypeAttribute[] tables = [.. AllocUtils.GetAttribute<SerializerTypeAttribute>(typeof(Serializer), typeof(Serializer).Assembly)];
        // Guides have bytes for numbers, so there can be no more of them.
        string[] texts = [.. tables.Select(table => Grow(Resources.Load<TextAsset>("Config/Xml/" + table.fileName)!.Text, table.type == typeof(GuideSerializer) ? byte.MaxValue : Rows))];
        using HeadlessHost host = new();
        for (int i = 0; i < tables.Length; i++)
        {
            Resources.Give("Config/Xml/" + tables[i].fileName, new TextAsset(texts[i]));
        }
        SerializerManager manager = SerializerManager.Ins;
        ResourceDefine.InitAllPath();
        manager.Load();
        Print($"{tables.Length} tables of 10,000 rows each", Median(5, () =>
        {
            manager.Reset();
            foreach (SerializerTypeAttribute table in tables)
            {
                manager.GetSerializer("Config/Xml/" + table.fileName);
            }
        }));

        Action lookUp = () =>
        {
            for (int i = 0; i < Lookups; i++)
            {
                _sum += manager.GetSerializer<BuffSerializer>()!.GetBuffInfo("Buff_Burn_4")!.buffIntensity;
            }
        };
        Print("looking up a row", Median(5, lookUp) * 1e6 / Lookups, "ns");
        long before = GC.GetAllocatedBytesForCurrentThread();
        lookUp();
        Print("bytes allocated by 1 million lookups", GC.GetAllocatedBytesForCurrentThread() - before, "bytes");
    }

    /// <summary>Repeats the rows of a table, and of the lists behind it. Their keys, which stand in the first two columns, become new ones.</summary>
    private static string Grow(string table, int count)
    {
        StringBuilder grown = new();
        foreach (string list in table.Split("\n["))
        {
            string[] lines = list.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            int titles = grown.Length == 0 ? 0 : 1;
            grown.Append(titles == 0 ? "" : "[" + lines[0] + "\n").Append(lines[titles]).Append('\n');
            string[][] rows = [.. lines.Skip(titles + 1).Select(line => Cell().Matches(line).Select(cell => cell.Value).ToArray())];
            // Where each line is a value of its own there is nothing to repeat.
            int wanted = lines[titles] == "name,value" ? rows.Length : rows.Length == 0 ? 0 : count;
            for (int i = 0; i < wanted; i++)
            {
                string number = (i + 1).ToString(CultureInfo.InvariantCulture);
                grown.AppendJoin(',', rows[i % rows.Length].Select((cell, column) => column > 1 || wanted == rows.Length ? cell : int.TryParse(cell, out _) ? number : $"{cell}_{number}")).Append('\n');
            }
        }
        return grown.ToString();
    }

    [GeneratedRegex("""(?<=^|,)("[^"]*"|[^,]*)(?=,|$)""")]
    private static partial Regex Cell();
}
