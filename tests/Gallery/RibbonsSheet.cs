using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Trails: shots on their way and the sweep of blades.</summary>
internal sealed class RibbonsSheet : Sheet
{
    protected override int Columns => 3;

    private sealed class Mover : Component
    {
        public Func<float, Vector3> Path = null!;
        public Func<float, Vector3> Turn = static _ => default;
        private float _time;

        protected override void Update()
        {
            _time += Time.Delta;
            Transform.LocalPosition = Path(_time);
            Transform.LocalEuler = Turn(_time);
        }
    }

    protected override void Draw()
    {
        Theatre.Build(40, figures: 1);
        Camera.Main!.Transform.SetPlace(new Vector3(0, 9, -7.5f), Maths.Euler(48, 0, 0));
        Shot("#FF7A3C", 0, 3.4f);
        Shot("#7FD6F2", 2, 5f);
        Shot("#B56CF0", 4, -2.6f);
        Blade();
        Run(0.1f);
        Shoot();
        Run(0.07f);
        Shoot();
        Run(0.14f);
        Shoot();
    }

    private static void Shot(string color, float phase, float row)
    {
        Mover shot = Move(time => new Vector3(-3.5f + time * 16, 1 + MathF.Sin(time * 12 + phase) * 0.3f, row));
        Ribbon tail = shot.SceneObject.AddComponent<Ribbon>();
        (tail.Life, tail.Width, tail.Colors) = (0.25f, 0.55f, [Color.Hex(color), Color.Hex(color), Color.Hex(color + "00")]);
        Particles head = shot.SceneObject.AddComponent<Particles>();
        (head.Burst, head.Life, head.Size, head.IsAttached, head.Colors) = (1, new(5), new(1.1f), true, [Color.Hex(color)]);
        Particles dust = shot.SceneObject.AddComponent<Particles>();
        (dust.Rate, dust.Life, dust.Size, dust.Speed, dust.Cone) = (60, new(0.2f, 0.4f), new(0.1f, 0.25f), new(0.5f, 2), 180);
        dust.Colors = [Color.White, Color.Hex(color), Color.Hex(color + "00")];
    }

    private static void Blade()
    {
        Mover blade = Move(static _ => new Vector3(0, 0.9f, 0), static time => new Vector3(80, 0, 150 - Math.Min(time / 0.16f, 1) * 230));
        Ribbon sweep = blade.SceneObject.AddComponent<Ribbon>();
        (sweep.IsBlade, sweep.Width, sweep.Life) = (true, 2.2f, 0.22f);
        sweep.Colors = [Color.Hex("#F3E7CF"), Color.Hex("#E9CF9A80"), Color.Hex("#C79A4B00")];
    }

    private static Mover Move(Func<float, Vector3> path, Func<float, Vector3>? turn = null)
    {
        Mover mover = new SceneObject("mover").AddComponent<Mover>();
        mover.Path = path;
        mover.Turn = turn ?? mover.Turn;
        return mover;
    }
}
