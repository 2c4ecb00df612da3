/*
 * Tests the arithmetic by which the modifiers of assist skills change the mana, cooldown, elements
 * and extra effects of a skill. A ServerSkillProp is initialised from one base row, modifiers are
 * pushed and taken away again, and the results are compared with numbers worked out by hand. The
 * rules beneath it for whole numbers and texts are also tested alone. Except for the test that
 * reads a warning, no host is needed.
 */
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class SkillNumberTests
{
    private readonly SkillInfo m_row = new() { needMP = 12, coolDown = 4f, elementType = [10f, 0f, 0f] };

    // Each modifier is "key value"; 1 adds, 3 multiplies, others do nothing.
    [Theory]
    [InlineData("", 12, 4)]
    [InlineData("3 0.4", 16, 5.6)]
    [InlineData("3 -0.5,3 -0.4", 1, 1)] // The cooldown keeps a quarter.
    [InlineData("1 0.9", 12, 4.9)]
    [InlineData("1 -20", 0, 0)]
    [InlineData("3 -1.5", 0, 1)]
    [InlineData("2 7", 12, 4)]
    public void Mana_and_cooldown_follow_their_modifiers_and_come_back(string modifiers, int needMP, float coolDown)
    {
        // Ratios of key 3 are summed before they multiply, and mana is cut to a whole number: 0.4
        // gives 12 * 1.4 = 16.8, so 16. With -0.5 and -0.4 a tenth remains, so mana is 1.2, cut to
        // 1, and the cooldown would be 0.4 but stops at a quarter of 4. That quarter guards only
        // the multiplied part: adding -20 brings the cooldown down to 0.
        ServerSkillProp prop = new();
        prop.Init(m_row);
        ServerSkillAssistRandomBuff[] buffs = [.. modifiers.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split(' ')).Select(parts => new ServerSkillAssistRandomBuff(new ProtoBuffInfo
        {
            NeedMPKey = int.Parse(parts[0]),
            NeedMPVaule = StringUtils.FloatParse(parts[1], 0f),
            CoolDownKey = int.Parse(parts[0]),
            CoolDownVaule = StringUtils.FloatParse(parts[1], 0f),
        }))];
        // Modifiers without a UniqueId still count separately, so both of a pair are taken up.
        // Only a repeat of the same one is refused, and likewise removing one that is no longer
        // held.
        Assert.All(buffs, buff => Assert.True(prop.AddSkillBuff(buff)));
        Assert.All(buffs, buff => Assert.False(prop.AddSkillBuff(buff)));
        Assert.Equal(needMP, prop.needMP);
        Assert.Equal(coolDown, prop.coolDown, tolerance: 1e-5f);
        Assert.All(buffs, buff => Assert.True(prop.RemoveSkillBuff(buff)));
        Assert.All(buffs, buff => Assert.False(prop.RemoveSkillBuff(buff)));
        Assert.Equal((12, 4f), (prop.needMP, prop.coolDown));
    }

    // Each modifier is "key ratio elements".
    [Theory]
    [InlineData("5 0.3 0 1", "7 3 0")]
    [InlineData("5 0.3 0 1,3 0.5", "10.5 4.5 0")]
    [InlineData("5 0.5 0 1,5 0.5 1 2", "5 2.5 2.5")]
    [InlineData("5 1.5 0 2", "0 0 15")]
    [InlineData("5 0.5 0 7", "10 0 0")]
    [InlineData("3 -2", "0 0 0")]
    public void Elements_grow_first_and_turn_into_others_then(string modifiers, string expected)
    {
        // Key 5 moves a share of one element to another, after key 3 has scaled them: 10 * 1.5 =
        // 15, of which 0.3 moves, leaving 10.5 and 4.5. Conversions run in order, so the second
        // takes half of the 5 that the first has just moved. A share of 1.5 adds the full 15 to
        // the target while the source stops at 0, and a target index outside the array moves
        // nothing.
        ServerSkillProp prop = new();
        prop.Init(m_row);
        ServerSkillAssistRandomBuff[] buffs = [.. modifiers.Split(',').Select(text => text.Split(' ')).Select((parts, id) => new ServerSkillAssistRandomBuff(new ProtoBuffInfo
        {
            UniqueId = id,
            ElementTypeKey = int.Parse(parts[0]),
            ElementTypeRatio = StringUtils.FloatParse(parts[1], 0f),
            ElementTypeValues = { Numbers(parts[2..]) },
        }))];
        Array.ForEach(buffs, buff => prop.AddSkillBuff(buff));
        // The prop keeps one array and rewrites it in place, so result must be compared before
        // ClearSkillBuff turns its contents back into 10, 0, 0. The base row has to stay untouched
        // throughout, which the last line checks.
        float[] result = prop.elementType;
        Assert.Equal(Numbers(expected.Split(' ')), result);
        prop.RefreshSkillBuff();
        Assert.Equal(Numbers(expected.Split(' ')), prop.elementType);
        prop.ClearSkillBuff();
        Assert.Equal([10f, 0f, 0f], prop.elementType);
        Assert.Same(result, prop.elementType);
        Assert.Equal([10f, 0f, 0f], m_row.elementType);
    }

    [Fact]
    public void A_conversion_without_elements_is_told_and_changes_nothing()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ServerSkillProp prop = new();
        prop.Init(m_row);
        // A conversion needs a source and a target index. With only one number given it is
        // refused, so not even the source loses its half.
        prop.AddSkillBuff(new ServerSkillAssistRandomBuff(new ProtoBuffInfo { ElementTypeKey = 5, ElementTypeRatio = 0.5f, ElementTypeValues = { 1f } }));
        Assert.Equal(["Warning: ServerIntensityRule::Push failed. elementType length less than 2."], log.Take());
        Assert.Equal([10f, 0f, 0f], prop.elementType);
    }

    [Fact]
    public void Of_two_equal_effects_one_goes_with_its_modifier()
    {
        ServerSkillProp prop = new();
        prop.Init(m_row);
        ServerSkillAssistRandomBuff[] buffs = [Effect("Burn", 0.3f), Effect("Burn", 0.3f), Effect("Stun", 0.3f), Effect("", 0.3f)];
        Array.ForEach(buffs, buff => prop.AddSkillBuff(buff));
        // Names and ratios are parallel lists, so removal must take one entry from both. The
        // modifier with an empty effect adds to neither, or there would be three ratios left for
        // two names.
        prop.RemoveSkillBuff(buffs[1]);
        Assert.Equal(["Burn", "Stun"], prop.extraEffects);
        Assert.Equal([0.3f, 0.3f], prop.extraEffectRatios);

        // After mana and cooldown come three lists, each led by its count: 3 elements, 2 ratios, 2
        // names. The default store is therefore two zeros and three empty lists.
        Assert.Equal("12,4,3,10,0,0,2,0.3,0.3,2,Burn,Stun,", prop.ToStore().ToString());
        Assert.Equal("0,0,0,0,0,", ServerSkillProp.GetDefaultStore().ToString());
    }

    [Fact]
    public void Whole_numbers_and_texts_have_rules_of_their_own()
    {
        ServerIntAddRule number = new(5);
        // First the sum, then the factor: (5 + 2) * (1 + 1) = 14. Pushing -4 makes the factor 1 +
        // 1 - 4 = -2, and the negative product is held at 0.
        number.Push(1, 2);
        number.Push(3, 1);
        Assert.Equal(14, number.result);
        number.Push(3, -4);
        Assert.Equal(0, number.result);
        number.Clear();
        Assert.Equal(5, number.result);

        ServerStringAddRule texts = new(["a"]);
        texts.Push(["b", "", "a"]);
        Assert.Equal(["a", "b", "a"], texts.result);
        // Pop takes away one "a" for the one given, not both, and passes over "c", which was never
        // there.
        texts.Pop(["a", "c"]);
        Assert.Equal(["a", "b"], texts.result);
    }

    private static float[] Numbers(string[] texts) => [.. texts.Select(static text => StringUtils.FloatParse(text, -1f))];

    private static ServerSkillAssistRandomBuff Effect(string effect, float ratio) => new(new ProtoBuffInfo { ExtraEffect = effect, ExtraEffectRatio = ratio });
}
