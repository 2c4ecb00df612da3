using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The stage of the fights with a way through the ruins on it, as the hero sees it.</summary>
internal sealed class StageSheet : Sheet
{
    protected override int Columns => 5;

    protected override void Draw()
    {
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Theatre.LayWalk();
        Transform hero = Theatre.Place("units/Role", Vector3.Zero);
        string[] monsters = ["Jackal", "Beetle", "Brute", "Imp", "Scorpion", "SunDisc"];
        for (int i = 0; i < monsters.Length; i++)
        {
            Theatre.Place("units/monsters/" + monsters[i], new Vector3(i % 3 * 3f - 5f, 0f, 20f + i * 2.5f)).LocalEuler = new Vector3(0f, 150f + i * 17f, 0f);
        }
        CameraController.Ins.SetTarget(hero);
        foreach (Vector3 place in (ReadOnlySpan<Vector3>)[default, new(0f, 0f, 14f), new(-12f, 0f, 24f), new(14f, 0f, 20f), new(-6f, 0f, 40f)])
        {
            hero.LocalPosition = place;
            Run(0.2f);
            Shoot();
        }
    }
}
