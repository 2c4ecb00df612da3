using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Each puppet at several moments of its movements, and how it stands in the world.</summary>
internal sealed class PuppetsSheet : Sheet
{
    private const int Moments = 12;

    protected override int Height => 1280;

    protected override void Draw()
    {
        foreach (Puppet puppet in Resources.LoadAll<Puppet>("puppets"))
        {
            foreach (Clip clip in puppet.Body.Clips)
            {
                Paper paper = new();
                RectTransform row = paper.Row(1700f, $"{puppet.Name}, {clip.Name}, {clip.Length:0.#} s");
                PuppetGraphic[] copies = [.. Enumerable.Range(0, Moments).Select(i => Paper.Add<PuppetGraphic>(row, i % 3 * 340f, 40f + i / 3 * 430f, 320f, 390f))];
                for (int i = Moments - 1; i >= 0; i--)
                {
                    copies[i].Puppet = puppet;
                    copies[i].Motion!.Play(0, clip.Name, loops: true);
                    Run(clip.Length / Moments);
                }
                Shoot();
                EngineObject.DestroyNow(row.Parent!.SceneObject);
            }
            Theatre.Build(66, figures: 0);
            PuppetRenderer cutOut = new SceneObject("puppet").AddComponent<PuppetRenderer>();
            cutOut.Puppet = puppet;
            cutOut.Transform.LocalPosition = new Vector3(-0.6f, 0.1f, 0f);
            cutOut.Transform.LocalScale = new Vector3(0.5f);
            Theatre.Place("units/Role", new Vector3(1.6f, 0f, 0f)).LocalEuler = new Vector3(0f, 200f, 0f);
            Figures.Look(3f, 14f);
            Run(1f);
            Shoot();
        }
    }
}
