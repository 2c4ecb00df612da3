/*
 * Checks scrolling lists that show long data with a few reused rows. Fill gives a list its cell
 * class, then its items, then refreshes it and steps one frame; InView turns the rows back into
 * item numbers and distances from the upper edge, which the tests compare with plain arithmetic.
 * Cell records what the list tells it in static state shared by the tests, so the constructor
 * resets the row growth and the test that reads the record clears it first. Grids, horizontal
 * lists and scripted cells use markup of their own or a changed copy of the common one.
 */
using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class ListTests
{
    /// <summary>
    /// Rows of 90 with a spacing of 10 repeat every 100, so the view of 800 holds eight. The
    /// inactive Row is the pattern from which the pool makes the rows.
    /// </summary>
    private const string Hanging = """
        <SharpLoopVerticalRect name="list" rect="600x800" content="Content">
          <ScrollRectPool poolName="row" poolObjectPrefab="Row"/>
          <HitArea/>
          <RectMask/>
          <VerticalLayout name="Content" rect="top *x0" pivot="top" expandsWidth="true" spacing="10"/>
          <Object name="Row" rect="*x90" active="false"><CText name="Text"/></Object>
        </SharpLoopVerticalRect>
        """;

    /// <summary>Shows a number; a row grows by it when it is asked to.</summary>
    public class Cell : SharpScrollCell
    {
        public static readonly List<string> Told = [];
        public static bool Grows { get; set; }

        public override void Init() => Told.Add("init");

        public override void SetData(object? data)
        {
            // The base stores the value before anything can throw, so InView can still read the
            // number of a cell that failed.
            base.SetData(data);
            Told.Add($"set {data}{(selected ? " selected" : "")}");
            if (data is < 0)
            {
                throw new InvalidOperationException("no such level");
            }
            // Heights run from 60 to 159 and differ between neighbours: item 1 gets 97, item 2
            // gets 134 and item 3 gets 71.
            if (Grows)
            {
                ((RectTransform)Transform).Size = new Vector2(0f, 60f + (int)data! * 37 % 100);
            }
        }

        public override void ClearData()
        {
            // The value is recorded before the base is called, while the cell still holds it.
            Told.Add($"clear {m_data}");
            base.ClearData();
        }
    }

    /// <summary>
    /// xUnit makes a new instance for each test, so rows start without growth even after a test
    /// that switched it on.
    /// </summary>
    public ListTests() => Cell.Grows = false;

    private static SharpLoopScrollRect Fill(Stage stage, int count)
    {
        SharpLoopScrollRect list = stage.Get<SharpLoopScrollRect>("list");
        list.SetCellClass<Cell>();
        list.SetObjectsToFill(Enumerable.Range(0, count).ToList());
        list.RefreshCells(true);
        // A frame for the layout; the positions that InView reads depend on it.
        stage.Host.Step();
        return list;
    }

    /// <summary>The items in view, each with the distance of its upper edge from the view's.</summary>
    private static (int Item, float Top)[] InView(Stage stage)
    {
        Transform content = stage["list/Content"].Transform;
        // The middle of the view is at 0 and its upper edge at 400, so a row whose upper edge is
        // at 300 has a Top of 100. Rows that lie wholly above or below the view are left out,
        // though the list may keep them. A row without a Cell or without a number would fail here.
        return [.. Enumerable.Range(0, content.ChildCount).Select(content.GetChild).Cast<RectTransform>()
            .Select(row => (Item: (int)row.GetComponent<Cell>()!.m_data!, Top: 400f - row.Position.Y - row.Rect.YMax, Row: row))
            .Where(shown => shown.Top < 800f && shown.Top + shown.Row.Size.Y > 0f)
            .Select(static shown => (shown.Item, shown.Top))];
    }

    [Fact]
    public void A_long_list_has_rows_only_where_one_looks()
    {
        using Stage stage = new(Hanging);
        SharpLoopScrollRect list = Fill(stage, 10_000);
        Assert.Equal(Enumerable.Range(0, 8), InView(stage).Select(static shown => shown.Item));
        int most = 0;
        for (int i = 0; i < 300; i++)
        {
            // Set anew in each frame, so that the speed does not die down.
            list.Velocity = new Vector2(0f, 3000f);
            stage.Host.Step();
            (int Item, float Top)[] shown = InView(stage);
            // At most the spacing of 10 may be empty above the first row. The last must begin at
            // about 700 or lower, which brings its end to 790 and leaves no more than a spacing
            // below.
            Assert.True(shown[0].Top <= 10.1f && shown[^1].Top >= 699f, $"frame {i}: a gap around {shown[0]}");
            Assert.Equal(Enumerable.Range(shown[0].Item, shown.Length), shown.Select(static row => row.Item));
            most = Math.Max(most, stage["list/Content"].Transform.ChildCount);
        }
        // One frame moves 3000 / 60 * 0.967 = 48.35, and 300 frames move 14505. Item 144 ends at
        // 14490 and is gone; item 145 begins at 14500 and is the first in view.
        Assert.Equal(145, InView(stage)[0].Item);
        Assert.InRange(most, 9, 12);
    }

    [Fact]
    public void Rows_of_any_height_pass_by_without_a_jerk()
    {
        using Stage stage = new(Hanging);
        Cell.Grows = true;
        SharpLoopScrollRect list = Fill(stage, 500);
        // The ways are about 1740 and 4835 forward and 3288 back, so the list never meets its
        // beginning, where it could not follow the speed.
        foreach (float speed in (float[])[900f, 2500f, -1700f])
        {
            for (int i = 0; i < 120; i++)
            {
                (int Item, float Top)[] before = InView(stage);
                list.Velocity = new Vector2(0f, speed);
                stage.Host.Step();
                // Joined by item, so that only rows seen both before and after the frame are
                // compared. Adding or dropping a row of another height at either end must not
                // shift them.
                float[] moves = [.. InView(stage).Join(before, static now => now.Item, static then => then.Item, static (now, then) => then.Top - now.Top)];
                Assert.NotEmpty(moves);
                Assert.All(moves, move => Assert.Equal(speed / 60f * 0.967f, move, 0.1f));
            }
        }
    }

    [Fact]
    public void Rows_stay_under_the_finger()
    {
        using Stage stage = new(Hanging);
        Cell.Grows = true;
        Fill(stage, 500).NormalizedPosition = new Vector2(0f, 0.5f);
        stage.Host.Step();
        (int Item, float Top) before = InView(stage)[5];
        for (int i = 0; i < 3; i++)
        {
            stage.Drag("list", 0f, 380f);
            // Measured against the same start in all three rounds, so an error that grows with
            // each drag would show. Single also fails if the row has left the view.
            Assert.Equal(380f, before.Top - InView(stage).Single(row => row.Item == before.Item).Top, 30f);
            stage.Drag("list", 0f, -380f);
        }
    }

    [Fact]
    public void The_bar_the_wheel_and_the_position_reach_every_item()
    {
        using Stage stage = new(Hanging);
        SharpLoopScrollRect list = Fill(stage, 10_000);
        list.NormalizedPosition = new Vector2(0f, 0.5f);
        stage.Host.Run(0.5f);
        // 0 is the beginning and 1 the end. Of 10,000 items eight fit in the view, so (10,000 - 8)
        // / 2 = 4996 lie above it at one half.
        Assert.Equal(4996, InView(stage)[0].Item);
        Assert.Equal(0.5f, list.NormalizedPosition.Y, 1e-4f);

        list.NormalizedPosition = new Vector2(0f, 1f);
        stage.Host.Run(0.5f);
        Assert.Equal(9_999, InView(stage)[^1].Item);
        Assert.True(list.IsEnd);

        // The wheel acts where the pointer is, so it is put over the list first.
        Hands.Move(Hands.MiddleOf(stage["list"]));
        Hands.Scroll(new Vector2(0f, 1f));
        stage.Finish();
        stage.Host.Run(1f);
        Assert.False(list.IsEnd);
        // Five notches down after one up go beyond the end, and the list must settle with its last
        // row at 800 - 90 = 710.
        Hands.Scroll(new Vector2(0f, -5f));
        stage.Finish();
        stage.Host.Run(1f);
        (int item, float top) = InView(stage)[^1];
        Assert.Equal((9_999, 710f), (item, MathF.Round(top)));
    }

    [Fact]
    public void A_list_can_be_shown_from_its_end()
    {
        using Stage stage = new(Hanging);
        SharpLoopScrollRect list = Fill(stage, 100);
        list.MoveToEnd();
        Assert.Equal((99, 710f), InView(stage)[^1]);
        list.AddItemAtLast(100);
        list.MoveToEnd();
        stage.Host.Run(0.3f);
        Assert.Equal((100, 710f), InView(stage)[^1]);

        // Too short to reach the end of the view, it stays at the top.
        list.SetObjectsToFill(new[] { 7, 8 });
        list.MoveToEnd();
        stage.Host.Run(0.3f);
        Assert.Equal([(7, 0f), (8, 100f)], InView(stage));
    }

    [Fact]
    public void Cells_are_set_up_once_and_told_of_each_item()
    {
        using Stage stage = new(Hanging);
        LibraryLog log = new();
        Cell.Told.Clear();
        SharpLoopScrollRect list = stage.Get<SharpLoopScrollRect>("list");
        // Chosen before the list is filled, so that the first round of SetData already reports
        // item 1 as selected.
        list.m_SelectedIndex = 1;
        Fill(stage, 2);
        Assert.Equal(["init", "set 0", "init", "set 1 selected"], Cell.Told);

        Cell.Told.Clear();
        list.FreshSingleItem(5, 1);
        // Index 2 is past the last of the two items, so nothing may be told for it.
        list.FreshSingleItem(6, 2);
        list.RemoveSingleItem(0);
        // Removing item 0 makes no "clear 0": its row is written over with 5, now at index 0 and
        // no longer selected, and the spare row that also held 5 is cleared.
        Assert.Equal(["set 5 selected", "set 5", "clear 5"], Cell.Told);
        Assert.Equal([(5, 0f)], InView(stage));

        Cell.Told.Clear();
        list.SetObjectsToFill(new List<int>());
        Assert.Equal(["clear 5"], Cell.Told);

        // A cell that fails is told, and the others are shown.
        list.SetObjectsToFill(new[] { 1, -2, 3 });
        list.RefreshCells(true);
        Assert.Equal([(1, 0f), (-2, 100f), (3, 200f)], InView(stage));
        Assert.Contains("list = list index = 1 exception => System.InvalidOperationException: no such level", string.Concat(log.Take()));
        list.SetObjectsToFill((int[]?)null);
        // The Take above emptied the log, so the warning stands alone here.
        Assert.Equal(["Warning: LoopScroolRect SetObjectsToFull values is null !"], log.Take());
    }

    [Fact]
    public void Further_pages_are_asked_for_when_the_rows_reach_them()
    {
        using Stage stage = new(Hanging);
        SharpLoopScrollRect list = stage.Get<SharpLoopScrollRect>("list");
        List<int> pages = [];
        list.mFreshItemAmouts = 20;
        list.mNewEndItem = reached =>
        {
            pages.Add(reached);
            if (reached < 60)
            {
                // The list is replaced by a longer one from within the callback, while it is
                // scrolling. At 60 it is left as it is, and the end must not be reported a second
                // time.
                list.SetObjectsToFill(Enumerable.Range(0, reached + 20).ToList());
            }
        };
        Fill(stage, 20);
        // 200 frames move about 9670, more than the 6000 that 60 rows take up, so the last page is
        // surely reached.
        for (int i = 0; i < 200; i++)
        {
            list.Velocity = new Vector2(0f, 3000f);
            stage.Host.Step();
        }
        Assert.Equal([20, 40, 60], pages);
        stage.Host.Run(1f);
        (int item, float top) = InView(stage)[^1];
        Assert.Equal((59, 710f), (item, MathF.Round(top)));
    }

    [Theory]
    [InlineData("SharpLoopVerticalRect", "<GridLayout name='Content' rect='top *x0' pivot='top' cellSize='190' spacing='10' constraint='FixedColumns' constraintCount='3'/>", 3, 0f, 1f)]
    [InlineData("SharpLoopHorizontalRect", "<GridLayout name='Content' rect='left 0x*' pivot='left' cellSize='190' spacing='10' constraint='FixedRows' constraintCount='4'/>", 4, -1f, 0f)]
    [InlineData("SharpLoopHorizontalRect", "<HorizontalLayout name='Content' rect='left 0x*' pivot='left' expandsHeight='true' spacing='10'/>", 1, -1f, 0f)]
    public void Lists_lie_or_hang_in_any_number_of_lines(string list, string content, int perLine, float x, float y)
    {
        using Stage stage = new($"""
            <{list} name="list" rect="600x800" content="Content"><ScrollRectPool poolName="row" poolObjectPrefab="Row"/><RectMask/>{content}<Object name="Row" rect="190x190" active="false"/></{list}>
            """);
        // 1,001 leaves the last line unfilled: 333 full lines of three and two more items, or 250
        // of four and one more.
        SharpLoopScrollRect filled = Fill(stage, 1_001);
        for (int i = 0; i < 100; i++)
        {
            filled.Velocity = new Vector2(x, y) * 3000f;
            stage.Host.Step();
            // The view shows three or four lines of 200; a few more may be kept, but never the
            // whole list.
            Assert.InRange(stage["list/Content"].Transform.ChildCount, perLine * 3, perLine * 8);
        }
        // InView measures only downwards, so the rows are read directly, with those outside the
        // view, in the order of the children.
        int[] items = [.. Enumerable.Range(0, stage["list/Content"].Transform.ChildCount).Select(i => (int)stage["list/Content"].Transform.GetChild(i).GetComponent<Cell>()!.m_data!)];
        Assert.Equal(Enumerable.Range(items[0], items.Length), items);
        // 100 frames move 4835, which is 24 lines of 200. Two lines either way allow for rows kept
        // outside the view.
        Assert.Equal(24 * perLine, items[0], 2f * perLine);
        filled.NormalizedPosition = new Vector2(x < 0f ? 1f : 0f, y);
        stage.Host.Run(0.5f);
        // itemTypeEnd is one past the last item shown.
        Assert.Equal(1_001, filled.itemTypeEnd);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(10, false)]
    [InlineData(10, true)]
    [InlineData(27, false)]
    public void A_grid_that_gets_shorter_hides_none_of_its_items(int left, bool toEnd)
    {
        using Stage stage = new("""
            <SharpLoopVerticalRect name="list" rect="800x800" content="Content">
              <ScrollRectPool poolName="row" poolObjectPrefab="Row"/>
              <GridLayout name="Content" rect="top *x0" pivot="top" cellSize="190" spacing="10" constraint="FixedColumns" constraintCount="4"/>
              <Object name="Row" rect="190x190" active="false"/>
            </SharpLoopVerticalRect>
            """);
        SharpLoopScrollRect list = Fill(stage, 40);
        // At the end of 40 items the view shows 24 to 39. With 27 left some of these remain, with
        // 10 or 3 none, and the list has to move back to where items are.
        list.MoveToEnd();
        stage.Host.Run(0.5f);
        list.SetObjectsToFill(Enumerable.Range(0, left).ToList());
        if (toEnd)
        {
            list.MoveToEnd();
        }
        else
        {
            list.RefreshCells(false);
        }
        stage.Host.Run(1f);
        Assert.Equal(left - 1, InView(stage)[^1].Item);
        list.NormalizedPosition = Vector2.Zero;
        stage.Host.Run(1f);
        Assert.Equal(Enumerable.Range(0, Math.Min(left, 16)).Select(static item => (item, item / 4 * 200f)), InView(stage).Select(static shown => (shown.Item, MathF.Round(shown.Top))));
    }

    [Fact]
    public void A_list_can_be_filled_while_it_is_hidden()
    {
        using Stage stage = new(Hanging);
        Cell.Grows = true;
        Fill(stage, 100);
        (int Item, float Top)[] shown = InView(stage);
        UGUIUtility.SetActive(stage.Get<SharpLoopScrollRect>("list"), false);
        Fill(stage, 0);
        Fill(stage, 100);
        UGUIUtility.SetActive(stage.Get<SharpLoopScrollRect>("list"), true);
        // Compared without another step, so the rows must be in place as soon as the list is
        // shown, with the same heights and positions.
        Assert.Equal(shown, InView(stage));
    }

    [Fact]
    public void Toggles_on_the_rows_exclude_each_other()
    {
        using Stage stage = new(Hanging.Replace("<HitArea/>", "<HitArea/><CToggleGroup/>").Replace("</Object>", "<CToggle name='Toggle' group='../..'><HitArea/></CToggle></Object>"));
        Fill(stage, 30);
        CToggleGroup group = stage.Get<CToggleGroup>("list");
        group.SetIndex(1);
        stage.Tap("list/Content/Row/Toggle");
        Transform rows = stage["list/Content"].Transform;
        // The tap hits the first row and must switch off the second, which SetIndex had chosen.
        // Child 0 of a row is its text and child 1 the toggle.
        Assert.Equal([0], Enumerable.Range(0, rows.ChildCount).Where(i => rows.GetChild(i).GetChild(1).GetComponent<CToggle>()!.isOn));
        Assert.Equal((0, rows.ChildCount), (group.selectIndex, group.Toggles.Count));
    }

    [Fact]
    public void Cells_can_be_written_in_a_script()
    {
        using Stage stage = new(Hanging.Replace("SharpLoop", "LuaLoop"));
        LibraryLog log = new();
        // The paths and the script environment have to stand before the list is given a script as
        // its cell class.
        ResourceDefine.InitAllPath();
        XLuaManager.Ins.InitLuaEnv();
        PanelGame.Script("Cells/Bag", """
            Bag = {}
            function Bag:Init() self.text = this:GetText("Text") end
            function Bag:SetData(value)
                self.text.text = "item " .. value
                this:DispatchEvent(7, nil)
            end
            function Bag:ClearData() self.text.text = "" end
            function Bag:Destroy() end
            """);
        LuaLoopScrollRect list = stage.Get<LuaLoopScrollRect>("list");
        int heard = 0;
        list.AddEventListener(7, _ => heard++);
        list.SetCellClass("Cells/Bag");
        list.SetObjectsToFill(new[] { 5, 6 });
        list.RefreshCells(true);
        string[] Texts() => [.. list.Content!.SceneObject.GetComponentsInChildren<CText>().Select(static text => text.text)];
        Assert.Equal(["item 5", "item 6"], Texts());
        list.RemoveSingleItem(0);
        Assert.Equal(["item 6"], Texts());
        // Two cells were set at first, and after the removal the remaining item was set again: 2 +
        // 1 events.
        Assert.Equal(3, heard);
        // Destroyed while the log is still listening, so an error in the script's Destroy would be
        // found too.
        EngineObject.DestroyNow(stage["list"]);
        Assert.Empty(log.Take());
    }
}
