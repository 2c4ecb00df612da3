namespace Velmora.GameLogic.Tests;

/// <summary>A game without a window that has the tables which a test gives it, after its configuration step.</summary>
internal sealed class TableGame : IDisposable
{
    public TableGame(params (string Table, string Text)[] tables)
    {
        ResourceDefine.InitAllPath();
        Give("Assets", "iD,name,path\n1,Role,units/Role");
        Give("Equipment", $"{EquipColumns}\nE1,0,1,0,,,,,,,,,");
        Array.ForEach(tables, table => Give(table.Table, table.Text));
        API.Serializer.Load();
    }

    public const string EquipColumns = "id,equipType,level,quality,normalSkill,baseAttr,randCount,randAttr,extraBuff,skillBuff,legend,sellPrice,icon";

    public HeadlessHost Host { get; } = new();

    public LibraryLog Log { get; } = new();

    public static void Give(string table, string text) => Resources.Give("Config/Xml/" + table, new TextAsset(text));

    /// <summary>Gives a table that has only these columns filled.</summary>
    public static void Give<T>(string table, string columns, params string[] rows)
    {
        string[] others = [.. typeof(T).GetProperties().Where(static property => property.CanWrite).Select(static property => property.Name).Except(columns.Split(','))];
        string rest = new(',', others.Length);
        Give(table, $"{columns},{string.Join(',', others)}\n{string.Join('\n', rows.Select(row => row + rest))}");
    }

    public void Dispose() => Host.Dispose();
}
