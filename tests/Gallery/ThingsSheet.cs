using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>What is no figure: the portal, loot on the ground, and the sword in the hero's hand.</summary>
internal sealed class ThingsSheet : Sheet
{
    protected override int Columns => 3;

    protected override int Height => 900;

    protected override float Shape => 1.2f;

    protected override void Draw()
    {
        Theatre.Build(66, figures: 0);
        SceneObject portal = Show("models/Portal", default);
        Figures.Look(5.4f, 12f);
        Run(0.7f);
        Shoot();
        EngineObject.DestroyNow(portal);

        SceneObject[] loot = [.. Resources.LoadAll<Model>("models/loot").Select((model, i) =>
            Show("models/loot/" + model.Name, i < 3 ? new Vector3(i - 1f, 0f, 0.9f) : new Vector3((i - 4.5f) * 0.8f, 0f, -0.5f)))];
        Figures.Look(4f, 40f);
        Shoot();
        Array.ForEach(loot, EngineObject.DestroyNow);

        Figures.Place("units/Role", 30f);
        Figures.Look(3.4f, 14f);
        Run(0.3f);
        Shoot();
    }

    private static SceneObject Show(string model, Vector3 place)
    {
        SceneObject thing = new(model);
        FigureRenderer renderer = thing.AddComponent<FigureRenderer>();
        (renderer.Model, renderer.Material) = (Resources.Load<Model>(model), Resources.Load<Material>("materials/Figure"));
        thing.AddComponent<AnimationPlayer>();
        thing.Transform.SetPlace(place, Maths.Euler(0f, 180f, 0f));
        return thing;
    }
}
