using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Latin and Chinese text in all sizes, in a small and in a large picture.</summary>
internal sealed class TextSheet : Sheet
{
    private static readonly float[] s_sizes = [28f, 34f, 42f, 56f, 84f];

    protected override void Draw()
    {
        Paper paper = new();
        foreach (float size in s_sizes)
        {
            foreach (bool isBold in new[] { false, true })
            {
                Text text = Paper.Write<Text>(paper.Row(size * 1.15f), 0f, 0f, 1008f, size * 1.15f, $"{size} Blade of Dunes 沙丘之刃 Lv. 12 (+25%)", size);
                (text.IsBold, text.Fit, text.Wraps) = (isBold, TextFit.Dots, false);
            }
        }
        Paper.Write<Text>(paper.Row(230f, "Wrapped"), 0f, 0f, 1008f, 230f,
            "The wind has buried the city’s gates, and what is “dead” still walks beneath. Bring light, water and a well-kept blade.\n"
            + "风沙掩埋了城门，“亡者”仍在地下游荡（据说如此）。带上火把、清水和一把好刀；其余的，就看你的运气了！").Alignment = Align.TopLeft;
        Places(paper.Row(220f, "Alignment, and texts that shrink or end in dots"));
        Effects(paper.Row(120f, "Outline and shadow"));
        Shoot();
        Screen.SetResolution(1080, 1920);
        Shoot();
    }

    protected override int Height => 972;

    private static void Places(Transform row)
    {
        for (int i = 0; i < 9; i++)
        {
            Image box = Paper.Box(row, i % 3 * 220f, i / 3 * 74f, 210f, 68f, Paper.Teal);
            Paper.Write<Text>(box.Transform, 0f, 0f, 210f, 68f, ((Align)i).ToString(), 28f).Alignment = (Align)i;
        }
        foreach (TextFit fit in Enum.GetValues<TextFit>())
        {
            Image box = Paper.Box(row, 670f, (int)fit * 74f, 250f, 68f, Paper.Teal);
            Text text = Paper.Write<Text>(box.Transform, 0f, 0f, 250f, 68f, "Too long for this box 太长了", 34f);
            (text.Fit, text.Wraps) = (fit, false);
        }
    }

    private static void Effects(Transform row)
    {
        Text hit = Paper.Write<Text>(row, 0f, 0f, 300f, 110f, "-1,234", 84f, "#FFE066");
        (hit.IsBold, hit.OutlineWidth, hit.OutlineColor) = (true, 5f, Color.Hex("#7A2F1C"));
        Text heal = Paper.Write<Text>(row, 330f, 0f, 300f, 110f, "治疗 +88", 56f, "#7BE0A2");
        (heal.IsBold, heal.OutlineWidth, heal.OutlineColor, heal.ShadowOffset) = (true, 3f, Color.Hex(Paper.Ink), new(0f, -5f));
        Text title = Paper.Write<Text>(row, 660f, 0f, 340f, 110f, "Chapter 3", 56f);
        (title.ShadowOffset, title.ShadowColor) = (new(3f, -3f), Color.Black);
    }
}
