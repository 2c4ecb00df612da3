using GameLogic.UI.Kit;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The icons that the design tables name, as the game shows them and beside it as small as they ever get, and the portraits of those who talk.</summary>
internal sealed class ItemsSheet : Sheet
{
    private const int PerRow = 4;
    private const int PerPage = 7 * PerRow;

    private static readonly string[] s_qualities = ["Bag_Normal", "Bag_Magic", "Bag_Rare", "Bag_Unique"];

    protected override int Height => 1440;

    protected override void Draw()
    {
        Show("Equipment");
        Show("Props");
        Show("Skills");
        Show("Buffs");
        new Paper().Put(string.Concat(Resources.LoadAll<Texture>("Textures/Portraits").Select(static (portrait, i) =>
            $"""<CRawImage rect="top-left 480x480 in {40 + i % 2 * 520},{48 + i / 2 * 540}" texture="Textures/Portraits/{portrait.Name}"/>""")));
        Run(0.2f);
        Shoot();
    }

    private void Show(string folder)
    {
        foreach ((string, string)[] page in Resources.LoadAll<Texture>("Textures/" + folder).Select(icon => (folder, icon.Name)).Order().Chunk(PerPage))
        {
            Show(page);
        }
    }

    private void Show((string Folder, string Name)[] icons)
    {
        SceneObject page = new Paper().Put(string.Concat(icons.Select(static (icon, i) => $"""
            <Object name="{icon.Folder}{icon.Name}" rect="top-left 252x260 in {48 + i % PerRow * 252},{48 + i / PerRow * 260}">
              <ItemBox name="Box" rect="top-left 176x176"/>
              <CRawImage rect="top-right 48x48 in 16,0" texture="Textures/{icon.Folder}/{icon.Name}"/>
              <Label rect="top-left 240x48 in 0,180" content="{icon.Name}"/>
            </Object>
            """)));
        foreach ((int i, (string folder, string name)) in icons.Index())
        {
            SceneObject box = page.FindChild($"{folder}{name}/Box")!;
            box.FindChild("Icon")!.GetComponent<CRawImage>()!.Texture = Resources.Load<Texture>($"Textures/{folder}/{name}");
            box.FindChild("Back")!.GetComponent<CImage>()!.ChangeSprite(folder == "Skills" ? s_qualities[0] : s_qualities[i % s_qualities.Length]);
            // Skills have a frame of their own, and the marks of effects none at all.
            UGUIUtility.SetActive(box.FindChild("Back")!.Transform, folder != "Buffs");
            UGUIUtility.SetActive(box.FindChild("Frame")!.Transform, folder == "Skills");
        }
        Run(0.2f);
        Shoot();
        EngineObject.DestroyNow(page.Transform.Parent!.SceneObject);
    }
}
