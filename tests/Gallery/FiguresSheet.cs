using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Every figure from all sides, and then each of its clips at three moments.</summary>
internal sealed class FiguresSheet : Sheet
{
    private readonly string _name;

    public FiguresSheet() : this("")
    {
    }

    private FiguresSheet(string name) => _name = name;

    public override IEnumerable<(string Name, Sheet Page)> Pages
    {
        get
        {
            using HeadlessHost host = new();
            return [.. Resources.LoadAll<SceneObject>("figures").Select(figure => ($"figures/{figure.Name}", (Sheet)new FiguresSheet(figure.Name)))];
        }
    }

    protected override int Columns => 6;

    protected override int Height => 640;

    protected override float Shape => 1.2f;

    protected override void Draw()
    {
        Theatre.Build(66, figures: 0);
        SceneObject figure = SceneObject.Instantiate(Resources.Load<SceneObject>($"figures/{_name}")!);
        FigureRenderer body = figure.GetComponent<FigureRenderer>()!;
        AnimationPlayer player = figure.GetComponent<AnimationPlayer>()!;
        Vector3 size = body.Mesh!.Bounds.Extents * 2f;
        float reach = MathF.Max(size.Y, MathF.Max(size.X, size.Z)) * 1.35f;
        Frame(reach, 12f);
        foreach (float turn in (ReadOnlySpan<float>)[180f, 215f, 270f, 0f, 145f])
        {
            figure.Transform.LocalEuler = new Vector3(0f, turn, 0f);
            Shoot();
        }
        Frame(reach * 1.3f, 42f);
        figure.Transform.LocalEuler = new Vector3(0f, 205f, 0f);
        Shoot();

        Frame(reach * 1.15f, 14f);
        figure.Transform.LocalEuler = new Vector3(0f, 222f, 0f);
        foreach (Clip clip in body.Model!.Clips)
        {
            AnimationState state = player.GetState(clip.Name)!;
            state.Speed = 0f;
            player.Play(clip.Name);
            foreach (float part in (ReadOnlySpan<float>)[0.15f, 0.42f, 0.8f])
            {
                state.NormalizedTime = part;
                Shoot();
            }
        }
    }

    /// <summary>Looks at a figure of this size, from above by so many degrees.</summary>
    private static void Frame(float reach, float pitch)
    {
        Camera camera = Camera.Main!;
        camera.FieldOfView = 24f;
        Quaternion view = Maths.Euler(pitch, 0f, 0f);
        float distance = reach / 2f / MathF.Tan(camera.FieldOfView / 2f * Maths.DegToRad) * 16f / 9f / 1.2f;
        camera.Transform.SetPlace(new Vector3(0f, reach * 0.36f, 0f) - Vector3.Transform(Vector3.UnitZ, view) * distance, view);
    }
}
