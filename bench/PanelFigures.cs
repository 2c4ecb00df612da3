using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.UI;
using GameLogic.UI.Kit;

namespace Velmora.Bench;

/// <summary>How long the player waits for a panel whose template is loaded.</summary>
internal sealed class PanelFigures : Figures
{
    private const int Elements = 300;

    private sealed class Bag() : SharpIPanel("Bag");

    public override void Measure()
    {
        using HeadlessHost host = new();
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        ResourceDefine.InitAllPath();
        new SceneObject("UIRoot", typeof(RectTransform), typeof(Canvas), typeof(CCanvasScaler), typeof(Raycaster)) { Tag = "UIRoot", Layer = Layers.UI }.AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        Resources.Give(ResourceDefine.UIPATH + "Bag", NewTemplate());
        // Without the closing animation, which would let the next one wait.
        API.Gui.switching = true;
        Print("opening a panel of 300 elements, its first picture and its end", Median(50, () =>
        {
            API.Gui.ShowPanelHighestSynch<Bag>();
            host.Step();
            API.Gui.DestroyPanel<Bag>();
        }));
    }

    /// <summary>Fifty item boxes of six elements each, as a bag has them.</summary>
    private static SceneObject NewTemplate()
    {
        SceneObject template = new("Bag", typeof(RectTransform), typeof(Canvas), typeof(Raycaster), typeof(CPanel), typeof(CViewPopUP)) { Layer = Layers.UI };
        template.RectTransform.SetInsets(0f, 0f, 0f, 0f);
        for (int i = 0; i < Elements / 6; i++)
        {
            Transform box = Add<CButton>(template.Transform, new Vector2(i % 5 * 200f - 400f, i / 5 * 180f - 800f), 180f);
            Add<CImage>(box, default, 180f);
            Add<CRawImage>(box, default, 150f);
            Add<CImage>(box, new Vector2(60f), 40f);
            Add<CText>(box, new Vector2(0f, -70f), 120f).GetComponent<CText>()!.text = $"{i * 7}";
            Add<CRaycast>(box, default, 180f);
        }
        template.SetActive(false);
        return template;
    }

    private static Transform Add<T>(Transform parent, Vector2 place, float size) where T : Component
    {
        SceneObject added = new(typeof(T).Name, typeof(RectTransform), typeof(T)) { Layer = Layers.UI };
        added.Transform.SetParent(parent, keepWorld: false);
        (added.RectTransform.AnchoredPosition, added.RectTransform.Size) = (place, new Vector2(size));
        return added.Transform;
    }
}
