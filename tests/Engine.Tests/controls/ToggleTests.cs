using Xunit;

namespace Velmora.Engine.Tests;

public class ToggleTests
{
    private const string Tabs = """
        <ToggleGroup name="tabs" rect="900x96">
          <Toggle name="a" rect="left 200x96" group=".." isOn="true"><HitArea/></Toggle>
          <Toggle name="b" rect="center 200x96" group=".."><HitArea/></Toggle>
          <Toggle name="c" rect="right 200x96" group=".."><HitArea/></Toggle>
        </ToggleGroup>
        """;

    [Fact]
    public void One_tab_at_most_is_on_and_everybody_hears_of_it()
    {
        using Stage stage = new(Tabs);
        List<string> heard = [];
        foreach (string name in (string[])["a", "b", "c"])
        {
            stage.Get<Toggle>("tabs/" + name).Changed.Add(isOn => heard.Add($"{name} {(isOn ? "on" : "off")}"));
        }
        ToggleGroup group = stage.Get<ToggleGroup>("tabs");
        group.TurnedOn.Add(toggle => heard.Add($"group {toggle.Name}"));
        stage.Tap("tabs/b");
        Assert.Equal(["a off", "group b", "b on"], heard);

        heard.Clear();
        stage.Tap("tabs/b");
        Assert.Equal("b", group.Active!.Name);
        stage.Get<Toggle>("tabs/b").IsOn = false;
        Assert.Equal("b", group.Active!.Name);
        group.AllowSwitchOff = true;
        stage.Tap("tabs/b");
        Assert.False(group.AnyTogglesOn);
    }

    [Fact]
    public void Toggles_belong_to_their_group_while_they_are_enabled()
    {
        using Stage stage = new(Tabs);
        ToggleGroup group = stage.Get<ToggleGroup>("tabs");
        stage["tabs/a"].SetActive(false);
        Assert.Equal(["b", "c"], group.Toggles.Select(toggle => toggle.Name));
        Assert.False(group.AnyTogglesOn);
        stage["tabs/a"].SetActive(true);
        Assert.Equal(["b", "c", "a"], group.Toggles.Select(toggle => toggle.Name));
        stage["tabs/a"].SetActive(false);
        Assert.Throws<ArgumentException>(() => group.NotifyToggleOn(stage.Get<Toggle>("tabs/a")));
    }
}
