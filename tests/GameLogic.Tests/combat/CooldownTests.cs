/*
 * Checks the cooldowns of a fight in two places: the manager that keeps countdowns by unit and
 * name, and the button that shows the rest of a skill's slot. Both move only while the host runs,
 * so the tests alternate between running a span of time and reading the state. The theory between
 * them checks the text of the seconds without any game.
 */
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class CooldownTests
{
    [Fact]
    public void Each_unit_has_countdowns_of_its_own()
    {
        using HeadlessHost host = new();
        DynamicUnit unit = new SceneObject("unit").AddComponent<DynamicUnit>();
        DynamicUnit other = new SceneObject("other").AddComponent<DynamicUnit>();
        CDManager countdowns = CDManager.Ins;
        countdowns.StartCD(unit, "bite", 2f);
        // A countdown of zero seconds is over at once, though its record still counts as taken
        // below.
        countdowns.StartCD(unit, "spit", 0f);
        Assert.Equal((true, false, false), (countdowns.CheckCD(unit, "bite"), countdowns.CheckCD(unit, "spit"), countdowns.CheckCD(other, "bite")));
        host.Run(1.5f);
        // The restart replaces what was left. At 2.4 seconds bite still rests, although the first
        // countdown would have ended at 2; at 2.6 it is over, as the new one ended at 2.5.
        countdowns.StartCD(unit, "bite", 1f);
        host.Run(0.9f);
        Assert.True(countdowns.CheckCD(unit, "bite"));
        host.Run(0.2f);
        Assert.False(countdowns.CheckCD(unit, "bite"));
        // One record for bite and one for spit: the restart took no third, and ended countdowns
        // keep theirs until Clear.
        Assert.Equal(2, ObjectPoolEx<CoolTime>.CountActive);
        countdowns.StartCD(unit, "bite", 9f);
        countdowns.Clear(unit);
        Assert.Equal((false, 0), (countdowns.CheckCD(unit, "bite"), ObjectPoolEx<CoolTime>.CountActive));
    }

    /// <summary>
    /// 7.25 lies halfway and becomes 7.2, so halves are not rounded up here.
    /// </summary>
    [Theory]
    [InlineData(7.25f, "7.2s")]
    [InlineData(0f, "0.0s")]
    [InlineData(120f, "120.0s")]
    public void Seconds_have_one_decimal(float seconds, string expected) => Assert.Equal(expected, SkillCoolTime.GetCacheCoolTime(seconds));

    [Fact]
    public void A_skills_button_counts_its_rest_down()
    {
        using PanelGame game = new();
        API.Serializer.Load();
        SceneObject button = PanelGame.Put("<Canvas layer='UI'><SkillButton name='Skill'/></Canvas>").FindChild("Skill")!;
        SkillCoolTime skill = new(button, 2);
        CImage mask = UGUIUtility.GetChild<CImage>("Mask", button)!;
        CTextMesh time = UGUIUtility.GetChild<CTextMesh>("Time", button)!;
        (string Text, bool IsSeen, int Covered) Look() => (time.Content, time.Transform.LocalScale.X > 0f, (int)MathF.Round(mask.FillAmount * 100f));
        List<string> taps = [];
        skill.AddEventListener(SkillCoolTime.CLICK_SKILL_ICON, store => taps.Add($"{store}"));
        button.GetComponent<CButton>()!.Click();
        skill.Start();
        Assert.False(Look().IsSeen);

        // Seven seconds are left of the slot's ten, and the player may cast by hand after four.
        UsedSkill slot = new() { skillId = "Skill_FireBall", actualCoolTime = 10f, configCoolTime = 4f, runningTime = 7f, skillInfo = new SkillInfo { iconName = "Icon_FireBall" } };
        skill.Load(slot);
        // The mask covers what is left until casting by hand: 3 of the 10 seconds have passed, so
        // 1 of 4 remains, which is 25 percent. Half a second later it is 12.5, which MathF.Round
        // takes to the even 12.
        Assert.Equal(("7.0s", true, 25), Look());
        game.Host.Run(0.5f);
        // Whatever else changes in the fight, the countdown goes on.
        skill.Load(slot);
        Assert.Equal(("6.5s", true, 12), Look());
        game.Host.Run(1f);
        Assert.Equal(("5.5s", true, 0), Look());
        game.Host.Run(5.6f);
        Assert.False(Look().IsSeen);
        // Starting again goes back to the full ten seconds: after one second 9 are left, and 3 of
        // the 4 for casting by hand, hence 75.
        skill.Start();
        game.Host.Run(1f);
        Assert.Equal(("9.0s", true, 75), Look());
        skill.Stop();
        // Stop uncovers the icon, while Clear empties the text and covers it fully.
        Assert.Equal((false, 0), (Look().IsSeen, Look().Covered));
        skill.Clear();
        Assert.Equal(("", false, 100), Look());
        Assert.Equal(["2,0,"], taps);
    }
}
