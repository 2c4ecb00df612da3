using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class RollTests
{
    private const int Rolls = 1000;

    private readonly Random m_random = new(7);

    [Fact]
    public void Equipment_stays_within_its_row_and_has_as_many_attributes_as_the_weights_say()
    {
        using HeadlessHost host = Game();
        LibraryLog log = new();
        foreach (EquipmentInfo row in Rows<EquipmentSerializer, EquipmentInfo>("Equipment"))
        {
            string[] fixedOnes = [.. row.baseAttr.Split(';').Select(Name)];
            string[] ranges = [.. row.baseAttr.Split(';'), .. row.randAttr.Split(';')];
            List<int> counts = [];
            HashSet<int> firsts = [];
            for (int i = 0; i < Rolls; i++)
            {
                ProtoEquipAttrPackInfo package = ItemRolls.Attributes(row, m_random);
                Assert.Equal(fixedOnes, package.BaseProp.Select(attribute => attribute.Key));
                foreach (ProtoEquipDyProp attribute in package.BaseProp.Concat(package.DynamicProp))
                {
                    Assert.Contains($"{attribute.Key},{attribute.MinValue},{attribute.MaxValue}", ranges);
                    Assert.InRange(attribute.Value, attribute.MinValue, attribute.MaxValue);
                }
                counts.Add(package.DynamicProp.Count);
                firsts.Add(package.BaseProp[0].Value);
            }
            double weights = row.randCount.Sum(count => count.ItemVaule);
            Assert.All(row.randCount, count => Assert.Equal(count.ItemVaule / weights, counts.Count(drawn => drawn == count.ItemName) / (double)Rolls, tolerance: 0.07));
            ProtoEquipDyProp first = ItemRolls.Attributes(row, m_random).BaseProp[0];
            // Of a wide range the ends may not come up.
            if (first.MaxValue - first.MinValue < Rolls / 20)
            {
                Assert.Superset(new HashSet<int> { first.MinValue, first.MaxValue }, firsts);
            }
        }
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Modifiers_and_corrections_stay_within_their_rows()
    {
        using HeadlessHost host = Game();
        foreach (SkillBuffInfo row in Rows<SkillBuffSerializer, SkillBuffInfo>("SkillBuff"))
        {
            for (int i = 0; i < Rolls; i++)
            {
                ProtoBuffInfo roll = ItemRolls.Modifier(row, m_random);
                Assert.Equal((row.needMP.ItemName, row.castTime.ItemName, row.elementType.ItemName, row.coolDown.ItemName, row.extraEffect), (roll.NeedMPKey, roll.CastTimeKey, roll.ElementTypeKey, roll.CoolDownKey, roll.ExtraEffect));
                Assert.Equal(row.elementType.ItemVaule.Skip(2), roll.ElementTypeValues);
                Within(row.needMP.ItemVaule, roll.NeedMPVaule);
                Within(row.elementType.ItemVaule, roll.ElementTypeRatio);
                Within(row.coolDown.ItemVaule, roll.CoolDownVaule);
                Within(row.extraRatio, roll.ExtraEffectRatio);
                Within([.. row.castTime.ItemVaule.Select((bound, place) => bound - (float)place)], roll.CastTimeVaule);
            }
        }
        foreach (SkillCorrection correction in Rows<AssistSkillSerializer, AssistSkillInfo>("AssistSkill").SelectMany(row => row.skillValue.values))
        {
            for (int i = 0; i < Rolls; i++)
            {
                ProtoSkillCorrInfo roll = ItemRolls.Correction(correction, m_random);
                Assert.Equal((correction.key, correction.overlapType, correction.valueType, correction.strValue), (roll.Key, roll.OverlapType, roll.ValueType, roll.StrValue));
                Assert.Equal(correction.vecValue, new System.Numerics.Vector3(roll.X, roll.Y, roll.Z));
                Within([correction.minValue, correction.maxValue - (correction.valueType == (int)ValueTypes.INT ? 1 : 0)], roll.FloatValue);
            }
        }
    }

    [Theory]
    [InlineData("AtkAdd,10,20;HPAdd,100,100", "3:50", "CrtPct,1,1", "AtkAdd HPAdd + CrtPct CrtPct CrtPct")]
    [InlineData(";;AtkAdd,x,40000", "1:0;2:10", "CrtPct,1,1", "AtkAdd + CrtPct CrtPct")]
    [InlineData("AtkAdd,5", "1:0;2:0", "CrtPct,1,1", " + ")]
    [InlineData("AtkAdd,9,5", "3:1", "", "AtkAdd + ")]
    [InlineData("", "", "CrtPct,1,1", " + ")]
    public void Rows_with_gaps_give_what_they_have(string baseAttr, string counts, string randAttr, string expected)
    {
        using TableGame game = new(("Equipment", $"{TableGame.EquipColumns}\nE1,0,1,0,,\"{baseAttr}\",{counts},\"{randAttr}\",,,,,"));
        ProtoEquipAttrPackInfo package = ItemRolls.Attributes(API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo("E1")!, m_random);
        Assert.Equal(expected, string.Join(' ', package.BaseProp.Select(attribute => attribute.Key)) + " + " + string.Join(' ', package.DynamicProp.Select(attribute => attribute.Key)));
        Assert.Equal(counts == "" ? ["Error: EquipAttrPackInfo RandCount Length is less than 2 !"] : [], game.Log.Take());
    }

    [Theory]
    [InlineData("EWM021001N", ItemType.Equip)]
    [InlineData("PTablet", ItemType.Props)]
    [InlineData("SItem_FireBall", ItemType.MainSkill)]
    [InlineData("AItem_AstFarWind", ItemType.AssistSkill)]
    [InlineData("eWM", ItemType.None)]
    [InlineData("", ItemType.None)]
    public void The_first_letter_of_an_id_tells_the_kind_of_item(string id, ItemType type)
    {
        using HeadlessHost host = new();
        Assert.Equal((int)type, ItemUtils.GetItemType(id));
    }

    private static HeadlessHost Game()
    {
        HeadlessHost host = new();
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        return host;
    }

    private static TInfo[] Rows<TTable, TInfo>(string table) where TTable : Serializer where TInfo : class, new() =>
        new TableText(table, ((TextAsset)AssetSystem.Ins.LoadAsset("Config/Xml/" + table)!).Text).Rows<TInfo>();

    private static string Name(string attribute) => attribute.Split(',')[0];

    private static void Within(float[] range, float value)
    {
        float[] bounds = range.Length < 2 ? [0f, 0f] : range[..2];
        Assert.InRange(value, bounds[0], bounds[1]);
        Assert.Equal(MathUtils.Round(value, 2), value);
    }
}
