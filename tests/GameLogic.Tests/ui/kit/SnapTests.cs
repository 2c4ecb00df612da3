/*
 * Checks that a pager of three pages, each as wide as its view, comes to rest on a single page. A
 * row of the theory is a list of deeds, separated by commas and played one after another, each
 * with time to settle. Then the page in the middle, the last one reported and the page number must
 * agree.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class SnapTests
{
    private const string Pages = """
        <ScrollSnap name="pages" rect="600x400" content="View/Content" vertical="false">
          <HitArea/>
          <RectMask name="View">
            <HorizontalLayout name="Content" rect="left 0x*" pivot="left"><Object name="a" rect="600x400"/><Object name="b" rect="600x400"/><Object name="c" rect="600x400"/></HorizontalLayout>
          </RectMask>
        </ScrollSnap>
        """;

    /// <summary>The page in the middle of the view, once all is at rest.</summary>
    private static string Seen(Stage stage)
    {
        stage.Host.Run(0.5f);
        // Position 0 is the middle of the view. Single fails both when no page is there and when
        // the pager stopped between two.
        return Enumerable.Range(0, 3).Select(stage["pages/View/Content"].Transform.GetChild).Single(static page => MathF.Abs(page.Position.X) < 0.1f).Name;
    }

    [Theory]
    [InlineData("drag -200", "a")]
    [InlineData("drag -400", "b")]
    [InlineData("fling -250", "b")]
    [InlineData("drag 400", "a")]
    [InlineData("wheel -1", "b")]
    [InlineData("wheel -1, wheel -3", "c")]
    [InlineData("wheel -1, wheel 1", "a")]
    [InlineData("wheel 1", "a")]
    [InlineData("page 2", "c")]
    [InlineData("page 2, page 9, drag 400", "b")]
    public void One_page_is_always_in_the_middle(string deeds, string seen)
    {
        using Stage stage = new(Pages);
        // The rows mark the limits: a drag of 200 falls back and one of 400 passes half of the
        // 600, while a fling of 250 turns the page by its speed. Page 9 does not exist, and the
        // pager stays on the last, from which a drag of 400 leads back to b.
        ScrollSnap pages = stage.Get<ScrollSnap>("pages");
        List<string> told = [];
        pages.onCenter.Add(page => told.Add(page.Name));
        Assert.Equal(0, pages.CurrentPage);
        foreach (string deed in deeds.Split(", "))
        {
            float size = float.Parse(deed.Split(' ')[1]);
            Vector2 middle = Hands.MiddleOf(stage["pages"]);
            switch (deed.Split(' ')[0])
            {
                case "drag":
                    stage.Drag("pages", size, 0f);
                    break;
                case "fling":
                    Hands.Fling(middle, middle + new Vector2(size * pages.GetComponentInParent<Canvas>()!.ScaleFactor, 0f));
                    break;
                case "wheel":
                    Hands.Move(middle);
                    Hands.Scroll(new Vector2(0f, size));
                    break;
                default:
                    pages.CurrentPage = (int)size;
                    break;
            }
            stage.Finish();
            stage.Host.Run(0.5f);
        }
        // told[^1] needs at least one report, so onCenter must also speak when the pager ends on
        // the page it began with.
        Assert.Equal((seen, seen), (Seen(stage), told[^1]));
        Assert.Equal(seen[0] - 'a', pages.CurrentPage);
    }

    [Fact]
    public void A_page_can_be_chosen_before_the_first_picture()
    {
        using Stage stage = new("<Object name='place'/>");
        SceneObject pages = SceneObject.Instantiate(Importers.Template("pages", Pages), stage["place"].Transform.Parent!);
        // Set straight after creation, with no step in between, so the choice must survive the
        // first layout of the pages.
        pages.GetComponent<ScrollSnap>()!.CurrentPage = 1;
        Assert.Equal("b", Seen(stage));
    }
}
