using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The same fight in all surroundings that the levels have, and below it the way there.</summary>
internal sealed class RegionsSheet : Sheet
{
    private const int Monsters = 14;

    protected override int Columns => _levels.Count;

    private readonly List<int> _levels = [];

    protected override void Draw()
    {
        Chance.Seed(1);
        Game.Begin(Launch.Language.LanguageType.English);
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Battle.Open(Monsters);
        FindLevels();
        Show(Battle.Middle);
        Show(new Vector3(0f, 0f, 2f));

        void Show(Vector3 place)
        {
            foreach (int level in _levels)
            {
                UnitManager.Ins.SetPosition(place);
                Battle.MoveTo(level);
                Battle.EnterLevel(level);
                Run(1.5f);
                Shoot();
            }
        }
    }

    /// <summary>The first level of each look.</summary>
    private void FindLevels()
    {
        LevelLook? look = null;
        foreach (int level in API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetTypeLevelInfos((int)FightMapType.NormalScene)!.Keys)
        {
            Battle.MoveTo(level);
            if (look != LevelLook.Current)
            {
                look = LevelLook.Current;
                _levels.Add(level);
            }
        }
    }
}
