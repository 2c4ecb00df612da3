/*
 * Tests a number label that counts towards a value and then pops in size. The constructor builds
 * label and tweener on a running host, and xUnit makes a new instance per case, so no count
 * carries over.
 */
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public sealed class TextTweenerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly TextTweener _gold;

    public TextTweenerTests()
    {
        SceneObject number = new("gold", typeof(RectTransform), typeof(CTextMesh));
        _gold = number.AddComponent<TextTweener>();
        _gold.text = number.GetComponent<CTextMesh>();
        // The size is 1 plus this curve, hence at most 1.25 midway and 1 at both ends.
        _gold.scaleCurve = new Curve(new CurveKey(0f, 0f), new CurveKey(0.5f, 0.25f), new CurveKey(1f, 0f));
        _host.Step();
    }

    private long Shown => long.Parse(_gold.text!.text);

    private float Size => _gold.text!.Transform.LocalScale.X;

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The second pair counts down; the third differs by one at a magnitude where a float cannot
    /// tell the two apart.
    /// </summary>
    [Theory]
    [InlineData(1000, 1050)]
    [InlineData(1050, 20)]
    [InlineData(123_456_789_011, 123_456_789_012)]
    public void Numbers_count_to_their_end_and_pop(long from, long to)
    {
        _gold.SetValue(from);
        _gold.SetTweenValue(to, 0.4f);
        _host.Run(0.2f);
        Assert.InRange(Shown, Math.Min(from, to), Math.Max(from, to));
        Assert.Equal(1f, Size);
        // At 0.65 seconds the count of 0.4 is over and the pop is under way.
        _host.Run(0.45f);
        Assert.Equal(to, Shown);
        Assert.InRange(Size, 1.1f, 1.25f);
        _host.Run(0.5f);
        Assert.Equal(1f, Size);
    }

    [Fact]
    public void A_change_while_it_counts_goes_on_from_what_is_seen()
    {
        _gold.SetValue(0);
        _gold.SetTweenValue(1000, 0f);
        _host.Run(0.25f);
        long seen = Shown;
        Assert.InRange(seen, 1, 999);
        _gold.SetTweenValue(5000, 0f);
        _host.Step();
        // Starting over from zero or leaping to 5000 would fall outside this range.
        Assert.InRange(Shown, seen, seen + 1500);
        _host.Run(0.2f);
        // What is set at once is not overwritten by the count that was under way.
        _gold.SetValue(7);
        _host.Run(1f);
        Assert.Equal(7, Shown);
    }
}
