using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>How monsters end, frame by frame: an ordinary one, a boss, and the plain effect of low quality.</summary>
internal sealed class BurstSheet : Sheet
{
    private static readonly (string Name, string Kind, int Quality, float[] Pauses)[] s_ends =
    [
        ("Monster", "Jackal_1", GameGraphicQuality.HIGH_QUALITY, [0f, 0.03f, 0.05f, 0.08f, 0.1f, 0.15f, 0.25f, 0.4f, 0.6f, 0.5f, 0.5f]),
        ("Boss", "King_1", GameGraphicQuality.HIGH_QUALITY, [0f, 0.03f, 0.05f, 0.3f, 0.6f, 0.05f, 0.08f, 0.1f, 0.15f, 0.3f, 0.5f]),
        ("Low", "Jackal_1", GameGraphicQuality.LOW_QUALITY, [0f, 0.05f, 0.1f, 0.2f, 0.4f]),
    ];

    private readonly (string Name, string Kind, int Quality, float[] Pauses) _end;

    public BurstSheet()
    {
    }

    private BurstSheet((string Name, string Kind, int Quality, float[] Pauses) end) => _end = end;

    public override IEnumerable<(string Name, Sheet Page)> Pages => s_ends.Select(static end => ("bursts/" + end.Name, (Sheet)new BurstSheet(end)));

    protected override int Columns => 6;

    protected override int Height => 640;

    protected override void Draw()
    {
        Theatre.Build(60, figures: 0);
        Camera.Main!.Transform.SetPlace(new Vector3(0f, 11f, -12f), Maths.Euler(38f, 0f, 0f));
        new Fight().Hero.Transform.Position = new Vector3(-2.5f, 0f, -2f);
        LoadBursts();
        API.Setting.graphicQuality = _end.Quality;
        Monster monster = Fight.AddMonster(_end.Kind, new Vector3(0f, 0f, 3f));
        monster.Transform.LocalEuler = new Vector3(0f, 200f, 0f);
        // By then it has faded in.
        Run(0.7f);
        Shoot();
        monster.DeadEffect("Birth", monster.Transform.Position, monster.Transform.Euler, 0);
        UnitManager.Ins.DestroyMonster(monster.GetComponent<MonsterWarp>()!);
        foreach (float pause in _end.Pauses)
        {
            Run(pause);
            Shoot();
        }
    }
}
