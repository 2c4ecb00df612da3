using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Rows, columns and grids that place their elements, and bubbles that grow with their texts.</summary>
internal sealed class LayoutSheet : Sheet
{
    private static readonly string[] s_words = ["Sword", "刀", "Shield of the guard", "Urn", "蝎子毒液"];

    protected override void Draw()
    {
        Paper paper = new();
        foreach (Align align in new[] { Align.Left, Align.Center, Align.BottomRight })
        {
            HorizontalLayout row = Group<HorizontalLayout>(paper.Row(80f, $"Row, {align}"), 1008f, 80f);
            (row.Spacing, row.Alignment, row.Padding) = (12f, align, new Margin(10f));
            Fill(row);
        }
        HorizontalLayout tabs = Group<HorizontalLayout>(paper.Row(80f, "Row that shares its width"), 1008f, 80f);
        (tabs.Spacing, tabs.ExpandsWidth, tabs.ExpandsHeight) = (12f, true, true);
        Fill(tabs);

        RectTransform place = paper.Row(380f, "Column, and grids with as many columns as fit, 3 columns, 2 rows");
        VerticalLayout column = Group<VerticalLayout>(place, 240f, 380f);
        (column.Spacing, column.ExpandsWidth, column.Padding) = (12f, true, new Margin(10f));
        Fill(column);
        foreach (GridConstraint constraint in Enum.GetValues<GridConstraint>())
        {
            GridLayout grid = Group<GridLayout>(place, 240f, 380f, 256f * ((int)constraint + 1));
            (grid.CellSize, grid.Spacing, grid.Constraint, grid.ConstraintCount) = (new Vector2(64f), new Vector2(10f), constraint, constraint == GridConstraint.FixedRows ? 2 : 3);
            for (int i = 1; i <= 6; i++)
            {
                Paper.Write<Text>(Paper.Box(grid.Transform, 0f, 0f, 10f, 10f, Paper.Teal).Transform, 0f, 0f, 64f, 64f, $"{i}").Alignment = Align.Center;
            }
        }

        place = paper.Row(420f, "Bubbles as large as their texts");
        float top = 0f;
        foreach (string said in new[] { "Hm.", "你好，旅行者！", "The third room is full of scorpions. Whoever goes in there without a torch will not come back, they say." })
        {
            VerticalLayout bubble = Group<VerticalLayout>(place, 0f, 0f, 0f, top);
            bubble.Padding = new Margin(24f, 12f, 24f, 12f);
            SizeFitter fitter = bubble.SceneObject.AddComponent<SizeFitter>();
            (fitter.FitsWidth, fitter.FitsHeight) = (true, true);
            Text text = Paper.Write<Text>(bubble.Transform, 0f, 0f, 0f, 0f, said);
            text.SceneObject.AddComponent<LayoutElement>().PreferredWidth = MathF.Min(text.PreferredWidth, 600f);
            Layout.Arrange(bubble.RectTransform);
            bubble.RectTransform.AnchoredPosition = new Vector2(bubble.RectTransform.Size.X / 2f, -top - bubble.RectTransform.Size.Y / 2f);
            top += bubble.RectTransform.Size.Y + 16f;
        }
        Shoot();
    }

    private static T Group<T>(Transform parent, float width, float height, float left = 0f, float top = 0f) where T : LayoutGroup =>
        Paper.Box(parent, left, top, width, height, "#2A4A56").SceneObject.AddComponent<T>();

    private static void Fill(LayoutGroup group)
    {
        foreach (string word in s_words)
        {
            HorizontalLayout label = Group<HorizontalLayout>(group.Transform, 0f, 0f);
            (label.Padding, label.Alignment) = (new Margin(16f, 4f, 16f, 4f), Align.Center);
            label.GetComponent<Image>()!.Color = Color.Hex(Paper.Brass);
            Text text = Paper.Write<Text>(label.Transform, 0f, 0f, 0f, 0f, word, 28f, Paper.Ink);
            (text.Wraps, text.Fit) = (false, TextFit.Dots);
        }
    }
}
