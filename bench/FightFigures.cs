using System.Diagnostics;
using System.Numerics;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.Gallery;

namespace Velmora.Bench;

/// <summary>What a full fight costs with both halves of the game, from the first thought to the list of all that is to be drawn.</summary>
internal sealed class FightFigures : Figures
{
    private const int Frames = 600, Squares = 300, Monsters = 60, FramesBetweenBursts = 7, Casts = 100, CastFrames = 120, FramesBetweenHits = 12;

    private static int Shots => ObjectPoolEx<ShootLine>.CountActive + ObjectPoolEx<ShootTrack>.CountActive;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Chance.Seed(1);
        Theatre.Build(0, figures: 0);
        for (int i = 0; i < Squares; i++)
        {
            Vector3 place = new Vector3(i % 20 - 10, 0f, i / 20 - 7) * 6f;
            Place("tiles/Room", place);
            Place("tiles/Box", place);
        }
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();
        Fight fight = new(level: 60);
        MeasureCast(host, fight);

        // Who shoots stays where he is, so none of them stands in the way of the others for long.
        for (int i = 0; i < Monsters; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / Monsters);
            Fight.AddMonster(i % 2 == 0 ? "Imp_1" : "SunDisc_1", new Vector3(sin, 0f, cos) * (5f + i % 4 * 2f));
        }
        new SceneObject("eye").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        HUDManager.Ins.canvas.SceneObject.Layer = Layers.UI;
        HUDManager.Ins.Reset();
        Fight.LoadBursts();
        // Begins their trees, once all are loaded.
        host.Run(2f);
        UnitManager.Ins.UnPause();

        Monster[] monsters = [.. SceneObject.FindComponents<Monster>().Where(static monster => monster.unitId != "")];
        int shots = 0, frames = 0, bursts = 0;
        void Step()
        {
            // None of them falls, and neither does he.
            if (frames++ % 60 == 0)
            {
                ServerProp hero = Fight.Server(fight.Hero);
                hero.hpValue = hero.maxHpValue;
            }
            if (frames % FramesBetweenBursts == 0)
            {
                monsters[bursts++ % monsters.Length].DeadEffect("Birth", default, default, 0);
            }
            host.Step();
            shots += Shots;
        }
        // Until every pool has lent out as many as it ever will.
        for (int i = 0; i < 60 * 60; i++)
        {
            Step();
        }
        (shots, frames) = (0, 0);
        double median = Median(Frames, Step);
        Print($"frame of a fight with {SceneObject.FindComponents<Monster>().Count(static monster => monster.Enabled)} monsters that cast, {shots / frames} shots, {Cubes()} cubes of bursts and {Squares} floor squares", median);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Step();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
        int hits = 0;
        void Fire()
        {
            for (int i = hits++ % FramesBetweenHits; i < monsters.Length; i += FramesBetweenHits)
            {
                monsters[i].OnPropReduceHpHandler((int)(i % 8 == 0 ? AtkType.Crit : AtkType.None), true, 1000 + hits % 500, monsters[i].unitProp.hpValue);
            }
            Step();
        }
        Print("the numbers over their heads, when each is hit every 0.2 s", Median(Frames, Fire) - median);
        before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Fire();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");
        Print("one more monster", Median(Frames, static () => EngineObject.DestroyNow(Place("units/monsters/Jackal", default))));
    }

    /// <summary>A cast from the press to its end, less what the same frames cost without it.</summary>
    private static void MeasureCast(HeadlessHost host, Fight fight)
    {
        Monster target = Fight.AddMonster("King_3", new Vector3(0f, 0f, 8f), level: 60);
        UsedSkill skill = fight.Give("SItem_FrostFan", 0);
        (double Time, double Bytes) Run(bool isCasting)
        {
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < Casts; i++)
            {
                Fight.Server(target).hpValue = Fight.Server(target).maxHpValue;
                if (isCasting)
                {
                    Fight.Cast(fight.Hero, skill, target);
                }
                for (int frame = 0; frame < CastFrames; frame++)
                {
                    host.Step();
                }
            }
            return (Stopwatch.GetElapsedTime(start).TotalMilliseconds / Casts, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Casts);
        }
        Run(isCasting: true);
        (double Time, double Bytes) idle = Run(isCasting: false), casting = Run(isCasting: true);
        Print("one cast of five shots, all its frames together", casting.Time - idle.Time);
        Print("allocated by it", casting.Bytes - idle.Bytes, "bytes");
        UnitManager.Ins.DestroyMonster(target.GetComponent<GameLogic.Client.MonsterWarp>()!);
    }

    private static SceneObject Place(string template, Vector3 place) => SceneObject.Instantiate(Resources.Load<SceneObject>(template)!, place, Quaternion.Identity);

    private static int Cubes() => SceneObject.FindComponents<InstancedRenderer>().Sum(static renderer => renderer.Instances.Count);
}
