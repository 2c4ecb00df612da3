using Launch;
using Xunit;
using static Launch.Guide.MsgBoxType;

namespace Velmora.GameLogic.Tests;

public class QuestionTests
{
    [Theory]
    [InlineData(Ok, "OK", null)]
    [InlineData(OkCannel, "OK", "Cancel")]
    [InlineData(Retry, "Try again", "Cancel")]
    [InlineData(ForceRetry, "Try again", null)]
    public void A_question_has_the_buttons_of_its_type(Guide.MsgBoxType type, string sure, string? cancel)
    {
        using HeadlessHost host = Begin(out GuideMessageBox box);
        List<string> answers = [];
        box.ShowMBox((int)type, "Well?", () => answers.Add("sure"), () => answers.Add("cancel"));
        host.Step();
        Assert.Equal(("Velmora", "Well?", sure), (box.title.Content, box.content.Content, box.sureText.Content));
        Assert.Equal(cancel, box.btnCancel.SceneObject.ActiveInHierarchy ? box.cannelText.Content : null);
        box.btnCancel.Click();
        box.btnSure.Click();
        Assert.Equal([cancel is null ? "sure" : "cancel"], answers);
        Assert.False(box.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Repair_does_not_swallow_the_question_before_it()
    {
        using HeadlessHost host = Begin(out GuideMessageBox box);
        int retries = 0;
        Guide.Ins.backPanel.OnShow();
        box.ShowMBox((int)ForceRetry, "No server", () => retries++, null);
        host.Step();
        Guide.Ins.backPanel.btnFix.Click();
        Guide.Ins.backPanel.btnFix.Click();
        Assert.StartsWith("Repair the game?", box.content.Content);
        box.btnCancel.Click();
        Assert.Equal("No server", box.content.Content);
        box.btnSure.Click();
        Assert.Equal((1, false, false), (retries, box.SceneObject.ActiveSelf, App.IsQuitting));
    }

    [Fact]
    public void Repair_makes_the_next_start_a_first_one()
    {
        using HeadlessHost host = Begin(out GuideMessageBox box);
        Preferences.SetString(App.Identifier, "1.0.0");
        Guide.Ins.backPanel.OnShow();
        Guide.Ins.backPanel.btnFix.Click();
        host.Step();
        box.btnSure.Click();
        Assert.True(App.IsQuitting);
        Assert.Equal(("0", "0"), (Preferences.GetString("client_install_version"), Preferences.GetString(App.Identifier)));
    }

    [Fact]
    public void An_answer_may_lead_to_the_next_question_or_to_the_same_one_again()
    {
        using HeadlessHost host = Begin(out GuideMessageBox box);
        int asked = 0;
        box.ShowMBox((int)Retry, "First", () => box.ShowMBox((int)Ok, "Second", () => asked++, null), null);
        host.Step();
        box.btnSure.Click();
        Assert.Equal(("Second", true), (box.content.Content, box.SceneObject.ActiveSelf));
        box.btnSure.Click();
        Assert.False(box.SceneObject.ActiveSelf);
        box.ShowMBox((int)Cannel, "ignored", null, null);
        Assert.Equal(("Second", true), (box.content.Content, box.SceneObject.ActiveSelf));
        box.btnSure.Click();
        Assert.Equal(2, asked);
    }

    private static HeadlessHost Begin(out GuideMessageBox box)
    {
        HeadlessHost host = new();
        Preferences.SetInt(Language.LanguageKey, (int)Language.LanguageType.English);
        Language.Init(LocalDefine.Config);
        box = Guide.Ins.messageBox;
        return host;
    }
}
