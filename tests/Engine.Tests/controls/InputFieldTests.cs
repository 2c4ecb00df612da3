using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class InputFieldTests
{
    private const string Field = """
        <InputField name="a" rect="400x96" textView="View/Text" placeholder="View/Hint">
          <HitArea/>
          <RectMask name="View" rect="fill in 20,0"><Text name="Hint" content="Name"/><Text name="Text"/></RectMask>
        </InputField>
        <InputField name="b" rect="400x96 at 0,-200"><HitArea/></InputField>
        """;

    /// <summary>Plays words like "^Left" as keys, with + for Shift and ! for Control, and types the rest.</summary>
    private static void Play(Stage stage, string keys)
    {
        foreach (string word in keys.Split(' '))
        {
            if (word.StartsWith('^'))
            {
                Key with = word[1] == '+' ? Key.LeftShift : word[1] == '!' ? Key.LeftControl : Key.None;
                Hands.Press(Enum.Parse<Key>(word.TrimStart('^', '+', '!')), with: with);
            }
            else
            {
                Hands.Type(word.Replace('_', ' '));
            }
        }
        stage.Finish();
    }

    [Theory]
    [InlineData("abc ^Left x", "abxc")]
    [InlineData("abc ^Home ^Delete x ^End y", "xbcy")]
    [InlineData("abc ^+Left ^+Left x", "ax")]
    [InlineData("abc ^+Left ^+Left ^Left x", "axbc")]
    [InlineData("one_two ^!Backspace x", "one x")]
    [InlineData("one_two ^!Left ^!Left x", "xone two")]
    [InlineData("one ^!A ^!C two ^!V", "twoone")]
    [InlineData("one ^!A ^!X two", "two")]
    [InlineData("你好 ^Left 们", "你们好")]
    [InlineData("a👨‍👩‍👧b ^Left ^Backspace", "ab")]
    [InlineData("ab ^Escape", "")]
    public void Keys_edit_the_text(string keys, string expected)
    {
        using Stage stage = new(Field);
        stage.Tap("a");
        Play(stage, keys);
        Assert.Equal(expected, stage.Get<InputField>("a").Text);
    }

    [Theory]
    [InlineData(InputContent.IntegerNumber, "-12a-3.4", "-1234")]
    [InlineData(InputContent.DecimalNumber, "1,5.2", "1.52")]
    [InlineData(InputContent.Alphanumeric, "aB 1-é好", "aB1")]
    [InlineData(InputContent.Name, "anna  maria o'neil1", "Anna Maria O'neil")]
    [InlineData(InputContent.EmailAddress, "a..b@c@d.e ", "a.b@cd.e")]
    [InlineData(InputContent.Pin, "-1x2", "12")]
    [InlineData(InputContent.Standard, "1\t2\u0007 3", "1 2 3")]
    public void What_does_not_fit_the_content_is_left_out(InputContent content, string typed, string expected)
    {
        using Stage stage = new(Field);
        InputField field = stage.Get<InputField>("a");
        field.Content = content;
        field.ActivateInputField();
        Hands.Type(typed);
        stage.Finish();
        Assert.Equal(expected, field.Text);
        Hands.Press(Key.A, with: Key.LeftControl);
        stage.Host.Clipboard = typed;
        Hands.Press(Key.V, with: Key.LeftControl);
        stage.Finish();
        Assert.Equal(expected, field.Text);
    }

    [Theory]
    [InlineData(InputLines.SingleLine, "one two")]
    [InlineData(InputLines.MultiLineNewline, "one\ntwo\n")]
    public void A_field_of_one_line_takes_no_line_breaks_and_none_at_the_end(InputLines lines, string expected)
    {
        using Stage stage = new(Field);
        InputField field = stage.Get<InputField>("a");
        field.Lines = lines;
        field.ActivateInputField();
        stage.Finish();
        stage.Host.Clipboard = "one\r\ntwo\r\n";
        Hands.Press(Key.V, with: Key.LeftControl);
        stage.Finish();
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void Typing_goes_to_the_selected_field_and_to_nobody_else()
    {
        using Stage stage = new(Field);
        InputField a = stage.Get<InputField>("a"), b = stage.Get<InputField>("b");
        List<string> heard = [];
        a.Changed.Add(text => heard.Add($"changed {text}"));
        a.Submitted.Add(text => heard.Add($"submitted {text}"));
        a.Ended.Add(text => heard.Add($"ended {text}"));

        stage.Tap("a");
        Hands.KeyDown(Key.W);
        Hands.Type("w");
        stage.Host.Step();
        Assert.Equal((true, 0f), (Input.IsTyping, Input.Axis("Vertical")));
        Hands.KeyUp(Key.W);
        Hands.Type("\n");
        stage.Finish();
        Assert.False(a.IsTyping);
        Assert.Equal(["changed w", "ended w", "submitted w"], heard);

        Hands.Type("\nx");
        stage.Finish();
        stage.Tap("b");
        Hands.Type("y");
        stage.Finish();
        Assert.Equal(("wx", "y"), (a.Text, b.Text));
        Hands.Press(Key.Tab);
        Hands.Type("z");
        stage.Finish();
        Assert.Equal("wxz", a.Text);
        Hands.Tap(Vector2.One);
        stage.Finish();
        Assert.False(Input.IsTyping);
    }

    [Fact]
    public void Long_text_scrolls_with_the_caret_and_secrets_stay_dots()
    {
        using Stage stage = new(Field);
        InputField field = stage.Get<InputField>("a");
        RectTransform text = stage["a/View/Text"].RectTransform;
        Graphic hint = stage.Get<Text>("a/View/Hint");
        Assert.True(hint.Enabled);
        stage.Tap("a");
        Play(stage, "a_long_text_that_does_not_fit_into_the_field");
        Assert.False(hint.Enabled);
        Assert.True(text.AnchoredPosition.X < -100f);
        Play(stage, "^Home");
        Assert.Equal(0f, text.AnchoredPosition.X, 0.5f);

        field.Content = InputContent.Password;
        Assert.Equal(new string('●', field.Text.Length), stage.Get<Text>("a/View/Text").Content);
        stage.Host.Clipboard = "before";
        Play(stage, "^!A ^!C");
        Assert.Equal("before", stage.Host.Clipboard);
    }

    [Fact]
    public void A_limit_holds_for_the_player_and_for_code()
    {
        using Stage stage = new(Field);
        InputField field = stage.Get<InputField>("a");
        field.CharacterLimit = 3;
        field.Text = "1234";
        Assert.Equal("123", field.Text);
        field.Text = "12\U0001F600";
        Assert.Equal("12", field.Text);
        field.Text = "123";
        stage.Tap("a");
        Play(stage, "^Backspace 78");
        Assert.Equal("127", field.Text);
    }
}
