using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The fullest fight from moment to moment, then with a boss who has as many buffs as can be.</summary>
internal sealed class BattleSheet : ScreensSheet
{
    protected override int Height => 960;

    protected override void DrawScreens()
    {
        Chance.Seed(1);
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Battle.Open();
        Run(2f);
        Battle.EnterLevel(1009);
        API.GameEvent.Send(GameEventId.PLAYER_START_FIGHT, null);
        Settle();
        Settle();

        Battle.EnterBoss(Fight.AddMonster("King_2", Battle.Middle + new Vector3(0f, 0f, 7f)));
        Settle();
        Settle();
    }
}
