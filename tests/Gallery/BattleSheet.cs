using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The fullest fight from moment to moment, then with a boss who has as many buffs as can be.</summary>
internal sealed class BattleSheet : ScreensSheet
{
    private static readonly string[] s_buffs =
        ["Buff_Burn", "Buff_Chill", "Buff_Stun", "Buff_Curse", "Buff_Venom", "Buff_Rage", "Buff_StoneSkin", "Buff_Thorns", "Buff_Breath"];

    protected override int Height => 960;

    protected override void DrawScreens()
    {
        Chance.Seed(1);
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Battle.Open();
        Run(2f);
        API.GameEvent.Send(GameEventId.LOADED_NEXT_LEVEL_FINISHED, VarStore.CreateVarStore().AddEnum(FightMapType.NormalScene).AddInt(1009));
        API.GameEvent.Send(GameEventId.PLAYER_START_FIGHT, null);
        Settle();
        Settle();

        Monster boss = Fight.AddMonster("King_2", Battle.Middle + new System.Numerics.Vector3(0f, 0f, 7f), 60);
        GeneratorSingle2D.Ins.randomBuffs.AddRange(["Buff_Affix_Armoured", "Buff_Affix_Ember"]);
        API.GameEvent.Send(GameEventId.LOADED_NEXT_LEVEL_FINISHED, VarStore.CreateVarStore().AddEnum(FightMapType.NormalScene).AddInt(1010));
        API.GameEvent.Send(GameEventId.CREATE_BOSS, VarStore.CreateVarStore().AddObject(boss));
        Array.ForEach(s_buffs, buff => boss.DispatchEvent(UnitProp.PROP_ADD_NORMAL_BUFF, VarStore.CreateVarStore().AddString(buff)));
        Settle();
        Settle();
    }
}
