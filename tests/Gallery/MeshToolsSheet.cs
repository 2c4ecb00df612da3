using System.Numerics;
using GameLogic.MeshTools;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// Hero and beetle coloured by what their corners cost, from teal for those that nobody would miss to ember for edges that make
/// the shape; and the running hero with a dot where each of his corners is in the world.
/// </summary>
internal sealed class MeshToolsSheet : Sheet
{
    private static readonly Color[] s_scale = [Color.Hex("#2F7F86"), Color.Hex("#9FD8B8"), Color.Hex("#FFE066"), Color.Hex("#E8502A")];

    private static readonly Material s_ink = new("veil");

    protected override int Columns => 3;

    protected override float Shape => 1.2f;

    protected override void Draw()
    {
        Theatre.Build(66, figures: 0);
        foreach (string key in (ReadOnlySpan<string>)["units/Role", "units/monsters/Beetle"])
        {
            SceneObject figure = Figures.Place(key, 35f);
            FigureRenderer renderer = figure.GetComponent<FigureRenderer>()!;
            Figures.Look(Figures.Reach(figure), 16f);
            Shoot();
            renderer.Mesh = ColourByCost(renderer.Mesh!);
            renderer.Material = new Material("surface");
            Shoot();
            Figures.Turn(figure, 180f);
            Shoot();
            EngineObject.DestroyNow(figure);
        }

        SceneObject hero = Figures.Place("units/Role", 50f);
        Figures.Look(Figures.Reach(hero), 16f);
        AnimationPlayer player = hero.GetComponent<AnimationPlayer>()!;
        AnimationState run = player.GetState("run")!;
        // Held still, for the dots do not follow him into the next frame.
        run.Speed = 0f;
        player.Play(run.Name);
        for (int i = 0; i < 3; i++)
        {
            run.NormalizedTime = i / 3f;
            Run(0.5f);
            SceneObject dots = new("dots");
            foreach (Vector3 place in MeshUtil.GetWorldVertices(hero)!.Distinct())
            {
                Dot(place).SetParent(dots.Transform);
            }
            Shoot();
            EngineObject.DestroyNow(dots);
        }
    }

    private static Mesh ColourByCost(Mesh mesh)
    {
        MeshGraph graph = new(mesh);
        float[] costs = graph.TakeCosts(mesh);
        // By rank, or a few long edges would leave all others in one colour.
        float[] sorted = [.. costs.Order()];
        return new Mesh(
            [.. mesh.Vertices.Select((corner, i) => corner with { Color = ColourAt(Array.BinarySearch(sorted, costs[graph.VertexOf[i]]) / (float)sorted.Length).Packed })],
            mesh.Indices);
    }

    private static Color ColourAt(float share)
    {
        float at = share * (s_scale.Length - 1);
        int step = Math.Min((int)at, s_scale.Length - 2);
        return Color.Lerp(s_scale[step], s_scale[step + 1], at - step);
    }

    private static Transform Dot(Vector3 place)
    {
        MeshRenderer dot = new SceneObject("dot").AddComponent<MeshRenderer>();
        (dot.Mesh, dot.Material, dot.Tint, dot.CastsShadow) = (Mesh.Sheet, s_ink, Color.Hex("#7FD6F2"), false);
        dot.Transform.SetPlace(place, Camera.Main!.Transform.Rotation);
        dot.Transform.LocalScale = new Vector3(0.02f);
        return dot.Transform;
    }
}
