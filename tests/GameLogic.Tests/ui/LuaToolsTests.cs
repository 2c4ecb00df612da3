using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class LuaToolsTests
{
    [Theory]
    [InlineData("a,b;;c", ",;", "a|b||c")]
    [InlineData("", ",", "")]
    [InlineData(null, ",", "")]
    public void Texts_are_cut_at_each_separator(string? text, string separators, string pieces) =>
        Assert.Equal(pieces, string.Join('|', LuaTools.Split(text, separators)));

    [Fact]
    public void Texts_lose_their_colours_and_take_arguments()
    {
        using HeadlessHost host = new();
        Assert.Equal("red <b>and</b> blue", LuaTools.ClearTextColor("<color=#FF0000>red</COLOR> <b>and</b> <Color=blue>blue</color>"));
        Assert.Equal("3 of 5", LuaTools.GetAutoFormatString("{0} of {1}", VarStore.CreateVarStore().AddString("3").AddString("5")));
        Assert.Equal([true, false, false], new[] { LuaTools.StartsWith("Bag_Rare", "Bag"), LuaTools.StartsWith("Bag", "bag"), LuaTools.StartsWith("", "") });
        Assert.Equal(default, LuaTools.GetDataTimeByString(""));
    }

    [Fact]
    public void Elements_come_and_go()
    {
        using Stage stage = new("""<Object name="list" rect="600x400 at 0,100"/>""");
        RectTransform list = stage["list"].RectTransform;
        Resources.Give("row", Importers.Template("row", "<Object><ImageText name=\"Text\" active=\"false\"/></Object>"));
        Assert.Null(LuaTools.LoadAsset("missing", list, 1f, 1f));
        Assert.Equal(new Vector3(2f, 3f, 0f), LuaTools.LoadAsset("row", list, 2f, 3f)!.Transform.LocalScale);
        Assert.Equal("Text", LuaTools.InstantiateGetImageText(Resources.Load<SceneObject>("row"), list, Vector3.Zero)!.Name);
        for (int i = 0; i < 1500; i++)
        {
            new SceneObject("more", typeof(RectTransform)).Transform.SetParent(list);
        }
        LuaTools.EX_ClearChild(list, 0);
        Assert.Equal(501, list.ChildCount);
        Assert.Equal(new Vector2(0f, -100f), LuaTools.ConvertScreenPosToUIPos(list, new Vector3((Vector2)Screen.Size / 2f, 0f), null));
    }

    [Fact]
    public void A_tap_on_the_interface_is_none_on_the_world()
    {
        using Stage stage = new("""<CButton name="button" rect="200x200"><HitArea/></CButton>""");
        Hands.Move(new Vector2(5f));
        stage.Finish();
        Assert.False(LuaTools.IsPointerOverGameObject());
        stage.Tap("button");
        Assert.True(LuaTools.IsPointerOverGameObject());
        Hands.Tap(new Vector2(5f));
        stage.Finish();
        Assert.False(LuaTools.IsPointerOverGameObject());
    }
}
