using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// The same fight with each look that levels have: in the middle of a room, with a warning and something to pick up, and where one
/// sees what lies around.
/// </summary>
internal sealed class RegionsSheet : Sheet
{
    private const int Monsters = 14;

    protected override int Columns => 8;

    protected override void Draw()
    {
        Game.BeginFight();
        Run(0.3f);
        Battle.Open(Monsters);
        HashSet<LevelLook> seen = [];
        foreach (int level in API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetTypeLevelInfos((int)FightMapType.NormalScene)!.Keys)
        {
            Battle.MoveTo(level);
            if (seen.Add(LevelLook.Current!))
            {
                Battle.EnterLevel(level);
                Shoot(Battle.Middle);
                Shoot(new Vector3(-6f, 0f, 44f));
            }
        }
    }

    private void Shoot(Vector3 hero)
    {
        UnitManager.Ins.SetPosition(hero);
        Run(1f);
        Transform warning = Theatre.Place("effects/skills/QuakeRing", hero + new Vector3(2f, 0f, 3.5f)), find = Theatre.Place("effects/loot/Drop_Weapon", hero + new Vector3(-2.4f, 0f, 1f));
        Run(0.5f);
        Shoot();
        EngineObject.Destroy(warning.SceneObject);
        EngineObject.Destroy(find.SceneObject);
    }
}
