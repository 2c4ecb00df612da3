using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Images stretched, filled and without colour, and masks.</summary>
internal sealed class CanvasSheet : Sheet
{
    private static readonly Color s_brass = Color.Hex(Paper.Brass), s_ink = Color.Hex("#1B3540"), s_blue = Color.Hex(Paper.Blue);

    private readonly Sprite _panel = Paper.Round(64, 20f, 24f, static distance => distance > -3f ? s_brass : s_ink);
    private readonly Sprite _gem = Paper.Round(128, 60f, 0f, static distance => distance > -8f ? s_brass : Color.Lerp(s_blue, Color.White, -distance / 110f));

    // No simple part of the canvas's own height, as in most windows.
    protected override int Height => 972;

    protected override void Draw()
    {
        Paper paper = new();
        Transform row = paper.Row(150f, "Nine slices: corners keep their size");
        Paper.Box(row, 0f, 0f, 60f, 150f, "#FFFFFF", _panel);
        Paper.Box(row, 80f, 0f, 300f, 150f, "#FFFFFF", _panel);
        Paper.Box(row, 400f, 0f, 580f, 64f, "#FFFFFF", _panel);
        Paper.Box(row, 400f, 86f, 28f, 28f, "#FFFFFF", _panel);
        Paper.Box(row, 450f, 86f, 300f, 20f, "#FFFFFF", _panel);

        row = paper.Row(330f, "Filled a quarter, two thirds, and all of it");
        foreach (FillDirection direction in Enum.GetValues<FillDirection>())
        {
            float x = (int)direction * 168f;
            foreach ((int line, float amount) in new[] { (0, 0.25f), (1, 0.667f), (2, 1f) })
            {
                Paper.Box(row, x, line * 110f, 100f, 100f, "#3A5560", _gem);
                Image image = Paper.Box(row, x, line * 110f, 100f, 100f, "#FFFFFF", _gem);
                (image.FillDirection, image.FillAmount) = (direction, amount);
            }
        }

        row = paper.Row(60f, "Bars");
        for (int i = 0; i < 3; i++)
        {
            Paper.Box(row, i * 340f, 0f, 320f, 48f, "#8FA6AD", _panel);
            Image bar = Paper.Box(row, i * 340f, 0f, 320f, 48f, i == 2 ? "#7BE0A2" : Paper.Clay, Paper.Round(48, 20f, 22f, static _ => Color.White));
            bar.FillAmount = 0.15f + i * 0.35f;
        }

        row = paper.Row(120f, "Grey, tinted, faded, turned");
        Paper.Box(row, 0f, 0f, 120f, 120f, "#FFFFFF", _gem).IsGrey = true;
        Paper.Box(row, 150f, 0f, 120f, 120f, "#FF9060", _gem);
        Paper.Box(row, 300f, 0f, 120f, 120f, "#FFFFFF", _gem).SceneObject.AddComponent<CanvasGroup>().Alpha = 0.4f;
        Paper.Box(row, 460f, 10f, 100f, 100f, "#FFFFFF", _panel).Transform.LocalEuler = new Vector3(0f, 0f, 30f);
        Image wide = Paper.Box(row, 620f, 0f, 240f, 120f, "#FFFFFF", _gem);
        wide.KeepsAspect = true;

        row = paper.Row(260f, "Masks: a rectangle, one inside another, and a shape");
        RectMask outer = Paper.Add<RectMask>(row, 0f, 0f, 300f, 250f);
        Fill(outer.Transform, 330f);
        outer = Paper.Add<RectMask>(row, 350f, 0f, 250f, 250f);
        Fill(Paper.Add<RectMask>(outer.Transform, 100f, 60f, 300f, 130f).Transform, 330f);
        SpriteMask shape = Paper.Add<SpriteMask>(row, 680f, 0f, 250f, 250f);
        shape.Sprite = _gem;
        Fill(shape.Transform, 260f);

        row = paper.Row(260f, "A body on a flat panel, under the next panel");
        Canvas back = Panel(row, 1), front = Panel(row, 2);
        Paper.Box(back.Transform, 0f, 0f, 500f, 250f, "#FFFFFF", _panel);
        Transform body = Theatre.Place("units/town/Merchant", default);
        foreach (MeshRenderer part in body.SceneObject.GetComponentsInChildren<MeshRenderer>())
        {
            part.SceneObject.Layer = Layers.UI;
        }
        body.SetParent(back.Transform, keepWorld: false);
        (body.LocalPosition, body.LocalScale, body.LocalEuler) = (new Vector3(-20f, -105f, 0f), new Vector3(100f), new Vector3(0f, 200f, 0f));
        Paper.Write<Text>(Paper.Box(front.Transform, 250f, 120f, 400f, 80f, "#FFFFFF", _panel).Transform, 0f, 0f, 400f, 80f, "in front 在前").Alignment = Align.Center;
        Shoot();
    }

    private static Canvas Panel(Transform parent, int order)
    {
        Canvas panel = Paper.Add<Canvas>(parent, 0f, 0f, 700f, 250f);
        (panel.OverrideSorting, panel.SortingLayer, panel.SortingOrder) = (true, "Normal", order);
        panel.Transform.LocalScale = new Vector3(1f, 1f, 0f);
        return panel;
    }

    private void Fill(Transform parent, float size)
    {
        Paper.Box(parent, 0f, 0f, size, size, Paper.Teal);
        for (int i = 0; i < 16; i++)
        {
            Paper.Box(parent, i % 4 * size / 4f, i / 4 * size / 4f, size / 4f, size / 4f, "#FFFFFF", _gem);
        }
        Paper.Write<Text>(parent, 0f, size / 2f - 40f, size, 80f, "cut 裁剪", 84f).Wraps = false;
    }
}
