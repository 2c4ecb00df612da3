using System.Numerics;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class MathUtilsTests
{
    public static TheoryData<object, object> Results() => new()
    {
        { MathUtils.Distance2D(new Vector3(0f, 5f, 0f), new Vector3(3f, -2f, 4f)), 5f },
        { MathUtils.Distance2DLessEqual(0f, 0f, 3f, 4f, 5f), true },
        { MathUtils.Distance2DLessEqual(Vector3.Zero, new Vector3(3f, 9f, 4f), 4.99f), false },
        { MathUtils.Cube2CirIntersect(0f, 0f, 1f, new Vector3(2f, 9f, 0f), 1f), false },
        { MathUtils.Cube2CirIntersect(0f, 0f, 1f, new Vector3(2f, 9f, 0f), 1.1f), true },
        { MathUtils.GetAngle(Vector3.Zero, new Vector3(0f, 2f, 9f)), 90f },
        { MathUtils.GetServerDegree(Vector3.UnitZ, Vector3.Zero), 0f },
        { MathUtils.GetServerDegree(Vector3.UnitX, Vector3.Zero), 90f },
        { MathUtils.ClampAngle180(190f), -170f },
        { MathUtils.ClampAngle180(-190f), 170f },
        { MathUtils.ClampAngle180(540f), 180f },
        { MathUtils.ClampAngle(270f), -90f },
        { MathUtils.ClampAngle(-270f), -270f },
        { MathUtils.Deg(-45f), 315f },
        { MathUtils.Deg(-360f), 360f },
        { MathUtils.Deg(720f), 0f },
        { MathUtils.Rad3Deg(180f), MathF.PI },
        { MathUtils.Rad2Deg(MathF.PI), 180f },
        { MathUtils.Round(2.5f, 0), 2f },
        { MathUtils.Round(3.5f, 0), 4f },
        { MathUtils.Round(1.2345f, 2), 1.23f },
        { MathUtils.GetIntTime(5, "{0}"), "05" },
        { MathUtils.GetIntTime(100, "{0:D4}"), "0100" },
        { MathUtils.SpellInt(1, 2, 3, 4), 0x01020304u },
        { MathUtils.SpellInt(-1, -1, -1, -1), uint.MaxValue },
        { MathUtils.SpellInt(1, 0xFFFF), 0x0001FFFFu },
        { MathUtils.GetCoordinateIndex(new Vector2Int(2, 3), 10), 32 },
        { MathUtils.GetIndexByWeight([0, 5, 0]), 1 },
        { MathUtils.GetIndexByWeight([0, 0]), -1 },
        { MathUtils.GetBetweenPoint(Vector2.Zero, new Vector2(0f, 9f), 2f), new Vector2(0f, 2f) },
        { MathUtils.GetBetweenPointVec3(Vector3.One, Vector3.One, 2f), Vector3.One },
        { CurveUtils.B_SplineCurve(0f, 0f, 1f, 2f, 2f, 0f, 0.5f), new Vector2(1f, 1f) },
        { CurveUtils.BezierCurve(0f, 0f, 0f, 4f, 4f, 4f, 4f, 0f, 0.5f), new Vector2(2f, 3f) },
        { CurveUtils.Cycloid(2f, MathF.PI).Y, 4f },
        { CurveUtils.Epicycloid(3f, 1f, 0f), new Vector2(3f, 0f) },
    };

    [Theory]
    [MemberData(nameof(Results), DisableDiscoveryEnumeration = true)]
    public void Numbers(object result, object expected) => Assert.Equal(expected, result);

    [Fact]
    public void A_number_is_packed_and_taken_apart()
    {
        sbyte a = 0, b = 0, c = 0, d = 0;
        MathUtils.SplitByte(MathUtils.SpellInt(1, -2, 3, -4), ref a, ref b, ref c, ref d);
        Assert.Equal((1, -2, 3, -4), (a, b, c, d));
        ushort high = 0, low = 0;
        MathUtils.SplitShort(MathUtils.SpellInt(60000, 7), ref high, ref low);
        Assert.Equal((60000, 7), (high, low));
    }

    [Fact]
    public void A_way_is_divided_into_steps()
    {
        Assert.Equal([3f, 6f, 9f, 10f], MathUtils.GetBetweenPoints(Vector3.Zero, new Vector3(10f, 0f, 0f), 3f).Select(point => point.X));
        Assert.Equal([new Vector3(0f, 1f, 0f)], MathUtils.GetBetweenPoints(Vector2.Zero, Vector2.UnitY, 3f));
        Assert.Equal(1001, MathUtils.GetBetweenPoints(Vector3.Zero, Vector3.UnitX, 0f).Count);
    }

    [Fact]
    public void Points_lie_on_and_in_their_circles()
    {
        Vector3 center = new(1f, 2f, 3f);
        Assert.Equal(0f, Vector3.Distance(new Vector3(1f, 2f, 5f), MathUtils.GetOnCirclePoint(center, 2f, 90f)), 1e-5f);
        Assert.Equal(0f, Vector3.Distance(new Vector3(1f, 4f, 0f), MathUtils.GetInCirclePoint(new Vector2(1f, 2f), 2f, 90f)), 1e-5f);
        Vector3[] points = [.. Enumerable.Range(0, 200).Select(_ => MathUtils.GetInCirclePoint(center, 2f))];
        Assert.All(points, point => Assert.True(point.Y == 2f && MathUtils.Distance2D(point, center) <= 2.001f));
        Assert.Contains(points, point => point.Z < 2f);
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, MathUtils.LookRatation(new Vector3(5f, 9f, 3f), center));
        Assert.Equal(0f, Vector3.Distance(Vector3.UnitX, ahead), 1e-5f);
        Assert.Equal(Quaternion.Identity, MathUtils.LookRatation(center with { Y = 9f }, center));
    }

    [Fact]
    public void Cells_and_choices_come_in_order()
    {
        List<Vector2Int> cells = [];
        MathUtils.GetPositionsWithin(new Vector2Int(1, 1), new Vector2Int(2, 2), ref cells);
        MathUtils.GetPositionsWithin(new Vector2Int(1, 1), new Vector2Int(-1, -1), ref cells);
        MathUtils.GetPositionsWithin(new Vector2Int(1, 1), new Vector2Int(0, 5), ref cells);
        Assert.Equal([new(1, 1), new(2, 1), new(1, 2), new(2, 2), new(0, 0)], cells);
        Assert.Equal(["1 2", "1 3", "1 4", "2 3", "2 4", "3 4"], MathUtils.BuildList(4, 2).Select(choice => string.Join(' ', choice)));
        Assert.Empty(MathUtils.BuildList(2, 3));
        Assert.Empty(MathUtils.BuildList(2, 0));
    }
}
