using Velmora.Content.Check;

namespace Velmora.Content.Tests;

public class TableCheckTests
{
    [Fact]
    public void All_tables_are_compared_in_one_run()
    {
        using Workshop shop = new();
        shop.Write("tables/Assets.csv", "iD,name,path\n1,Role,units/Role\n2,Beetle,units/Beetle\n3,Scarab,effects/Scarab\n4,BeetleIcon,Textures/Beetle");
        shop.Write("units/Role.xml", "<Object/>");
        shop.Write("tables/RadiusType.csv", "id,radiusType,radiusMax,radiusMin,radiusAngle,reference,colour\n1,4,3,0,400,0,red\n2,1,wide,0,90,0,");
        shop.Write("tables/SkillItem.csv", "iD,itemID,itemType,skillID,skillBuff,sellPrice,icon\n1,SItem_A,1,Skill_A,,-5,Beetle\n2,AItem_B,2,AstB,SBuff,5,Bettle\n2,AItem_B,0,Skill_A,,5,");
        shop.Write("tables/DropPackage.csv", "iD,packageID,packageType,dropList\n1,Drop,1,SItem_A:5;XItem:3");
        shop.Write("tables/Dialogue.csv", "iD,type\n1,1001\n2,6\n3,7\n4,8\n5,9");
        shop.Write("tables/Dialogue.lines.csv", "dialogue,id,name,model,direction,modelPos,modelAngle,content\n1,1,#NAME,Role,true,,,Talk_1\n\n9,1,Chief,Role,true,,,Talk_2");
        shop.Write("tables/Guide.steps.csv", "guide,iD\n1,0");
        shop.Write("tables/Potions.csv", "id\n1");
        shop.Write("texts/English/TaskString.txt", "Talk_1=Hello\r\nChief=The chief\r\n");
        shop.Build();
        Assert.Equal(
            [
                "content/tables/Assets.csv(1): the game needs a row for Drop_Acc: DropItem.s_itemTypeEffects.",
                "content/tables/Assets.csv(3): path: there is no asset 'units/Beetle'.",
                "content/tables/Assets.csv(4): path: there is no asset 'effects/Scarab'.",
                "content/tables/Assets.csv(5): path: there is no asset 'Textures/Beetle'.",
                "content/tables/Dialogue.lines.csv(4): content: there is no text 'Talk_2'.",
                "content/tables/Dialogue.lines.csv(4): dialogue: Dialogue has no row '9'.",
                "content/tables/DropPackage.csv(2): dropList: there is no item 'XItem'.",
                "content/tables/Guide.csv(1): the game needs this table.",
                "content/tables/Potions.csv(1): the game knows no such table.",
                "content/tables/RadiusType.csv(1): there is no column 'colour', or it stands here twice.",
                "content/tables/RadiusType.csv(2): radiusAngle: 400 is not allowed. The field radiusAngle must be between 0 and 360.",
                "content/tables/RadiusType.csv(2): radiusType: 4 is not allowed. The field radiusType must be between 0 and 3.",
                "content/tables/RadiusType.csv(3): radiusMax: 'wide' should be a number like 0.5.",
                "content/tables/SkillItem.csv(2): sellPrice: -5 is not allowed. The field sellPrice must be between 0 and 2147483647.",
                "content/tables/SkillItem.csv(2): skillID: there is no Skill 'Skill_A'.",
                "content/tables/SkillItem.csv(3): icon: Assets has no row 'Bettle'.",
                "content/tables/SkillItem.csv(3): skillBuff: SkillBuff has no row 'SBuff'.",
                "content/tables/SkillItem.csv(3): skillID: there is no AssistSkill 'AstB'.",
                "content/tables/SkillItem.csv(4): skillID: there is no Skill 'Skill_A'.",
                "content/tables/SkillItem.csv(4): there is a row 'AItem_B' already; only the first one counts.",
            ],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs") || mistake.Contains("Drop_Acc") || mistake.Contains("Guide")));
    }

    [Theory]
    [InlineData("10:attack,1:2-1", "0.1", "1", "1;0;0;0;0", "skillValue: '1:2-1' hurts nobody, for nothing in front of it finds a target.")]
    [InlineData("9:0.3,1:7-1", "0.1", "1", "1;0;0;0;0", "skillValue: '1:7-1' names no RadiusType: '7'.")]
    [InlineData("9:0.3,1:2-1;5:1", "0.5;0.1", "1;1", "1;0;0;0;0", "hitTime: a segment begins before the one in front of it.", "skillValue: there is no fragment type 5.")]
    [InlineData("9:0.3,1:2-1;8:1-Fox", "0.5", "1;1", "1", "elementType: there are 1 shares, not 5.", "hitTime: there are 1 values for 2 segments.", "skillValue: '8:1-Fox' names no Partner: 'Fox'.")]
    [InlineData("10:attack,9:0.3,1:2-1;0:whirl,9:0.3,1:2-1", "0.1;0.5", "1;1", "1;0;0;0;0", "skillValue: '0:whirl' does not turn to the target, and '1:2-1' hits only what is in front.")]
    [InlineData("9:0.3,1:2-1;12:2-1", "0.1;0.5", "1;1", "1;0;0;0;0")]
    public void Skills_that_cannot_work_are_found(string segments, string times, string intensities, string elements, params string[] mistakes)
    {
        using Workshop shop = new();
        shop.Write("tables/RadiusType.csv", "id,radiusType,radiusMax,radiusMin,radiusAngle,reference\n2,1,3,0,90,0");
        shop.Write("tables/Skill.csv", $"id,skillID,skillType,targetType,skillValue,skillTag,castTime,needMP,hitTime,hitEffect,elementType,skillIntensity,effAddRatio,addEffect,coolDown,iconName\n1,Skill,4,1,\"{segments}\",1,90,0,{times},,{elements},{intensities},0,,1,");
        shop.Build();
        Assert.Equal(mistakes.Select(mistake => $"content/tables/Skill.csv(2): {mistake}"), ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs")));
    }

    [Fact]
    public void Regions_without_a_look_are_found()
    {
        using Workshop shop = new();
        shop.Write("scenes/Map.xml", """<Scene><LevelLook name="Dusk" boss="Cobra"/><LevelLook name="Night" levels="1;7"/></Scene>""");
        shop.Write("tables/GameLevelConfig.csv", "levelID,mapType,bossConfigID\n1,1,Cobra_1\n2,1,\n3,1,Roc_1");
        shop.Build();
        Assert.Equal(
            ["content/scenes/Map.xml: There is no level 7 that could look different.", "content/tables/GameLevelConfig.csv(4): bossConfigID: no look in scenes/Map.xml is for the region of Roc_1."],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(static mistake => mistake.Contains("look")));
    }

    [Fact]
    public void Corrections_name_parameters_that_there_are()
    {
        using Workshop shop = new();
        shop.Write("tables/Skill.csv", "id,skillID,skillType,targetType,skillValue,skillTag,castTime,needMP,hitTime,hitEffect,elementType,skillIntensity,effAddRatio,addEffect,coolDown,iconName\n1,Skill,4,1,10:attack,1,90,0,0.1,,1;0;0;0;0,1,0,,1,");
        shop.Write("tables/AssistSkill.csv", "iD,skillID,effectTag,skillTag,updateType,replaceTypes,replaceValue,skillValue\n1,Far,1,,0,,,\"0,MECHANISM_SPEED:3,0.2?0.5;0,MECHANISM_SPED:3,0.2?0.5\"");
        shop.Build();
        Assert.Equal(["content/tables/AssistSkill.csv(2): skillValue: fragments have no parameter 'MECHANISM_SPED'."], ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs")));
    }

    [Fact]
    public void Buffs_that_would_pile_up_beside_others_are_found()
    {
        using Workshop shop = new();
        shop.Write("tables/Buff.csv", "id,buffID,buffTypeID,buffIntensity,buffType,isUnique,classifyUnique,extraAtrPkg,controlType,triggerEffectPkg,lifeTime,clearable,buffEffect,iconName\n"
            + "1,Burn,11,3,2,1,0,,0,,6,1,,\n2,Blaze,11,4,2,1,1,,0,,6,1,,\n3,Alone,12,1,0,1,0,,0,,0,0,,");
        shop.Build();
        Assert.Equal(
            ["content/tables/Buff.csv(2): classifyUnique: others have buffTypeID 11 as well, and beside them Burn would pile up."],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => mistake.Contains("Unique")));
    }

    [Fact]
    public void Effects_that_somebody_gives_back_serve_nothing_else()
    {
        using Workshop shop = new();
        shop.Write("tables/Assets.csv", "iD,name,path\n1,Ball,effects/Any\n2,Ice,effects/Any\n3,Ray,effects/Any");
        shop.Write("effects/Any.xml", "<Object/>");
        shop.Write("tables/Skill.csv", "id,skillID,skillType,targetType,skillValue,skillTag,castTime,needMP,hitTime,hitEffect,elementType,skillIntensity,effAddRatio,addEffect,coolDown,iconName\n"
            + "1,Throw,4,1,\"11:Ball,2:9\",1;2,90,0,0.1,,1;0;0;0;0,1,0,,1,\n2,Beam,4,1,\"11:Ray,9:1\",2,90,0,0.1,Ball,1;0;0;0;0,1,0,,1,");
        shop.Write("tables/AssistSkill.csv", "iD,skillID,effectTag,skillTag,updateType,replaceTypes,replaceValue,skillValue\n1,Cold,2,,0,,,\"1,EFFECT_NAME:5,Ice\"");
        shop.Build();
        Assert.Equal(
            ["content/tables/Skill.csv(3): skillValue: 'Ball' is a shot or shows a buff as well, so here it would never end.", "content/tables/Skill.csv(3): skillValue: 'Ice' is a shot or shows a buff as well, so here it would never end."],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs")));
    }

    [Fact]
    public void Maps_without_room_for_their_walk_are_found()
    {
        using Workshop shop = new();
        shop.Write(
            "tables/GameLevelConfig.csv",
            """
            iD,levelID,mapType,mapParams,mapSize,monsterBirth,enemyLv,mapAffix,affixWeight,enemyConfigID,totalWeight,bossLv,bossConfigID,extraAtrPkg,rewardBuffList,rewardList,dropListShow,offlineGold,offlineExp
            1,1,1,4;8;1;1;2,54;60;6;6,,1,,0,,0,0,,,,,,0,0
            2,2,1,4;8;1;3;2,54;60;6;6,,1,,0,,0,0,,,,,,0,0
            3,3,1,1;8;1;1;2,54;60;6;6,,1,,0,,0,0,,,,,,0,0
            4,11,2,,,,1,,0,,0,0,,,,,,0,0
            5,12,2,,140;140;6;6,,1,,0,,0,0,,,,,,0,0
            6,13,2,,150;140;6;6,,1,,0,,0,0,,,,,,0,0
            """);
        shop.Build();
        Assert.Equal(
            [
                "content/tables/GameLevelConfig.csv(3): mapParams: the walk may go 27 squares far, and the map ends after 27.",
                "content/tables/GameLevelConfig.csv(4): mapParams: a walk needs two rooms, where it begins and where it ends.",
                "content/tables/GameLevelConfig.csv(7): mapSize: level 11 of the same kind has another size.",
            ],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs")));
    }

    [Fact]
    public void Players_get_what_they_are_promised_and_numbers_name_one_thing()
    {
        using Workshop shop = new();
        shop.Write("tables/Props.csv", "iD,propsID,useType,level,quality,sellPrice,icon,extra\n1,PClay,0,1,0,5,,Casket\n2,PGold,0,1,0,5,,");
        shop.Write("tables/DropPackage.csv", "iD,packageID,packageType,dropList\n1,Rare,1,PClay:1000\n2,Often,1,PClay:600;PGold:401\n3,Always,2,PGold:4000");
        shop.Write("tables/SItemStore.csv", "name,value\nmainClassify,1\nassistClassify,1");
        shop.Write("tables/SItemStore.main.csv", "id,skillItemID,classify,price\n1,,1,5\n2,,1,5");
        shop.Write("tables/SItemStore.assist.csv", "id,skillItemID,classify,price\n2,,1,5\n3,,1,5");
        shop.Write("tables/GameLevelConfig.csv", """
            iD,levelID,mapType,mapParams,mapSize,monsterBirth,enemyLv,mapAffix,affixWeight,enemyConfigID,totalWeight,bossLv,bossConfigID,extraAtrPkg,rewardBuffList,rewardList,dropListShow,offlineGold,offlineExp
            1,1,1,,,,1,,0,,0,0,,,,Always,PClay,0,0
            2,2,2,,,,1,,0,,0,0,,,,Rare,PClay;PGold,0,0
            3,1,3,,,,1,,0,,0,0,,,,Nothing,,0,0
            """);
        shop.Build();
        Assert.Equal(
            [
                "content/tables/DropPackage.csv(3): dropList: the weights are thousandths, but add up to 1001.",
                "content/tables/GameLevelConfig.csv(3): dropListShow: Rare does not have 'PGold', which the player is promised.",
                "content/tables/GameLevelConfig.csv(4): levelID: map type 1 has a level 1 already.",
                "content/tables/GameLevelConfig.csv(4): rewardList: DropPackage has no row 'Nothing'.",
                "content/tables/Props.csv(2): extra: DropPackage has no row 'Casket'.",
                "content/tables/SItemStore.assist.csv(2): id: there is an offer 2 already, be it on the other page.",
            ],
            ContentCheck.Run(shop.Sources, shop.Packaged).Where(mistake => !mistake.Contains("the game needs")));
    }
}
