using System.Numerics;
using GameLogic.Burst;
using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using GameLogic.UI.Kit;
using Velmora.BasicLib.Store;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora;

/// <summary>A fight with both halves of the game and nothing else around it. Units are where one puts them and do only what they are told.</summary>
internal sealed class Fight
{
    /// <summary>Begins with the hero alone, at the world's middle. The host is there already.</summary>
    public Fight(int level = 30)
    {
        ResourceDefine.InitAllPath();
        if (SceneObject.FindWithTag("UIHud") == null)
        {
            // Nobody looks at what stands over heads.
            _ = new SceneObject("hud", typeof(RectTransform), typeof(Canvas), typeof(CCanvasScaler)) { Tag = "UIHud", Layer = Layers.HideUI };
            ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        }
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        ServerPropertyFactory.Ins.Load();
        ServerManager.Ins.Load();
        ClientManager.Ins.Init();
        SkillFactory.Ins.Load();
        // What the game does when it comes to his first skill.
        _ = SkillManager.Ins;
        ServerPlayerProp hero = ServerUnitManager.Ins.CreatePlayer(new G2C_GetUserInfo { UniqueId = 1, Level = level });
        ServerSkillLogic skills = ServerSkillManager.Ins.GetPlayerSkillLogic(hero);
        ServerUnitManager.Ins.Listener();
        ServerManager.Ins.SendCreateRoleInfo(hero, skills);
        Exchange();
        // Their trees wait for the end of this.
        UnitManager.Ins.Pause();
        Hero = UnitManager.Ins.player!;
        Hero.SceneObject.SetActive(true);
        Hero.Transform.SetPlace(Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>All monsters of the game, each kind once, at its lowest level. Needs no game.</summary>
    public static IEnumerable<string> Kinds =>
        File.ReadLines(Path.Combine(Resources.Folder, "Config/Xml/Monster.csv")).Select(static row => row.Split(',')[1]).Where(static id => id.EndsWith("_1", StringComparison.Ordinal));

    public Player Hero { get; }

    /// <summary>What the server knows of a unit.</summary>
    public static ServerProp Server(DynamicUnit unit) => ServerUnitManager.Ins.Get(unit.unitId)!;

    /// <summary>Lets both halves tell each other what they have to say.</summary>
    public static void Exchange() => API.NetEvent.Update();

    /// <summary>Lets monsters burst, as a fight scene does. For some seconds there are two cubes at the world's middle.</summary>
    public static void LoadBursts()
    {
        API.Setting.graphicQuality = GameGraphicQuality.HIGH_QUALITY;
        ExplosionManager.Ins.CreateWorld();
        ExplosionManager.Ins.Load(Resources.Load<SceneObject>("bursts/ExplosionGold"), Resources.Load<SceneObject>("bursts/ExplosionCube"),
            Resources.Load<SceneObject>("bursts/ExplosionBossCube"), Resources.Load<Material>("materials/ExplosionCubeMat"));
    }

    public static Monster AddMonster(string enemyId, Vector3 place, int level = 1)
    {
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_BOSS, VarStore.CreateVarStore()
            .AddVector3(place).AddEnum(FightMapType.NormalScene).AddInt(level).AddInt(0).AddString(enemyId));
        return (Monster)Begin(place);
    }

    public Partner AddPartner(string partnerId, Vector3 place)
    {
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_PARTNER, VarStore.CreateVarStore()
            .AddString(Hero.unitId).AddVector3(place).AddString(partnerId).AddInt(0).AddInt(0).AddInt(0).AddFloat(1f));
        return (Partner)Begin(place);
    }

    /// <summary>Gives the hero a main skill with these assist skills, in the place of what was in the slot.</summary>
    /// <param name="item">A row of the table of skill items.</param>
    public UsedSkill Give(string item, int slot, params string[] assists)
    {
        ServerMainSkillItem main = ServerItemManager.Ins.CreateMainSkillItem(item)!;
        ServerBagManager.Ins.AddToBag(main);
        for (int i = 0; i < assists.Length; i++)
        {
            ServerAssistSkillItem assist = ServerItemManager.Ins.CreateAssistSkillItem(assists[i])!;
            ServerBagManager.Ins.AddToBag(assist);
            Ask(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, assist.uniqueId, i, main.uniqueId);
        }
        if (Hero.skillGroup[slot] is { mainSkillUId: > 0 } old)
        {
            Ask(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, old.mainSkillUId, slot, 0);
        }
        Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, main.uniqueId, slot, 0);
        return Hero.skillGroup[slot]!;
    }

    /// <summary>Gives the hero the attack of a weapon.</summary>
    public UsedSkill GiveAttack(string item)
    {
        int slot = GameDefine.PLAYER_SKILL_MAX_LENG - 1;
        ServerSkillManager.Ins.GetSkillLogic(Hero.unitId)!.AddSkill(ServerItemManager.Ins.CreateHiddenSkillItem(item)!, slot, 0f, out ServerUsedSkill skill);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USE_SKILL_INFO, VarStore.CreateVarStore().AddBool(true).AddString(Hero.unitId).AddStore(skill.ToStore()));
        Exchange();
        return Hero.skillGroup[slot]!;
    }

    /// <summary>Casts a skill at once, as the player does, however tired the unit is.</summary>
    public static void Cast(DynamicUnit caster, UsedSkill skill, DynamicUnit? target)
    {
        Rest(caster);
        SkillManager.Ins.ManualPlay(skill, skill.skillInfo!, caster, target);
    }

    /// <summary>Gives the unit its mana back and ends the rest of its skills.</summary>
    public static void Rest(DynamicUnit unit)
    {
        Server(unit).mpValue = Server(unit).maxMpValue;
        ServerSkillManager.Ins.GetSkillLogic(unit.unitId)!.Reset();
        unit.skillGroup.Reset();
    }

    private void Ask(NetEventId request, long item, int place, long main)
    {
        API.NetEvent.SendAsync(request, VarStore.CreateVarStore().AddString(Hero.unitId).AddInt64(item).AddString("").AddInt(place).AddInt64(main));
        Exchange();
    }

    /// <summary>The unit that was asked for last, standing at its place.</summary>
    private static DynamicUnit Begin(Vector3 place)
    {
        Exchange();
        CreatureWarp warp = SceneObject.FindComponents<CreatureWarp>().Where(static warp => !warp.inPool).MaxBy(static warp => warp.unit.unitId[^8..], StringComparer.Ordinal)!;
        warp.SetActive(true);
        warp.Transform.Position = place;
        return warp.unit;
    }
}
