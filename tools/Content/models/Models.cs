using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>
/// Builds each body that is described below models/, and a piece of the same name, so that templates and scenes can use
/// it like a component. What bodies share lies in models/parts/ and models/skeletons/.
/// </summary>
internal sealed class Models : Builder
{
    private static readonly string[] s_shared = ["parts", "skeletons"];

    public override string? Format => "figures/ModelFile.cs";

    public override string? KeyOf(string source) =>
        source.StartsWith("models/", StringComparison.Ordinal) && source.EndsWith(".xml", StringComparison.Ordinal) ? Keys.Of(source) : null;

    public override void Build(Work work)
    {
        string source = work.Sources[0];
        if (source == Palette.Source)
        {
            work.Write(work.Key + ".png", Palette.Open(work).Paint());
        }
        else if (Node.Open(source, work) is { } node && !s_shared.Contains(source.Split('/')[1]))
        {
            string material = node.Read("material", "Figure");
            Body body = new(node, work);
            if (body.IsEmpty)
            {
                node.Report("There is nothing to see of it.");
                return;
            }
            Model model = body.Make();
            work.Write(work.Key + ".model", ModelFile.Write(model));
            work.Write($"pieces/{Path.GetFileName(work.Key)}.piece", Template.Write(work.Key, model, material, body.Note("Collider")));
        }
    }
}
