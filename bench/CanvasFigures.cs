using System.Numerics;

namespace Velmora.Bench;

/// <summary>What the user interface costs: drawing it anew, leaving it alone, and numbers that change.</summary>
internal sealed class CanvasFigures : Figures
{
    private const int Images = 300;
    private const int Labels = 50;
    private const int Numbers = 1000;

    public override void Measure()
    {
        using HeadlessHost host = new();
        SceneObject root = new("root", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler), typeof(Raycaster)) { Layer = Layers.UI };
        new SceneObject("camera").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        SceneObject panel = Add<VerticalLayout>(root, 0).SceneObject;
        for (int i = 0; i < Images + Labels; i++)
        {
            if (i % 7 == 0)
            {
                Add<Text>(panel, i).Content = $"勇者的装备 Level {i}";
            }
            else
            {
                Add<Image>(panel, i);
            }
        }
        RectTransform last = panel.RectTransform.GetChild(Images + Labels - 1).GetComponent<RectTransform>()!;
        Print("canvas of 300 images and 50 texts, one of them moved", Median(500, () =>
        {
            last.LocalScale = new Vector3(1.5f - last.LocalScale.X, 1f, 1f);
            host.Step();
        }));
        Print("the same canvas unchanged", Median(500, () => host.Step()));
        long before = GC.GetAllocatedBytesForCurrentThread();
        last.LocalScale = Vector3.One;
        host.Step();
        host.Step();
        Print("bytes allocated by drawing it", GC.GetAllocatedBytesForCurrentThread() - before, "bytes");
        Print("finding what lies under a point", Median(500, () => Canvases.Under(Vector2.Zero)));

        Print("copying the panel and drawing it for the first time", Median(50, () =>
        {
            SceneObject copy = SceneObject.Instantiate(panel, root.Transform);
            host.Step();
            EngineObject.DestroyNow(copy);
        }));

        panel.SetActive(false);
        Text[] numbers = [.. Enumerable.Range(0, Numbers).Select(i => Add<Text>(root, i))];
        int number = 0;
        Print("1,000 number texts changed", Median(100, () =>
        {
            foreach (Text text in numbers)
            {
                text.Content = (number++ * 7919 % 100_000).ToString(System.Globalization.CultureInfo.InvariantCulture);
            }
            host.Step();
        }));
    }

    private static T Add<T>(SceneObject parent, int number) where T : Component
    {
        SceneObject thing = new("element", typeof(RectTransform), typeof(T)) { Layer = Layers.UI };
        thing.Transform.SetParent(parent.Transform, keepWorld: false);
        thing.RectTransform.AnchoredPosition = new Vector2(number % 20 * 50 - 500, number / 20 % 36 * 50 - 900);
        return thing.GetComponent<T>()!;
    }
}
