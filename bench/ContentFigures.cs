using System.Text;

namespace Velmora.Bench;

/// <summary>What it costs to read a template, and to open another copy of it.</summary>
internal sealed class ContentFigures : Figures
{
    private const int Rows = 100;

    public override void Measure()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("velmora-bench-");
        StringBuilder panel = new("<Canvas rect=\"fill\">");
        for (int i = 0; i < Rows; i++)
        {
            panel.Append($"<Image name=\"Row{i}\" rect=\"top *x96 in 36 at 0,{-100 * i}\" color=\"#10222B\">");
            panel.Append("<Image name=\"Icon\" rect=\"left 72x72 in 12\" fillAmount=\"0.5\"/><Text name=\"Label\" rect=\"fill in 96,0\" content=\"An item\" fontSize=\"34\"/></Image>");
        }
        File.WriteAllText(Path.Combine(folder.FullName, "Panel.xml"), panel.Append("</Canvas>").ToString());

        using HeadlessHost host = new();
        Resources.Folder = folder.FullName;
        Print("read a template of 300 elements", Median(50, () => Resources.Unload(Resources.Load("Panel"))));
        SceneObject template = Resources.Load<SceneObject>("Panel")!;
        Print("copy and destroy 300 elements", Median(50, () => EngineObject.DestroyNow(SceneObject.Instantiate(template))));
        folder.Delete(recursive: true);
    }
}
