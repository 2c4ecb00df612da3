using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>All figures side by side, to see whether they belong together.</summary>
internal sealed class CastSheet : Sheet
{
    protected override int Columns => 5;

    protected override int Height => 900;

    protected override float Shape => 1.2f;

    protected override void Draw()
    {
        Theatre.Build(66, figures: 0);
        foreach (string key in Figures.Keys)
        {
            SceneObject figure = Figures.Place(key, 32f);
            Figures.Look(Figures.Reach(figure), 16f);
            Run(0.5f);
            Shoot();
            EngineObject.DestroyNow(figure);
        }
    }
}
