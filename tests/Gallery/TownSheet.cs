using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// The town as the hero sees it: where he comes home to, and before each portal and character. Once with all that the settings
/// offer, once without.
/// </summary>
internal sealed class TownSheet : Sheet
{
    private readonly bool _isPlain;

    public TownSheet()
    {
    }

    private TownSheet(bool isPlain) => _isPlain = isPlain;

    public override IEnumerable<(string Name, Sheet Page)> Pages => [("Town", this), ("TownPlain", new TownSheet(isPlain: true))];

    protected override int Columns => 6;

    protected override void Draw()
    {
        Game.Begin(Launch.Language.LanguageType.English);
        API.Camera.uICamera!.Background = null;
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        Scene.LoadAsync("Resources/Scenes/MainCity");
        Run(0.5f);
        (API.Setting.sceneEffect, API.Setting.scenePostprocess, API.Setting.sceneShadows) = (!_isPlain, !_isPlain, !_isPlain);
        API.Setting.SetSceneQuality();

        Transform hero = Theatre.Place("units/Role", Vector3.Zero);
        CameraController.Ins.SetTarget(hero);
        GameConfig config = API.Config!;
        Vector3[] homes =
        [
            config.defalutScenePos, config.normalScenePos, config.lowEquipScenePos, config.highEquipScenePos,
            config.lowSkillScenePos, config.highSkillScenePos, config.manualScenePos,
        ];
        IEnumerable<Vector3> visits = SceneObject.FindComponents<BehaviorTree>()
            .Where(static tree => tree.GetComponent<Camera>() == null && tree.GetComponent<NavigationAgent>() == null)
            .Select(static tree => Navigation.Nearest(tree.Transform.Position - Vector3.UnitZ * 1.8f, 3f, out Vector3 place) ? place : tree.Transform.Position);
        foreach (Vector3 place in homes.Concat(visits))
        {
            hero.LocalPosition = place;
            Run(0.4f);
            Shoot();
        }
    }
}
