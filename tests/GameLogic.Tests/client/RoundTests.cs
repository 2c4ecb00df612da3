using System.Numerics;
using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>One player who goes from the town into fights and back again and again, with all that his screens show then.</summary>
public sealed class RoundTests : IDisposable
{
    private const int Rounds = 30;

    private readonly HeroGame _game = new();
    private int _fights;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Nothing_stays_of_towns_fights_and_deaths()
    {
        TableGame.Give<GameLevelConfigInfo>("GameLevelConfig", "levelID,mapType,mapParams,monsterBirth,enemyConfigID,totalWeight,bossConfigID", "1001,1,2;8;1;1;2,\"0,1,3\",Beetle_1:10,10,");
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => _fights++);
        HeroGame.Enter();
        Assert.True(_game.Reach(SceneType.MainScene));
        Play();
        _game.Sweep();
        Dictionary<Type, (int, string)> before = Census.Take();
        for (int i = 1; i < Rounds; i++)
        {
            Play();
        }
        _game.Sweep();
        // Some things are loaded or pooled later than others, but nothing in every other round.
        Assert.Empty(Census.Growth(before, Census.Take(), Rounds / 2));
        Assert.Empty(_game.Errors());
    }

    private void Play()
    {
        ShowEverything();
        HeroGame.LeaveTown();
        Leave(SceneType.FightScene);
        Fight();
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        hero.ReduceHp(AtkType.None, hero.maxHpValue, "");
        Assert.True(_game.Host.RunUntil(static () => API.Gui.TryGetShowPanel<DeadPanel>(out _)));
        _game.Panels.Settle();
        Hands.Tap(PanelGame.Find("DeadPanel", "Root/CButton"));
        Fight();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        Leave(SceneType.MainScene);
        Assert.True(_game.Reach(SceneType.MainScene));
    }

    /// <summary>Waits until the scene changes, which takes everything over heads along.</summary>
    private void Leave(SceneType next)
    {
        Assert.NotEqual(0, OverHeads());
        Assert.True(_game.Host.RunUntil(() => API.Scene.CurSceneType == next));
        Assert.Equal(0, OverHeads());

        static int OverHeads() => HUDManager.Ins.canvas.SceneObject.GetComponentsInChildren<ObjectWarp>().Count(static head => !head.inPool);
    }

    /// <summary>Waits for the next fight and its monsters, and lets them and the hero feel it.</summary>
    private void Fight()
    {
        int fights = _fights;
        Assert.True(_game.Host.RunUntil(() => _fights > fights && Monsters().Count == 3, 20f));
        Monsters().ForEach(static monster => monster.OnPropReduceHpHandler((int)AtkType.Crit, true, 7, 7));
        ShowEverything();
    }

    /// <summary>Texts, loot and coins, of which some still wait and others fly when this returns.</summary>
    private void ShowEverything()
    {
        Player hero = HeroGame.Hero;
        for (int i = 0; i < 5; i++)
        {
            hero.OnPropReduceHpHandler((int)AtkType.None, false, 5, 50);
            hero.OnPropRestoreHpHandler(5, 50);
        }
        Vector3 place = hero.Transform.Position;
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, VarStore.CreateVarStore().AddVector3(place).AddBool(true).AddBool(true)
            .AddInt(1).AddInt64(5).AddString("SItem_FireBall").AddEnum(ItemType.MainSkill).AddVector3(place).AddVector3(place + new Vector3(4f, 0f, 0f)));
        _game.Host.Run(0.3f);
    }

    private static List<Monster> Monsters() => SceneObject.FindComponents<Monster>().FindAll(static monster => monster is { unitId.Length: > 0, isDead: false });
}
