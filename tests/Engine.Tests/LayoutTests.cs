using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class LayoutTests
{
    private readonly HeadlessHost _host = new();
    private readonly SceneObject _root = new("root", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler)) { Layer = Layers.UI };

    private RectTransform Add(Transform parent, float width, float height, Action<LayoutElement>? wish = null)
    {
        SceneObject thing = new("element", typeof(RectTransform)) { Layer = Layers.UI };
        thing.Transform.SetParent(parent, keepWorld: false);
        thing.RectTransform.Size = new Vector2(width, height);
        wish?.Invoke(thing.AddComponent<LayoutElement>());
        return thing.RectTransform;
    }

    private T Group<T>(float width, float height) where T : LayoutGroup => Add(_root.Transform, width, height).SceneObject.AddComponent<T>();

    /// <summary>Where the elements lie, from the group's upper left corner: "x,y widthxheight".</summary>
    private static string Places(LayoutGroup group)
    {
        Canvases.UpdateLayout();
        Rect all = group.RectTransform.Rect;
        return string.Join(" ", Enumerable.Range(0, group.Transform.ChildCount).Select(i =>
        {
            RectTransform child = (RectTransform)group.Transform.GetChild(i);
            Vector2 corner = new Vector2(child.LocalPosition.X, child.LocalPosition.Y) + new Vector2(child.Rect.X, child.Rect.YMax);
            return FormattableString.Invariant($"{corner.X - all.X:0},{all.YMax - corner.Y:0} {child.Size.X:0}x{child.Size.Y:0}");
        }));
    }

    [Fact]
    public void Elements_keep_their_size_or_take_what_they_wish_for()
    {
        HorizontalLayout row = Group<HorizontalLayout>(400f, 100f);
        (row.Padding, row.Spacing) = (new Margin(10f, 5f, 10f, 5f), 20f);
        Add(row.Transform, 50f, 40f);
        RectTransform wishing = Add(row.Transform, 50f, 40f, wish => (wish.PreferredWidth, wish.PreferredHeight) = (80f, 60f));
        Assert.Equal("10,5 50x40 80,5 80x60", Places(row));
        Assert.Equal(170f, Layout.PreferredWidth(row.RectTransform));
        Assert.Equal(70f, Layout.PreferredHeight(row.RectTransform));

        row.Alignment = Align.BottomRight;
        Assert.Equal("240,55 50x40 310,35 80x60", Places(row));
        wishing.GetComponent<LayoutElement>()!.FlexibleWidth = 1f;
        Assert.Equal("10,55 50x40 80,35 310x60", Places(row));
        (row.ExpandsWidth, row.ExpandsHeight) = (true, true);
        Assert.Equal("10,5 140x90 170,5 220x90", Places(row));
        wishing.SceneObject.SetActive(false);
        Assert.StartsWith("10,5 380x90 ", Places(row));
    }

    [Fact]
    public void Too_little_room_is_shared_down_to_the_minimum()
    {
        VerticalLayout column = Group<VerticalLayout>(100f, 150f);
        Add(column.Transform, 20f, 0f, wish => (wish.MinHeight, wish.PreferredHeight) = (50f, 150f));
        Add(column.Transform, 20f, 0f, wish => (wish.MinHeight, wish.PreferredHeight) = (50f, 50f));
        Assert.Equal("0,0 20x100 0,100 20x50", Places(column));
    }

    [Theory]
    [InlineData(GridConstraint.None, 0, "0,0 40x30 50,0 40x30 100,0 40x30 0,40 40x30")]
    [InlineData(GridConstraint.FixedColumns, 2, "0,0 40x30 50,0 40x30 0,40 40x30 50,40 40x30")]
    [InlineData(GridConstraint.FixedRows, 3, "0,0 40x30 0,40 40x30 0,80 40x30 50,0 40x30")]
    public void A_grid_fills_its_cells(GridConstraint constraint, int count, string places)
    {
        GridLayout grid = Group<GridLayout>(140f, 200f);
        (grid.CellSize, grid.Spacing, grid.Constraint, grid.ConstraintCount) = (new Vector2(40f, 30f), new Vector2(10f), constraint, count);
        for (int i = 0; i < 4; i++)
        {
            Add(grid.Transform, 7f, 7f);
        }
        Assert.Equal(places, Places(grid));
    }

    [Fact]
    public void A_list_grows_with_its_texts_inside_one_call()
    {
        VerticalLayout list = Group<VerticalLayout>(300f, 0f);
        list.ExpandsWidth = true;
        list.SceneObject.AddComponent<SizeFitter>().FitsHeight = true;
        Text text = Add(list.Transform, 0f, 0f).SceneObject.AddComponent<Text>();
        text.Content = "one line";
        Canvases.UpdateLayout();
        float line = list.RectTransform.Size.Y;
        Assert.True(line > 0f);
        Assert.Equal(line, text.RectTransform.Size.Y, 0.01f);
        text.Content = "one line\nand another that needs a third";
        Layout.Arrange(list.RectTransform);
        Assert.Equal(line * 3f, list.RectTransform.Size.Y, 0.01f);
        list.RectTransform.Size = list.RectTransform.Size with { X = 3000f };
        Canvases.UpdateLayout();
        Assert.Equal(line * 2f, list.RectTransform.Size.Y, 0.01f);
    }

    [Fact]
    public void An_element_may_be_moved_until_the_group_has_something_to_place()
    {
        HorizontalLayout row = Group<HorizontalLayout>(400f, 100f);
        RectTransform a = Add(row.Transform, 50f, 50f), b = Add(row.Transform, 50f, 50f);
        Places(row);
        a.AnchoredPosition += new Vector2(0f, -30f);
        Assert.Equal("0,30 50x50 50,0 50x50", Places(row));
        b.Size = new Vector2(60f, 50f);
        Assert.Equal("0,0 50x50 50,0 60x50", Places(row));
        b.SetAsFirstSibling();
        Assert.Equal("0,0 60x50 60,0 50x50", Places(row));
    }
}
