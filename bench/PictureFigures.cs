using System.Numerics;

namespace Velmora.Bench;

/// <summary>What it costs to find out what is seen of a full fight.</summary>
internal sealed class PictureFigures : Figures
{
    private const int Frames = 1000;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.SetPlace(new Vector3(0, 20, -20), Maths.Euler(45, 0, 0));
        new SceneObject("light").AddComponent<Light>().Transform.LocalEuler = new Vector3(50, 35, 0);

        Material surface = new("surface");
        Mesh mesh = new([new MeshVertex(-Vector3.One, default, 0), new MeshVertex(Vector3.One, default, 0), new MeshVertex(default, default, 0)], [0, 1, 2]);
        for (int i = 0; i < 300; i++)
        {
            Place<MeshRenderer>(new Vector3(i % 20 * 6 - 60, 0, i / 20 * 6 - 20));
        }
        FigureRenderer[] figures = new FigureRenderer[60];
        for (int i = 0; i < figures.Length; i++)
        {
            figures[i] = Place<FigureRenderer>(new Vector3(i % 10 - 5, 0, i / 10));
            figures[i].Pose = new Matrix4x4[20];
        }
        InstancedRenderer cubes = Place<InstancedRenderer>(default);
        for (int i = 0; i < 3000; i++)
        {
            cubes.Instances.Add(new MeshInstance(Matrix4x4.CreateTranslation(i, 0, 0), Color.White));
        }
        Print("draw list of 300 floor boxes, 60 figures and 3000 cubes", Median(Frames, () =>
        {
            foreach (FigureRenderer figure in figures)
            {
                figure.Transform.LocalPosition += new Vector3(0.001f, 0, 0);
            }
            host.Step();
        }));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            host.Step();
        }
        Print("allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes");

        T Place<T>(Vector3 place) where T : Renderer
        {
            T renderer = new SceneObject("thing").AddComponent<T>();
            renderer.Material = surface;
            renderer.Transform.LocalPosition = place;
            switch (renderer)
            {
                case MeshRenderer body: body.Mesh = mesh; break;
                case InstancedRenderer crowd: crowd.Mesh = mesh; break;
            }
            return renderer;
        }
    }
}
