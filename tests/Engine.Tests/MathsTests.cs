using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class MathsTests
{
    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} is not {expected}");

    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)] // positive yaw turns +z toward +x
    [InlineData(45, 0, 0, 0, -0.7071068f, 0.7071068f)] // positive pitch looks down
    [InlineData(90, 90, 0, 0, -1, 0)] // first about x, then about y
    [InlineData(0, 0, 90, 0, 0, 1)]
    public void Angles_turn_about_z_then_x_then_y(float x, float y, float z, float forwardX, float forwardY, float forwardZ) =>
        Near(new Vector3(forwardX, forwardY, forwardZ), Vector3.Transform(Vector3.UnitZ, Maths.Euler(x, y, z)));

    [Fact]
    public void Angles_that_are_read_make_the_same_rotation()
    {
        foreach (float x in (float[])[0, 30, 89.9f, 90, 200, 270, 330])
        {
            foreach ((float y, float z) in ((float, float)[])[(0, 0), (350, 0), (123, 45), (-90, 180)])
            {
                Quaternion rotation = Maths.Euler(x, y, z), again = Maths.Euler(Maths.ToEuler(rotation));
                Assert.True(Maths.Angle(rotation, again) < 0.2f, $"{x} {y} {z} became {Maths.ToEuler(rotation)}");
            }
        }
        Near(new Vector3(0, 350, 0), Maths.ToEuler(Maths.Euler(0, -10, 0)));
        Near(new Vector3(0, 0, 90), Maths.ToEuler(Maths.Euler(0, 0, 90)));
    }

    [Fact]
    public void What_has_no_direction_changes_nothing()
    {
        Quaternion present = Maths.Euler(10, 20, 30);
        Assert.Equal(present, Maths.Look(Vector3.Zero, present));
        Assert.Equal((Vector3.Zero, Vector2.Zero), (Maths.Normalize(Vector3.Zero), Maths.Normalize(Vector2.Zero)));
        Assert.Equal((0f, 180f), (Maths.Angle(Vector3.Zero, Vector3.UnitX), Maths.Angle(Vector3.UnitX, -Vector3.UnitX)));
        Near(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Maths.Look(-Vector3.UnitY, present)));
        Near(Vector3.UnitX, Maths.RotateAboutUp(Vector3.UnitZ, 90));
        Assert.Equal((5f, 1f), (Maths.Lerp(5, 9, -1), Maths.Lerp(0, 1, 7)));
        Assert.Equal("(1.0, -2.5, 3.1)", Maths.Text(new Vector3(1, -2.5f, 3.14f)));
        Assert.True(Maths.Same(Vector3.Zero, new Vector3(9e-6f, 0, 0)) && !Maths.Same(Vector3.Zero, new Vector3(1.1e-5f, 0, 0)));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.25f, 0.15625f)] // flat at both ends
    [InlineData(0.5f, 0.5f)]
    [InlineData(9, 1)]
    public void A_curve_runs_smoothly_through_its_keys_and_holds_still_beyond(float time, float value)
    {
        Assert.Equal(value, new Curve(new CurveKey(1, 1), new CurveKey(0, 0)).Evaluate(time), 1e-5f);
        // A third is the weight of a key without any.
        CurveKey from = new(0, 0) { OutWeighted = true }, to = new(1, 1) { InWeighted = true };
        Assert.Equal(value, new Curve(from, to).Evaluate(time), 1e-4f);
    }

    [Fact]
    public void A_heavier_key_holds_the_curve_longer()
    {
        Curve heavy = new(new CurveKey(0, 0) { OutWeighted = true, OutWeight = 0.9f }, new CurveKey(1, 1) { InWeighted = true, InWeight = 0.1f });
        Assert.InRange(heavy.Evaluate(0.5f), 0.05f, 0.3f);
        Assert.Equal(0.3f, Curve.Linear(0, 0, 1, 1).Evaluate(0.3f), 1e-5f);
        Assert.Equal(2f, new Curve(new CurveKey(0, 2, 0, float.PositiveInfinity), new CurveKey(1, 3)).Evaluate(0.99f));
    }

    [Fact]
    public void Chance_repeats_itself_from_a_seed_and_keeps_to_its_range()
    {
        using HeadlessHost host = new();
        Assert.Equal(Draw(), Draw());
        Assert.Equal((0, 7), (Chance.Range(0, 0), Chance.Range(7, 3)));
        for (int i = 0; i < 1000; i++)
        {
            Assert.InRange(Chance.Range(2, 5), 2, 4);
            Assert.InRange(Chance.Range(-1f, 1f), -1f, 1f);
            Assert.True(Chance.InCircle().Length() <= 1.0001f);
        }

        static (int, float, Vector2) Draw()
        {
            Chance.Seed(42);
            return (Chance.Range(0, 1000), Chance.Range(0f, 1f), Chance.InCircle());
        }
    }
}
