using Xunit;

namespace Velmora.GameLogic.Tests;

public class RegistryTests
{
    private const string Props = "iD,propsID,useType,level,quality,sellPrice,icon,extra\n1,PBox,0,1,0,5,,";
    private const string Radius = "id,radiusType,radiusMax,radiusMin,radiusAngle,reference\n1,2,4,0,360,0";

    [Fact]
    public void Idle_tables_go_after_two_minutes_and_come_again_while_their_records_stay()
    {
        using TableGame game = new(("Props", Props), ("RadiusType", Radius));
        PropsSerializer props = API.Serializer.GetSerializer<PropsSerializer>()!;
        RadiusTypeSerializer radius = API.Serializer.GetSerializer<RadiusTypeSerializer>()!;
        PropsInfo box = props.GetPropsInfo("PBox")!;
        AssetsSerializer assets = API.Serializer.GetSerializer<AssetsSerializer>()!;
        game.Host.Run(100f);
        Assert.Same(props, API.Serializer.GetSerializer<PropsSerializer>());
        game.Host.Run(119f);
        Assert.True(props != null && radius == null);
        game.Host.Run(2f);
        Assert.True(props == null);
        Assert.Equal("PBox", box.propsID);
        PropsInfo again = API.Serializer.GetSerializer<PropsSerializer>()!.GetPropsInfo("PBox")!;
        Assert.NotSame(box, again);
        Assert.Same(assets, API.Serializer.GetSerializer<AssetsSerializer>());
    }

    [Fact]
    public void After_a_reset_all_tables_are_made_anew()
    {
        using TableGame game = new(("Props", Props));
        AssetsSerializer assets = API.Serializer.GetSerializer<AssetsSerializer>()!;
        PropsSerializer props = API.Serializer.GetSerializer<PropsSerializer>()!;
        API.Serializer.Reset();
        Assert.True(assets == null && props == null);
        Assert.Single(API.Serializer.GetSerializer<AssetsSerializer>()!.assets);
        props = API.Serializer.GetSerializer<PropsSerializer>()!;
        API.Serializer.Destroy();
        game.Host.Run(130f);
        Assert.NotNull(props.GetPropsInfo("PBox"));
    }

    [Fact]
    public void Whoever_loads_a_table_for_himself_keeps_it()
    {
        using TableGame game = new(("Props", Props));
        List<Serializer?> tables = [];
        for (int i = 0; i < 2; i++)
        {
            API.Serializer.GetSerializerAsync<PropsSerializer>((name, table, _) =>
            {
                Assert.Equal("Config/Xml/Props", name);
                tables.Add(table);
            });
        }
        API.Serializer.GetSerializerAsync("Config/Xml/Nothing", (_, table, _) => tables.Add(table));
        API.Serializer.GetSerializerAsync("", (_, table, _) => tables.Add(table));
        game.Host.Run(130f);
        Assert.Equal(3, tables.Count);
        Assert.Null(tables[2]);
        Assert.NotSame(tables[0], tables[1]);
        Assert.All(tables[..2], table => Assert.Equal(5, ((PropsSerializer)table!).GetPropsInfo("PBox")!.sellPrice));
    }

    [Fact]
    public void What_cannot_be_had_is_null()
    {
        using (HeadlessHost early = new())
        {
            Assert.Null(API.Serializer.GetSerializer<PropsSerializer>());
            bool isCalled = false;
            API.Serializer.GetSerializerAsync<PropsSerializer>((name, table, _) => isCalled = name == "GameLogic.Data.PropsSerializer" && table == null);
            Assert.True(isCalled);
        }
        using TableGame game = new(("Props", Props));
        PropsSerializer props = API.Serializer.GetSerializer<PropsSerializer>()!;
        Resources.Folder = Path.GetTempPath() + "nothing";
        Assert.Null(API.Serializer.GetSerializer(""));
        Assert.Null(API.Serializer.GetSerializer<SkillSerializer>());
        TableGame.Give("Skill", "id,skillID\n1,Skill_Late");
        Assert.NotNull(API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo("Skill_Late"));

        props.Destroy();
        game.Log.Take();
        Assert.Null(API.Serializer.GetSerializer<PropsSerializer>());
        API.Serializer.Load();
        string[] log = game.Log.Take();
        Assert.Equal("Error: Config/Xml/PropsHas Exist,But the Value is null ", log[0]);
        Assert.Equal(23, log.Count(line => line.StartsWith("Error: SerializerManager::Load has already been add type => ", StringComparison.Ordinal)));
    }
}
