using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class TableTests
{
    private const string Monsters = "iD,enemyID,enemyName,enemyType,activeType,level,normalSkill,baseHP,baseAtk,baseAtkSpd,baseDef,baseHit,baseEvd,baseSpd,baseCrt,baseCrtDmg,extraBuff,atkRadius,radiusType,sight,model,gold,exp,dropNum,dropPackage";

    [Fact]
    public void The_games_own_tables_are_all_there_and_have_what_the_game_asks_for()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        Serializer?[] tables = [.. AllocUtils.GetAttribute<SerializerTypeAttribute>(typeof(Serializer), typeof(Serializer).Assembly).Select(table => API.Serializer.GetSerializer("Config/Xml/" + table.fileName))];
        Assert.Equal(23, tables.Length);
        Assert.All(tables, Assert.NotNull);

        ConfigManager.Ins.Load();
        host.Step();
        GameConfig config = API.Config!;
        SkillItemSerializer items = API.Serializer.GetSerializer<SkillItemSerializer>()!;
        SkillInfo fire = API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(items.GetSkillItem(config.guideSkill)!.skillID)!;
        Assert.Equal((fire.hitTime.Length, 5), (fire.skillValue.Length, fire.elementType.Length));
        SkillitemInfo assist = items.GetSkillItem(config.guideAst)!;
        Assert.Contains(API.Serializer.GetSerializer<AssistSkillSerializer>()!.GetAssistSkill(assist.skillID)!.effectTag, fire.skillTag);
        Assert.NotNull(API.Serializer.GetSerializer<SkillBuffSerializer>()!.GetSkillBuff(assist.skillBuff));
        Assert.Equal(150, config.bagItemMax);
        Assert.True(config.drop_Curve!.Evaluate(0.5f) > 0.5f);
        Assert.Equal("units/Role", API.Asset.GetPath(API.Serializer.GetSerializer<HeroSerializer>()!.GetHeroInfo(1).model));
        Assert.Equal([0, 1, 2, 3], API.Serializer.GetSerializer<GuideSerializer>()!.GetGuideInfo(2)!.Arrays.Select(step => (int)step.iD));
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Tables_are_read_as_spreadsheets_write_them()
    {
        using TableGame game = new(("Dialogue", "iD,type\r\n1,6\r\n2,6\r\n,\r\n\r\n[lines]\r\ndialogue,id,name,model,direction,modelPos,modelAngle,content\r\n2,1,Chief,,TRUE,,\"0,180,0\",\"Say \"\"no\"\", then go\"\r\n2,2,#NAME,,0,\"1,2\",,x\r\n"));
        DialogueSerializer table = API.Serializer.GetSerializer<DialogueSerializer>()!;
        Assert.Empty(table.GetDialogueInfo(1)!.Arrays);
        NodeInfo[] lines = table.GetDialogueInfo(2)!.Arrays;
        Assert.Equal(("Say \"no\", then go", true, new Vector3(0, 180, 0)), (lines[0].content, lines[0].direction, lines[0].modelAngle));
        Assert.Equal(("#NAME", false, new Vector2(1, 2)), (lines[1].name, lines[1].direction, lines[1].modelPos));
        Assert.Equal([1, 2], Enumerable.Range(0, 50).Select(_ => table.GetRandomDialogueInfo(6)!.iD).Distinct().Order());
        Assert.Null(table.GetRandomDialogueInfo(7));
        Assert.Null(table.GetDialogueInfo(3));
        Assert.Empty(game.Log.Take());
    }

    [Fact]
    public void What_is_wrong_in_a_table_is_told_with_its_place_and_the_rest_holds()
    {
        using TableGame game = new(
            ("Sound", "id,clip,loop,volume,volume,priority,Pitch,type\n1,a,maybe,\"0,5\",1,40000,2,300\n1,b,1,0.5,1,7,2,3\n3,c,1,0.5"),
            ("DropPackage", "iD,packageID,packageType,dropList\n1,Drop,x,EHM:5;Cap;EGM:b"));
        Assert.Equal("Drop: 0, EHM 5,  0, EGM 0", API.Serializer.GetSerializer<DropPackageSerializer>()!.GetPackInfo("Drop") is { } drop ? $"{drop.packageID}: {drop.packageType}, {string.Join(", ", drop.dropList.Select(item => $"{item.ItemName} {item.ItemVaule}"))}" : "");
        SoundSerializer sounds = API.Serializer.GetSerializer<SoundSerializer>()!;
        Assert.Equal(("a", false, 0f, 0, 0), (sounds.GetClip(1), sounds.GetLoop(1), sounds.GetVolume(1), sounds.GetPriority(1), sounds.GetType(1)));
        Assert.Equal(("c", true, 0.5f), (sounds.GetClip(3), sounds.GetLoop(3), sounds.GetVolume(3)));
        Assert.Equal((42, "", 0f, false), (sounds.GetID(42), sounds.GetClip(42), sounds.GetVolume(42), sounds.GetSoundInfo(42, out _)));
        Assert.Equal(
            [
                "Error: Config/Xml/DropPackage.csv(2): packageType: 'x' should be a whole number.",
                "Error: Config/Xml/DropPackage.csv(2): dropList: 'EHM:5;Cap;EGM:b' should be a name and a whole number like Beetle:10, or several with ; between them.",
                "Error: Config/Xml/Sound.csv(1): there is no column 'volume', or it stands here twice.",
                "Error: Config/Xml/Sound.csv(1): there is no column 'Pitch', or it stands here twice.",
                "Error: Config/Xml/Sound.csv(1): these columns are missing: pitch, minDistance, maxDistance, mute, spread, panLevel.",
                "Error: Config/Xml/Sound.csv(2): loop: 'maybe' should be true or false.",
                "Error: Config/Xml/Sound.csv(2): volume: '0,5' should be a number like 0.5.",
                "Error: Config/Xml/Sound.csv(2): priority: '40000' should be a whole number up to 32767.",
                "Error: Config/Xml/Sound.csv(2): type: '300' should be a whole number from 0 to 255.",
                "Error: Config/Xml/Sound.csv(3): there is a row '1' already; only the first one counts.",
                "Error: Config/Xml/Sound.csv(4): the row has 4 cells and not 8.",
            ],
            game.Log.Take());
    }

    [Fact]
    public void Some_lookups_have_an_answer_for_every_question()
    {
        using TableGame game = new(
            ("Hero", "id,level\n1,1\n3,3\n2,2"),
            ("GameLevelConfig", "iD,levelID,mapType\n1,2,1\n2,5,1\n3,3,1\n4,1,2"));
        HeroSerializer heroes = API.Serializer.GetSerializer<HeroSerializer>()!;
        Assert.Equal([1, 3, 2, 2], ((int[])[1, 3, 0, 60]).Select(level => heroes.GetHeroInfo(level).level));
        GameLevelConfigSerializer levels = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!;
        game.Log.Take();
        Assert.Equal([5, 3, 1], (((int, int)[])[(1, 7), (1, 3), (2, 1)]).Select(level => levels.GetLevelInfo(level.Item1, level.Item2)!.levelID));
        Assert.Null(levels.GetMatchLevelInfo(1, 7));
        Assert.Equal([2, 5, 3], levels.GetTypeLevelInfos(1)!.Keys);
        Assert.Empty(game.Log.Take());
        Assert.Null(levels.GetLevelInfo(6, 1));
        Assert.Null(levels.GetTypeLevelInfos(9));
        Assert.Equal(
            [
                "Warning: GameLevelConfigSerializer::GetLevelInfo not found , mapType = ManualScene",
                "Warning: GameLevelConfigSerializer::GetLevelInfo not found , mapType = ManualScene",
                "Warning: GameLevelConfigSerializer::GetTypeLevelInfos not found , mapType = 9",
            ],
            game.Log.Take());
    }

    [Fact]
    public void Keys_are_exact_and_some_tables_say_what_they_miss()
    {
        using TableGame game = new(("Monster", $"{Monsters}\n1,Beetle,,,,,A;B,,,,,,,,,,,,,,,,,,"), ("Buff", "id,buffID\n1,Buff_Partner"));
        game.Log.Take();
        Assert.Equal(["A", "B"], API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId("Beetle")!.normalSkill);
        Assert.Null(API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId("beetle"));
        Assert.Null(API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(""));
        Assert.Equal("E1", API.Serializer.GetSerializer<EquipmentSerializer>()!.GetRandomId());
        Assert.Equal(
            ["Warning: MonsterSerializer::GetMonsterInfoByEnemyId not found , enemyId = beetle", "Warning: EquipmentSerializer::GetEquipInfo not found ,equipId = "],
            game.Log.Take());
        BuffSerializer buffs = API.Serializer.GetSerializer<BuffSerializer>()!;
        game.Log.Take();
        Assert.Null(buffs.GetBuffInfo("buff_partner"));
        Assert.Empty(game.Log.Take());
    }

    [Fact]
    public void Shops_sort_their_offers()
    {
        using TableGame game = new(
            ("EquipStore", "iD,equipID,classify,price\n1,E1,-1,5\n2,E1;E2,1,9\n3,E2,0,5\n4,E3,2,9"),
            ("SItemStore", "name,value\nmainClassify,3;1\nassistClassify,11\n[assist]\nid,skillItemID,classify,price\n101,A,11,9\n[main]\nid,skillItemID,classify,price\n1,S,1,5\n2,T,3,5\n"));
        EquipStoreSerializer equips = API.Serializer.GetSerializer<EquipStoreSerializer>()!;
        Assert.Equal(("1 3", "2 4"), (string.Join(' ', equips.GetSingleStoreInfo().Select(offer => offer.iD)), string.Join(' ', equips.GetSuitStoreInfo().Select(offer => offer.iD))));
        SItemStoreSerializer skills = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        Assert.Equal(("S T", "A"), (string.Join(' ', skills.GetMainStoreInfos().Select(offer => offer.skillItemID)), Assert.Single(skills.GetAssistStoreInfos()).skillItemID));
        Assert.Equal([3, 1, 11], skills.GetMainClassify().Concat(skills.GetAssistClassify()));
        Assert.Empty(game.Log.Take());
    }

    [Fact]
    public void A_lookup_allocates_nothing()
    {
        using TableGame game = new(("RadiusType", "id,radiusType\n1,2"));
        long LookUp()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 1000; i++)
            {
                Assert.True(API.Serializer.GetSerializer<RadiusTypeSerializer>()!.GetRangInfo(1) is not null);
                Assert.True(API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo("E1") is not null);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        LookUp();
        Assert.Equal(0, LookUp());
    }
}
