using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The town as the hero sees it: from each place to which he comes home, and before each portal and character.</summary>
internal sealed class TownSheet : Sheet
{
    private static readonly Vector3[] s_places =
    [
        Vector3.Zero, new(0f, 0f, 11f), new(0f, 0f, 18f), new(0f, 0f, 30.4f),
        new(-5.4f, 0f, 10.4f), new(-12.4f, 0f, 14.6f), new(5.4f, 0f, 10.4f), new(12.4f, 0f, 14.6f),
        new(13f, 0f, 2.4f), new(-11.5f, 0f, 2f), new(-16f, 0f, 1f), new(0f, 0f, -2.5f),
    ];

    protected override void Draw()
    {
        Scene.LoadAsync("Resources/Scenes/MainCity");
        Run(0.3f);
        Transform hero = Theatre.Place("units/Role", Vector3.Zero);
        CameraController.Ins.SetTarget(hero);
        foreach (Vector3 place in s_places)
        {
            hero.LocalPosition = place;
            Run(0.2f);
            Shoot();
        }
    }
}
