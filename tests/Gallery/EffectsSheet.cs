using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>What particles and ribbons can do, each at three moments.</summary>
internal sealed class EffectsSheet : Sheet
{
    private static readonly string[][] s_elements =
    [
        ["#FFFFFF", "#F3E7CF", "#C79A4B00"], ["#FFF3C4", "#FF7A3C", "#B5482F00"], ["#FFFFFF", "#7FD6F2", "#4FA3E000"],
        ["#FFFFFF", "#FFE066", "#F0B93A00"], ["#F6E4FF", "#B56CF0", "#5B2F8F00"], ["#F4FFF6", "#7BE0A2", "#3C8F6300"],
    ];

    protected override int Columns => 3;

    protected override void Draw()
    {
        Theatre.Build(40, figures: 0);
        Camera.Main!.Transform.SetPlace(new Vector3(0, 11, -9), Maths.Euler(48, 0, 0));
        for (int i = 0; i < s_elements.Length; i++)
        {
            Burst(new Vector3(i % 2 * 3.4f - 1.7f, 1, i / 2 * 3.6f - 3.2f), s_elements[i]);
        }
        Run(0.05f);
        Shoot();
        Run(0.12f);
        Shoot();
        Run(0.2f);
        Shoot();
    }

    private static void Burst(Vector3 place, string[] colors)
    {
        Color[] life = [.. colors.Select(Color.Hex)];
        Particles core = Add<Particles>(place);
        (core.Burst, core.Life, core.Size, core.Colors) = (1, new(0.35f), new(2.6f), life);
        core.Growth = new Curve(new CurveKey(0, 0.4f, 6, 6), new CurveKey(0.3f, 1, 0, 0), new CurveKey(1, 0.7f));

        Particles rays = Add<Particles>(place);
        (rays.Burst, rays.Life, rays.Size, rays.Colors) = (9, new(0.25f, 0.45f), new(0.25f, 0.4f), life);
        (rays.Facing, rays.Stretch, rays.Speed, rays.Cone, rays.Drag) = (Facing.Way, 4f, new(5, 9), 180, 5);

        Particles ring = Add<Particles>(place - new Vector3(0, 0.95f, 0));
        (ring.Burst, ring.Life, ring.Size, ring.Colors, ring.Facing) = (1, new(0.45f), new(3.4f), life, Facing.Up);
        ring.Growth = new Curve(new CurveKey(0, 0.2f, 4, 4), new CurveKey(1, 1, 0, 0));
        ring.Material = new Material("glow") { Texture = Texture.Paint(128, static (x, y) => Edge(MathF.Sqrt(x * x + y * y))) };

        Particles chips = Add<Particles>(place);
        (chips.Burst, chips.Life, chips.Size, chips.Colors) = (8, new(0.5f, 0.7f), new(0.12f, 0.22f), [life[1], life[1], life[1].WithAlpha(1)]);
        (chips.Facing, chips.Speed, chips.Cone, chips.Gravity, chips.Spin) = (Facing.Tumbling, new(3, 5), 70, 14, new(-600, 600));
        chips.Transform.LocalEuler = new Vector3(-90, 0, 0);
        (chips.Mesh, chips.Material) = (Resources.Load<Mesh>("models/Chip"), new Material("surface"));
        chips.Growth = new Curve(new CurveKey(0, 1), new CurveKey(0.7f, 1), new CurveKey(1, 0, -3, 0));
    }

    private static float Edge(float distance) => distance < 0.92f ? MathF.Pow(distance / 0.92f, 6) : 1f - (distance - 0.92f) / 0.07f;

    private static T Add<T>(Vector3 place) where T : Component
    {
        T effect = new SceneObject("effect").AddComponent<T>();
        effect.Transform.LocalPosition = place;
        return effect;
    }
}
