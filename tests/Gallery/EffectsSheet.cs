using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Each effect at five moments, over dark stone and over sand. Shots fly, and what lasts is seen for longer.</summary>
internal sealed class EffectsSheet : Sheet
{
    private const float ShotSpeed = 12f;

    private readonly string _folder;

    public EffectsSheet() : this("")
    {
    }

    private EffectsSheet(string folder) => _folder = folder;

    public override IEnumerable<(string Name, Sheet Page)> Pages
    {
        get
        {
            return [.. Directory.GetDirectories(Path.Combine(Resources.Folder, "effects")).Select(Path.GetFileName).Select(static folder => ($"effects/{folder}", (Sheet)new EffectsSheet(folder!)))];
        }
    }

    protected override int Columns => 5;

    protected override int Height => 1024;

    protected override float Shape => 0.62f;

    protected override void Draw()
    {
        Theatre.Build(0, figures: 0);
        new SceneObject("air").AddComponent<Atmosphere>().FogStart = 1000f;
        for (int i = 0; i < 48; i++)
        {
            Transform square = Theatre.Place("tiles/Room", new Vector3(i % 8 * 6f - 24f, 0f, i / 8 * 6f - 15f));
            square.SceneObject.GetComponent<MeshRenderer>()!.Tint = Color.Hex(i % 8 < 4 ? "#4A5D66" : "#FFFFFF");
        }
        foreach (SceneObject effect in Resources.LoadAll<SceneObject>("effects/" + _folder).OrderBy(static effect => (effect.Layer, effect.Name)))
        {
            if (effect.Layer == Layers.UI)
            {
                ShowOnCanvas(effect);
            }
            else
            {
                Show(effect);
            }
        }
    }

    private void Show(SceneObject template)
    {
        List<Particles> parts = template.GetComponentsInChildren<Particles>();
        bool isShot = template.GetComponentInChildren<Ribbon>() != null, lasts = parts.Any(static part => part.Loops);
        float reach = isShot ? 2f : Math.Clamp(parts.Max(static part => part.Size.Y / 2f + part.Radius.Y + MathF.Abs(part.Transform.Position.Z) / 2f), 1.8f, 7f);
        // What has something far below its middle belongs to the middle of a body.
        float height = isShot || parts.Any(static part => part.Transform.Position.Y < -0.5f) ? 1f : 0f;
        Look(reach);
        SceneObject[] copies = [.. new[] { -3f - reach, -3f + reach }.Select(x => isShot
            ? SceneObject.Instantiate(template, new Vector3(x - 1.8f, height, 0f), Maths.Euler(0f, 90f, 0f))
            : SceneObject.Instantiate(template, new Vector3(x, height, 0f), Quaternion.Identity))];
        Shoot(copies, Moments(isShot, lasts, parts.Max(static part => part.Delay)), isShot ? ShotSpeed : 0f);
    }

    private void ShowOnCanvas(SceneObject template)
    {
        SceneObject page = new Paper().Put("""<Object name="dark" rect="left 50%x*"/><Image name="sand" rect="right 50%x*" color="#DDBE86"/>""");
        SceneObject[] copies = [.. new[] { "dark", "sand" }.Select(side => SceneObject.Instantiate(template, page.Transform.Find(side)!))];
        Shoot(copies, Moments(isShot: false, lasts: false, delay: 0f), speed: 0f);
        EngineObject.DestroyNow(page);
    }

    private void Shoot(SceneObject[] copies, float[] moments, float speed)
    {
        float time = 0f;
        foreach (float moment in moments)
        {
            for (; time < moment; time += Time.FixedDelta)
            {
                foreach (SceneObject copy in copies)
                {
                    copy.Transform.Position += Vector3.UnitX * (speed * Time.FixedDelta);
                }
                Run(Time.FixedDelta);
            }
            Shoot();
            time += Time.FixedDelta;
        }
        Array.ForEach(copies, EngineObject.DestroyNow);
    }

    private static float[] Moments(bool isShot, bool lasts, float delay) => (isShot, lasts, delay) switch
    {
        (true, _, _) => [0.05f, 0.11f, 0.17f, 0.23f, 0.29f],
        (_, true, _) => [0.2f, 0.5f, 0.9f, 1.4f, 2f],
        (_, _, > 0.3f) => [delay * 0.4f, delay * 0.9f, delay + 0.05f, delay + 0.16f, delay + 0.32f],
        _ => [0.03f, 0.1f, 0.19f, 0.3f, 0.44f],
    };

    /// <summary>Two things of this size fill the picture, the border between the floors in its middle.</summary>
    private static void Look(float reach)
    {
        Camera camera = Camera.Main!;
        camera.FieldOfView = 24f;
        Quaternion view = Maths.Euler(42f, 0f, 0f);
        camera.Transform.SetPlace(new Vector3(-3f, reach * 0.35f, 0f) - Vector3.Transform(Vector3.UnitZ, view) * reach * 16.5f, view);
    }
}
