using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Data;

namespace Velmora.Backend;

/// <summary>What fights bring.</summary>
internal static class Fights
{
    public static G2C_EnterFightScene EnterFightScene(Turn turn, C2G_EnterFightScene request)
    {
        LeaveGround(turn);
        return new G2C_EnterFightScene();
    }

    public static G2C_PlayerDead PlayerDead(Turn turn, C2G_PlayerDead request)
    {
        LeaveGround(turn);
        return new G2C_PlayerDead();
    }

    public static G2C_KillMonster KillMonster(Turn turn, C2G_KillMonster request)
    {
        if (turn.Rules.FindKill(turn.Hero, request.MonsterId, request.GateLevel) is not { } kill)
        {
            return new G2C_KillMonster();
        }
        List<Item> ground = turn.Player.HasLeftGround ? [] : turn.Player.Ground;
        List<string> loot = turn.Rules.Reward(turn.Hero, kill.Monster, kill.Level);
        loot.RemoveAll(item => turn.Rules.IsTooEarly(turn.Hero, request.GateLevel, item));
        if (turn.Rules.GuideItems(turn.Hero, request.GateLevel).FirstOrDefault(name => !turn.Store.Owns(turn.Hero.Id, name) && !ground.Exists(item => item.Name == name)) is { } guide)
        {
            loot = [guide, .. loot.Take(Rules.LootCount - 1)];
        }
        List<Item> items = turn.Make(loot);
        turn.Afterwards(() =>
        {
            ground.AddRange(items);
            ground.RemoveRange(0, Math.Max(ground.Count - Rules.GroundCount, 0));
            (turn.Player.Ground, turn.Player.HasLeftGround) = (ground, false);
            if (kill.Level.mapType == (int)FightMapType.NormalScene)
            {
                turn.Player.Fights.Add(request.GateLevel);
            }
        });
        return new G2C_KillMonster { DropSucceed = items.Count > 0, Package = Item.Pack(items) };
    }

    public static G2C_PickDropItem PickDropItem(Turn turn, C2G_PickDropItem request)
    {
        List<Item> ground = turn.Player.Ground;
        Item item = ground.Find(item => item.Id == request.UniqueId) ?? throw new SessionException(ErrorCode.ERR_Gone);
        // The game no longer shows it either, whether there is room for it or not.
        turn.Afterwards(() => ground.Remove(item));
        if (turn.Room < 1)
        {
            return new G2C_PickDropItem { Error = ErrorCode.ERR_BagFull };
        }
        turn.Give([item]);
        return new G2C_PickDropItem { PickSucceed = true };
    }

    public static G2C_PassGate PassGate(Turn turn, C2G_PassGate request)
    {
        if (!request.FightLoop && Rules.CanEnter(turn.Hero, request.GateLevel) && turn.Player.Fights.Contains(request.GateLevel))
        {
            turn.Rules.Pass(turn.Hero, request.GateLevel);
        }
        turn.Afterwards(turn.Player.Fights.Clear);
        LeaveGround(turn);
        turn.Afterwards(turn.Store.Checkpoint);
        return new G2C_PassGate { GateLevel = turn.Hero.GateLevel, GiftLevel = turn.Hero.Gifts };
    }

    public static G2C_GateGift GateGift(Turn turn, C2G_GateGift request)
    {
        List<Item> gifts = turn.Make(turn.Rules.OpenGifts(turn.Hero));
        turn.Give(gifts);
        return new G2C_GateGift { Package = Item.Pack(gifts) };
    }

    private static void LeaveGround(Turn turn) => turn.Afterwards(() => turn.Player.HasLeftGround = true);
}
