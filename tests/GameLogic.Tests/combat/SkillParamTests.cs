/*
 * Checks how skill values are read from text and how assist skills change them. Load wraps one
 * value in a segment, attaches corrections to a main skill item and lets GlobalParams.Init join
 * the two. Read then asks for a position in the wanted kind and turns the answer into culture-free
 * text for comparison. The last test takes real items instead and looks at the list of fragments
 * that Init returns.
 */
using System.Globalization;
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SkillParamTests : IDisposable
{
    private readonly CastGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("10-0-abc", "int", "10 0 7 7")]
    [InlineData("5--7", "int", "5 7 7 7")]
    [InlineData("0.5- 2 -x", "float", "0.5 2 7 7")]
    [InlineData("TRUE-1-2-false", "bool", "True True False False")]
    [InlineData("1|2|3-1|2-1|x|3", "vector", "1,2,3 0,0,0 1,0,3 0,0,0")]
    [InlineData("a-b", "text", "a b  ")]
    public void Values_stand_between_dashes(string value, string kind, string expected)
    {
        // Positions that are empty, unreadable or past the end give the fallback of 7, so "5--7"
        // reads 5, 7 by fallback, 7 and 7 by fallback. Spaces are trimmed. A vector needs three
        // parts, or it is zero, and an unreadable part alone becomes 0.
        GlobalParams parameters = Load(value);
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 4).Select(position => Read(parameters, kind, position))));
    }

    /// <summary>
    /// The number before each value picks the operation: 1 adds, 2 subtracts, 3 adds a share (10 +
    /// 10 * 0.5), 4 multiplies unless the factor is 0, and 5 replaces. A missing value is corrected
    /// from its fallback, 7 + 2 = 9. Whole numbers are cut at each step: 7 * 1.5 gives 10, and
    /// adding 1.9 gives 11. Text can only be replaced.
    /// </summary>
    [Theory]
    [InlineData("float", "10", "15", "3 0.5")]
    [InlineData("float", "10", "15", "1 2", "1 3")]
    [InlineData("float", "10", "8", "2 2")]
    [InlineData("float", "10", "25", "4 2.5")]
    [InlineData("float", "10", "10", "4 0")]
    [InlineData("float", "10", "3", "5 3")]
    [InlineData("float", "", "9", "1 2")]
    [InlineData("int", "7", "10", "3 0.5")]
    [InlineData("int", "7", "11", "3 0.5", "1 1.9")]
    [InlineData("bool", "false", "True", "5 true")]
    [InlineData("text", "a", "b", "5 b")]
    [InlineData("text", "a", "a", "1 b")]
    [InlineData("vector", "1|2|3", "1,3,3", "1 0,1,0")]
    [InlineData("vector", "1|2|3", "1,1,3", "2 0,1,0")]
    public void Assist_skills_correct_what_they_name(string kind, string value, string expected, params string[] corrections) =>
        Assert.Equal(expected, Read(Load(value, corrections), kind, 0));

    [Theory]
    [InlineData("SItem_FireBall", "AItem_AstCopyFlight", 1, "Effect MutilsMechanism NormalHurt")]
    [InlineData("SItem_ThornWard", "AItem_AstCompanion", 0, "Aniamtion Effect Summoning NormalMechanism Restore")]
    public void Assist_skills_replace_and_insert_fragments(string item, string assist, int segment, string expected)
    {
        UsedSkill skill = _game.Fight.Give(item, 0, assist);
        GlobalParams parameters = ObjectPoolEx<GlobalParams>.Get();
        // Init hands back the fragments after the assist skill has had its say, so their order is
        // part of the expectation.
        Assert.Equal(expected, string.Join(' ', parameters.Init(new SkillAssemble(), skill.mainSkillItem, skill.skillInfo!.skillValue[segment]).Select(static fragment => fragment.type)));
    }

    private static GlobalParams Load(string value, params string[] corrections)
    {
        MainSkillItem item = new();
        // Each correction carries its value as a float, a text and a vector, so the same helper
        // serves all kinds. A form that does not fit the text falls back instead of failing. The
        // values must be added in the order in which SkillCorrInfo reads them.
        item.AddCorrect([.. corrections.Select(static correction => correction.Split(' ')).Select(static parts => new SkillCorrInfo(VarStore.CreateVarStore()
            .AddString("KEY").AddInt(int.Parse(parts[0], CultureInfo.InvariantCulture)).AddInt(0).AddFloat(StringUtils.FloatParse(parts[1], 0f)).AddString(parts[1]).AddVector3(StringUtils.Vector3Parse(parts[1]))))]);
        SkillSegment segment = new();
        // The segment holds a single fragment, which is why Read asks for index 0.
        segment.SetValue($"13:{value}");
        GlobalParams parameters = ObjectPoolEx<GlobalParams>.Get();
        parameters.Init(new SkillAssemble(), item, segment);
        return parameters;
    }

    private static string Read(GlobalParams parameters, string kind, int position)
    {
        object value = kind switch
        {
            "int" => parameters.GetInt(0, "KEY", position, 7),
            "float" => parameters.GetFloat(0, "KEY", position, 7f),
            "bool" => parameters.GetBool(0, "KEY", position, false),
            "vector" => parameters.GetVector3(0, "KEY", position),
            _ => parameters.GetString(0, "KEY", position),
        };
        return value is Vector3 v ? FormattableString.Invariant($"{v.X},{v.Y},{v.Z}") : string.Create(CultureInfo.InvariantCulture, $"{value}");
    }
}
