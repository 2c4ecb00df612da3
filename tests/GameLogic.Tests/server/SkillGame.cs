using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Server;

namespace Velmora.GameLogic.Tests;

/// <summary>A hero and others with skills of a test's own, and what the client hears of them.</summary>
internal sealed class SkillGame : IDisposable
{
    public const int Cast = 11;

    // Rows of the game's own table of equipment, which is read before a test can change it.
    public const string Hat = "EHM022001R", HatBuff = "SBuff_Equip_Focus", Sword = "EWM021001N", SwordSkill = "SItemWeaponSword";

    private readonly UnitGame _units;
    private readonly List<string> _answers = [];

    /// <param name="skills">Each "name,mana,hit times,cooldown", perhaps followed by "elements,chance,effects" and a skill type.</param>
    public SkillGame(string[] skills, params BuffRow[] buffs)
    {
        _units = new UnitGame(buffs);
        TableGame.Give<SkillInfo>("Skill", "skillID,skillType,skillTag,castTime,needMP,hitTime,coolDown,elementType,effAddRatio,addEffect,skillIntensity", [.. skills.Select(skill => skill.Split(',')).Select(cells =>
            $"{cells[0]},{Cell(cells, 7, "4")},14,100,{cells[1]},{cells[2]},{cells[3]},{Cell(cells, 4, "1")},{Cell(cells, 5, "0")},{Cell(cells, 6, "")},1;1;1")]);
        string[] names = [.. skills.Select(skill => skill.Split(',')[0])];
        TableGame.Give<SkillitemInfo>("SkillItem", "itemID,itemType,skillID", ["AWide,2,Wide", "AOther,2,Other", "AOpening,2,Opening", $"{SwordSkill},0,{names[0]}", $"{API.Config!.equip_default_skill},0,{names[0]}", .. names.Select(name => $"S{name},1,{name}"), .. names.Select(name => $"H{name},0,{name}")]);
        TableGame.Give<AssistSkillInfo>("AssistSkill", "skillID,effectTag,skillTag", ["Wide,14,", "Other,15,", "Opening,14,15"]);
        TableGame.Give<SkillBuffInfo>("SkillBuff", "skillID,coolDown", [$"{HatBuff},\"3:-0.1,-0.1\""]);
        TableGame.Give<RadiusTypeInfo>("RadiusType", "id,radiusType,radiusMax,radiusAngle,reference", ["1,0,1,0,1", "2,2,3,360,0", "3,2,3,360,1"]);
        ServerSkillManager.Ins.Load();
        Hero = ServerUnitManager.Ins.CreatePlayer(new G2C_GetUserInfo { UniqueId = 7, Level = 1 });
        foreach (NetEventId answer in Enum.GetValues<NetEventId>().Where(id => id == 0 || id.ToString().StartsWith("SERVER_", StringComparison.Ordinal)))
        {
            API.NetEvent.Add(answer, store => _answers.Add($"{(int)answer} {store}"));
        }
        Skills = ServerSkillManager.Ins.GetPlayerSkillLogic(Hero);
        Take();
        Log.Take();
    }

    public HeadlessHost Host => _units.Host;

    public LibraryLog Log => _units.Log;

    public ServerPlayerProp Hero { get; }

    public ServerSkillLogic Skills { get; }

    /// <summary>What has been answered since the last call; only answers with these numbers, if there are any.</summary>
    public string[] Take(params int[] ids)
    {
        Host.Step();
        Host.Step();
        string[] taken = [.. _answers.Where(answer => ids.Length == 0 || ids.Contains(int.Parse(answer.Split(' ')[0])))];
        _answers.Clear();
        return taken;
    }

    /// <summary>Puts a main skill into the hero's bag.</summary>
    public static ServerMainSkillItem Own(string name, long uniqueId)
    {
        ServerMainSkillItem item = ServerItemManager.Ins.CreateMainSkill(new ProtoMainSkillItem { UniqueId = uniqueId, ItemId = "S" + name });
        ServerBagManager.Ins.AddToBag(item);
        return item;
    }

    /// <summary>Puts an assist skill with these modifiers into the hero's bag.</summary>
    public static ServerAssistSkillItem OwnAssist(string name, long uniqueId, float needMp)
    {
        ServerAssistSkillItem item = ServerItemManager.Ins.CreateAssistSkill(new ProtoAssistSkillItem
        {
            UniqueId = uniqueId,
            ItemId = "A" + name,
            DynamicBuffInfo = new ProtoBuffInfo { UniqueId = uniqueId, NeedMPKey = 3, NeedMPVaule = needMp },
        });
        ServerBagManager.Ins.AddToBag(item);
        return item;
    }

    /// <summary>Lets the hero own a skill that sits in a slot.</summary>
    public ServerUsedSkill Slot(string name, long uniqueId, int index = 0)
    {
        Skills.AddSkill(Own(name, uniqueId), index, 0f, out ServerUsedSkill usedSkill);
        return usedSkill;
    }

    public void Play(long mainSkillUid, int castId = Cast, bool manual = true, string? unit = null) =>
        ServerSkillManager.Ins.Play(VarStore.CreateVarStore().AddString(unit ?? Hero.uniqueId).AddInt(castId).AddInt64(mainSkillUid).AddString("").AddBool(manual));

    /// <summary>Reports hits of a cast, as the client does.</summary>
    public void Hurt(int radiusType, string target = "", FragmentType type = FragmentType.NormalHurt, string? attacker = null)
    {
        VarStore store = VarStore.CreateVarStore().AddEnum(type);
        if (type == FragmentType.Restore)
        {
            store.AddString(target).AddInt(radiusType).AddFloat(1f);
        }
        else
        {
            store.AddInt(radiusType).AddFloat(1f).AddBool(true).AddBool(false).AddFloat(0f).AddFloat(0f).AddBool(false).AddString(target);
        }
        ServerSkillManager.Ins.ExecuteHurt(attacker ?? Hero.uniqueId, Cast, "", store);
    }

    /// <summary>Puts a unit into the game, as the client reports it.</summary>
    public static T Place<T>(T unit, float x) where T : ServerProp
    {
        if (ServerUnitManager.Ins.Get(unit.uniqueId) is null)
        {
            ServerUnitManager.Ins.Add(unit);
        }
        unit.UpdateClentInfo(VarStore.CreateVarStore().AddVector3(new Vector3(x, 0f, 0f)).AddVector3(Vector3.UnitZ).AddVector3(Vector3.UnitX).AddBool(true).AddFloat(0.5f));
        return unit;
    }

    public void Dispose() => _units.Dispose();

    private static string Cell(string[] cells, int index, string otherwise) => index < cells.Length && cells[index].Length > 0 ? cells[index] : otherwise;
}
