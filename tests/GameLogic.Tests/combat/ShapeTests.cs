/*
 * Checks the flat geometry behind hit ranges with plain numbers, so no host or units are needed.
 * Sectors come from RangeFactory as in play, while circles, rectangles, lines and triangles are
 * built directly and handed to ShapeCollision. The rows sit just inside and just outside a border,
 * which pins down whether touching it counts.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class ShapeTests
{
    // The sector looks along z from the origin. Heights differ on purpose: they must not matter.
    [Theory]
    [InlineData(5, 0, 90, 0, 5.1, 0.2, true)]
    [InlineData(5, 0, 90, 0, 5.3, 0.2, false)]
    [InlineData(5, 0, 90, 3.1, 2.9, 0.2, true)] // 1.9 degrees outside, nearer than its radius.
    [InlineData(5, 0, 90, 3.4, 2.6, 0.2, false)]
    [InlineData(5, 0, 90, 3.1, 2.9, 0, false)]
    [InlineData(5, 1, 90, 3.1, 2.9, 0.2, false)]
    [InlineData(5, 2, 90, 0, 1.5, 0.5, false)]
    [InlineData(5, 2, 90, 0, 1.6, 0.5, true)]
    [InlineData(5, 0, 360, 0, -4, 0.2, true)]
    [InlineData(5, 0, 180, 0, -4, 0.2, false)]
    // Right behind a narrow one, whose edges do not go on there.
    [InlineData(9, 0, 16, 0, -2, 0.5, false)]
    [InlineData(9, 0, 16, 0, -0.4, 0.5, true)]
    [InlineData(5, 0, 90, 0, 0, 0.2, true)]
    public void A_sector_of_a_ring_is_touched(float max, float min, int angle, float x, float z, float radius, bool expected)
    {
        // Halved radii and a scale of 2 give back the row's own numbers, for example 2.5 * 2 = 5.
        // The point (3.1, 2.9) is 0.2 / 1.414 = 0.14 from the 45 degree edge, so a radius of 0.2
        // touches it. With an inner radius of 1 the same circle misses, as then its centre must
        // lie within the angle.
        RadiusTypeInfo row = new() { radiusMax = max / 2f, radiusMin = min / 2f, radiusAngle = angle };
        HitRangeCylinder range = (HitRangeCylinder)RangeFactory.Ins.GetRange((int)AttackType.SECTOR, row, 2f);
        Assert.Equal((AttackType.SECTOR, max), (range.attackType, range.distance));
        Assert.Equal(expected, ShapeCollision.CheckCricleInSector(Vector3.Zero, new Vector3(0f, 3f, 2f), new Vector3(x, 0.5f, z), radius, range));
    }

    // Turned by 90 degrees, the same circle lies the other way round.
    [Theory]
    [InlineData(2, 6, 1.4, 0, true)]
    [InlineData(2, 6, 1.6, 0, false)]
    [InlineData(2, 6, 1.5, 0, false)]
    [InlineData(2, 6, 0.5, 2.9, true)]
    [InlineData(2, 6, 1.3, 3.3, true)]
    [InlineData(2, 6, 1.4, 3.4, false)]
    [InlineData(0.4, 1.2, 0, 0.5, true)]
    [InlineData(0.4, 1.2, 0, 0.6, false)] // So small a rectangle reaches only what stands in its middle.
    public void A_rectangle_is_touched(float width, float height, float x, float z, bool expected)
    {
        Vector2 centre = new(10f, -4f);
        // The direction has length 7 to show that only its bearing matters. At width 2 a circle of
        // radius 0.5 must come nearer than 1.5, so 1.5 itself misses. At the corner, offsets of
        // 0.3 and 0.3 make 0.42 and hit, while 0.4 and 0.4 make 0.57 and miss.
        Assert.Equal(expected, ShapeCollision.CheckCricleInRectangle(new Cricle2D(centre + new Vector2(x, z), 0.5f), new Rectangle2D(centre, new Vector2(0f, 7f), width, height)));
        Assert.Equal(expected, ShapeCollision.CheckCricleInRectangle(new Cricle2D(centre + new Vector2(z, -x), 0.5f), new Rectangle2D(centre, MathF.PI / 2f, width, height)));
    }

    [Theory]
    [InlineData(0, 0, 4, 0, 0, 0, 0, 0)]
    [InlineData(0, 0, 0, 0, 3, 4, 5, 1)]
    [InlineData(0, 0, 4, 0, -3, 4, 5, -2)]
    [InlineData(0, 0, 4, 0, 7, 4, 5, -1)]
    [InlineData(0, 0, 4, 0, 1, 2, 2, 1)]
    [InlineData(0, 0, 0.3, 0.1, 0.15, 0.05, 0, 1)]
    public void The_distance_to_a_line_between_two_points(float ax, float ay, float bx, float by, float x, float y, float expected, int place)
    {
        // The place is -2 before the first point, -1 beyond the second, 1 between them and 0 on
        // the first point itself. Two equal points act as one: (3, 4) is 5 away and gives 1.
        Assert.Equal(place, ShapeCollision.GetNearestDistance(new Vector2(ax, ay), new Vector2(bx, by), new Vector2(x, y), out float distance));
        Assert.Equal(expected, distance, tolerance: 1e-3f);
    }

    [Theory]
    [InlineData(1, 1, true, true)]
    [InlineData(2, 0, true, true)]
    [InlineData(3, 3, false, true)]
    [InlineData(5, 1, false, false)]
    [InlineData(-0.1, 1, false, false)]
    public void Points_lie_in_triangles_and_quadrangles(float x, float y, bool inTriangle, bool inQuadrangle)
    {
        (Vector2 p, Vector2 a, Vector2 b, Vector2 c, Vector2 d) = (new(x, y), new(0f, 0f), new(4f, 0f), new(4f, 4f), new(0f, 4f));
        Assert.Equal(inTriangle, ShapeCollision.CheckPointTriangle2D(p, a, b, d));
        // The corners come in the opposite turn here, and the answer must stay the same. Points on
        // an edge, such as (2, 0), are inside.
        Assert.Equal(inTriangle, ShapeCollision.CheckPointTriangle2D(p, d, b, a));
        Assert.Equal(inQuadrangle, ShapeCollision.CheckInSideQuad2D(p, a, b, c, d));
    }

    [Fact]
    public void Borders_of_circles_count_and_upper_edges_of_upright_rectangles_do_not()
    {
        Assert.True(ShapeCollision.CheckCricleInCricle(new Cricle2D(default, 2f), new Cricle2D(new Vector2(3f, 4f), 3f)));
        // The rectangle spans 1 to 4 in x and 2 to 6 in z, and the height of 9 is ignored. Its
        // lower corner belongs to it, but x = 4 does not.
        Assert.True(ShapeCollision.CheckPointInRectangle(new Vector3(1f, 9f, 2f), new Rect(1f, 2f, 3f, 4f)));
        Assert.False(ShapeCollision.CheckPointInRectangle(new Vector3(4f, 9f, 2f), new Rect(1f, 2f, 3f, 4f)));
    }
}
